import type { Correction, Course, Material, MaterialFolder, SyllabusPart } from './courses';
import { demoCourses } from './demo_courses';
import type { CoursePurchase } from './purchases';
import type { Seat } from './seats';

export interface CourseWorld {
  courses: Course[];
  syllabusParts: SyllabusPart[];
  materialFolders: MaterialFolder[];
  materials: Material[];
  corrections: Correction[];
  coursePurchases: CoursePurchase[];
  seats: Seat[];
  /** Where people send their money, and how. */
  paymentInfo: { bkash_number: string; instructions: string };
}

/** Before there are exams: who takes those of a course is who has it. */
export const courseWorld = (now: number): CourseWorld => ({
  ...demoCourses(now),
  paymentInfo: {
    bkash_number: '01000000099',
    instructions:
      'বিকাশ, নগদ বা রকেট থেকে Send Money করুন। তারপর নিচে স্ক্রিনশট দিন, অথবা প্রেরকের নম্বর ও TrxID লিখুন।',
  },
});
