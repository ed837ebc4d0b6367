/** A kind of job exam that students prepare for. */
export interface Track {
  id: number;
  name: string;
  category: string;
  /** Shown, but not open yet. */
  isLocked: boolean;
  /** Listed on the shelves of the library. */
  isInDocuments: boolean;
}

/** The slug chooses a category's icon and color. */
export const CATEGORIES = [
  { slug: 'bank', name: 'ব্যাংক জব' },
  { slug: 'bcs', name: 'বিসিএস' },
  { slug: 'ntrca', name: 'শিক্ষক নিবন্ধন' },
  { slug: 'primary-teacher', name: 'প্রাথমিক শিক্ষক নিয়োগ' },
  { slug: 'other', name: 'অন্যান্য সরকারি চাকরি' },
];

/** Every one of them is in the library at first. */
const TRACKS = [
  { id: 1, name: 'বাংলাদেশ ব্যাংক — সহকারী পরিচালক', category: 'bank', isLocked: false },
  { id: 2, name: 'সমন্বিত ব্যাংক — সিনিয়র অফিসার', category: 'bank', isLocked: false },
  { id: 3, name: 'বিসিএস প্রিলিমিনারি', category: 'bcs', isLocked: false },
  { id: 4, name: 'বিসিএস লিখিত', category: 'bcs', isLocked: true },
  { id: 5, name: 'শিক্ষক নিবন্ধন — স্কুল পর্যায়', category: 'ntrca', isLocked: false },
  { id: 6, name: 'শিক্ষক নিবন্ধন — কলেজ পর্যায়', category: 'ntrca', isLocked: true },
  { id: 7, name: 'সহকারী শিক্ষক', category: 'primary-teacher', isLocked: false },
  { id: 8, name: 'খাদ্য অধিদপ্তর — উপখাদ্য পরিদর্শক', category: 'other', isLocked: false },
];

export const demoTracks = (): Track[] => TRACKS.map((track) => ({ ...track, isInDocuments: true }));
