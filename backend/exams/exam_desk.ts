import { adminFamily } from '../request';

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
