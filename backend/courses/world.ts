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
}

/** Before there are exams: who takes those of a course is who has it. */
export const courseWorld = (now: number): CourseWorld => demoCourses(now);
