import { type Question, topicOf } from '../questions/questions';
import { adminFamily } from '../request';
import type { World } from '../world';
import type { Exam } from './exams';

/** The exams as the console lists them. */
export const examDesk = adminFamily();

examDesk.get('/exams', (c) => {
  const { exams, courses } = c.var.world;
  return c.json(
    exams.toReversed().map(({ id, title, courseId }) => {
      const course = courses.find((course) => course.id === courseId);
      return { id, title, course: course ? { id: course.id, title: course.title } : null };
    }),
  );
});

/** Puts a question at the end of its subject's part; false when the paper has it already. */
export function attach(world: World, exam: Exam, question: Question): boolean {
  if (exam.questionIds.includes(question.id)) return false;
  const subject = topicOf(world, question)?.subject;
  const own = exam.parts.findLastIndex((part) => part.subject === subject);
  const at = own < 0 ? exam.parts.length - 1 : own;
  const before = exam.parts.slice(0, at + 1).reduce((sum, { count }) => sum + count, 0);
  exam.questionIds.splice(before, 0, question.id);
  const part = exam.parts[at];
  if (part) part.count += 1;
  return true;
}
