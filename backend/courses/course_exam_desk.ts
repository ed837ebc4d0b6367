import { keepOwnParts } from '../exams/exam_settings';
import { examById } from '../exams/exams';
import { adminFamily, body } from '../request';
import { courseRecord } from './course_desk';
import { courseById, examHome } from './courses';

/** Which exams a course has. An exam is in one course at most. */
export const courseExamDesk = adminFamily();

courseExamDesk.post('/courses/:id/exams', async (c) => {
  const { world } = c.var;
  const course = courseById(world, c.req.param('id'));
  const { exam_id, attach } = await body(c);
  const exam = examById(world, String(exam_id));
  if (attach !== false) exam.courseId = examHome(world, course).id;
  // One that somebody has put into another course meanwhile stays there.
  else if (exam.courseId === course.id) exam.courseId = null;
  keepOwnParts(world, exam);
  return c.json(courseRecord(world, course));
});
