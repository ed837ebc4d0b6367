import type { Subsystem } from '../subsystem';
import { correctionDesk } from './correction_desk';
import { courseDesk } from './course_desk';
import { courseExamDesk } from './course_exam_desk';
import { coursePages } from './course_pages';
import { folderDesk } from './folder_desk';
import { groupSeats } from './group_seats';
import { materialDesk } from './material_desk';
import { paperDesk } from './paper_desk';
import { purchaseDesk } from './purchase_desk';
import { coursePurchases } from './purchases';
import { giveSeats } from './seats';
import { syllabusDesk } from './syllabus_desk';
import { type CourseWorld, courseWorld } from './world';

/** Courses: what they hold, who has bought them, and the seats of groups. */
export const courses: Subsystem<CourseWorld> = {
  world: courseWorld,
  pass: giveSeats,
  families: [coursePages, coursePurchases, groupSeats],
  adminFamilies: [
    courseDesk,
    courseExamDesk,
    materialDesk,
    folderDesk,
    purchaseDesk,
    syllabusDesk,
    correctionDesk,
    paperDesk,
  ],
};
