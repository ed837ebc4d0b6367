import type { Color } from '../../../kit/look/box';

export type Placement = 'popup' | 'hero' | 'product';

interface PlacementWords {
  /** The name in the editor's list. */
  label: string;
  /** The name on a promo's card. */
  chip: string;
  color: Color;
  note: string;
}

/** Where a promo is shown. */
export const PLACEMENTS: Record<Placement, PlacementWords> = {
  popup: {
    label: 'পপ-আপ',
    chip: 'পপ-আপ',
    color: 'teal',
    note: 'অ্যাপ/সাইটে ঢুকলেই ডায়ালগ হয়ে দেখাবে।',
  },
  hero: {
    label: 'হিরো',
    chip: 'হিরো ব্যানার',
    color: 'deep-orange',
    note: 'হোমের উপরের ঘূর্ণায়মান পট্টিতে — কোর্স-অফারের সাথে পালা করে দেখা যাবে। ছবি বাধ্যতামূলক।',
  },
  product: {
    label: 'পণ্য',
    chip: 'পণ্য',
    color: 'gold',
    note: 'কোর্স সেকশনের উপরে, সর্বোচ্চ ৩টি। ট্যাপ করলে নিচের লিংকে যাবে; লগইন করা ক্রেতার নাম ও মোবাইল চেকআউটের ঠিকানায় বসে যাবে।',
  },
};

/** The placement of a stored promo. An unknown one is shown as a pop-up. */
export const placementOf = (value: unknown): Placement =>
  value === 'hero' || value === 'product' ? value : 'popup';
