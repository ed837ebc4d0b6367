/*
 * Answers students' requests about courses: the catalogue, a course's page, their mistakes in its
 * exams, its documents and material files, and the syllabus overview. Each handler finds the
 * course or filters the list, then leaves the shape of most answers to course_reply. An
 * administrator can ask as a guest for the catalogue and a course page, which swaps the person
 * passed on to the replies.
 */
import { etag } from 'hono/etag';
import type { Person } from '../accounts/people';
import type { StoredFile } from '../documents/library';
import { lastHandedIn } from '../exams/attempts';
import { meritOf } from '../exams/exam_catalogue';
import { isResultHidden } from '../exams/exam_reply';
import { answersOpenAt } from '../exams/exams';
import { markPaper } from '../exams/marks';
import { solvedReply } from '../questions/questions';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, family, signedIn } from '../request';
import { coursePageReply, courseReply, examsOf, syllabusReply } from './course_reply';
import { courseById, isClosed, isShownTo } from './courses';

/** The catalogue of courses, and what stands on a course's own page. */
export const coursePages = family();

/** Who asks; in the student view, somebody who has bought nothing. */
function reader(c: Asked): { person: Person; asGuest: boolean } {
  const person = signedIn(c);
  // From somebody who is no administrator, as_guest=1 is ignored.
  const asGuest = person.isAdmin && c.req.query('as_guest') === '1';
  // The spread makes a copy, so the signed-in record keeps its id and its rights.
  return { person: asGuest ? { ...person, id: 0, mobile: '', isAdmin: false } : person, asGuest };
}

const courseOf = (c: Asked) => courseById(c.var.world, c.req.param('id'));

coursePages.get('/courses', (c) => {
  const { world } = c.var;
  // A closed package is left out of this list, but its page still opens, since the route for one
  // course does not test for that.
  const { person } = reader(c);
  return c.json(
    world.courses
      .filter((course) => isShownTo(world, course, person) && !isClosed(world, course, person))
      .toSorted((a, b) => a.sortOrder - b.sortOrder)
      .map((course) => courseReply(world, course, person)),
  );
});

coursePages.get('/courses/:id', (c) => {
  const { world } = c.var;
  // In the student view this person is no administrator, which is why the check below asks
  // signedIn again.
  const { person, asGuest } = reader(c);
  const course = courseOf(c);
  // Administrators look at it before it is on sale, too.
  if (!signedIn(c).isAdmin && !isShownTo(world, course, person)) refuse(404, 'কোর্সটি পাওয়া যায়নি।');
  return c.json({
    ...coursePageReply(world, course, person),
    merit: meritOf(world, examsOf(world, course)),
    ...(asGuest && { preview_as_guest: true }),
  });
});

/** Of the last paper in each exam whose answers are out. */
coursePages.get('/courses/:id/mistakes', (c) => {
  const { world } = c.var;
  const taker = { personId: signedIn(c).id, guestId: null };
  // Hidden exams count here too, as examsOf keeps them. An exam adds its solutions once its
  // answers are open and its result is not withheld; the latest start comes first.
  const items = examsOf(world, courseOf(c))
    .filter((exam) => answersOpenAt(exam) <= world.now() && !isResultHidden(world, exam))
    .toReversed()
    .flatMap((exam) => {
      const attempt = lastHandedIn(world, exam, taker);
      // Without a paper handed in, the exam adds nothing.
      const paper = attempt ? markPaper(world, exam, attempt) : [];
      return paper
        .filter(({ status }) => status !== 'CORRECT')
        .map(({ question, chosenId, status }) => ({
          ...solvedReply(question),
          exam_title: exam.title,
          chosen_option_id: chosenId,
          is_blank: status === 'BLANK',
        }));
    });
  // The items are the answers that are not correct, so 7 items with 3 blank leave 4 wrong.
  const blank = items.filter(({ is_blank }) => is_blank).length;
  return c.json({ items, wrong: items.length - blank, blank });
});

// Must stand before the route, because Hono runs middleware in the order of registration. A client
// that already holds the same bytes then gets a 304 without a body.
coursePages.use('/courses/:id/asset/:slot', etag());

/** Routine and syllabus are read by who is still choosing too, also outside the client. */
coursePages.get('/courses/:id/asset/:slot', (c) => {
  // The slot comes from the address, so it is checked by name before it is used as a key;
  // otherwise it could pick another field of the course. Other names end in 404.
  const slot = c.req.param('slot');
  const course = courseOf(c);
  const document = slot === 'routine' || slot === 'syllabus' ? course[slot] : undefined;
  return fileReply(document?.file);
});

coursePages.get('/courses/:id/materials/:materialId/file', (c) => {
  const { id } = courseOf(c);
  // A file opens under the course that owns it. One shown on the page of a package's part
  // therefore carries the package's id in its path, as filePath builds it.
  const own = c.var.world.materials.filter(({ courseId }) => courseId === id);
  const material = recordById(own, c.req.param('materialId'), 'ফাইলটি আর নেই।');
  if (c.req.query('key') !== material.key) refuse(403, 'ফাইলটি কোর্সের পাতা থেকে খুলুন।');
  return fileReply(material.file);
});

/** What the courses of a part of the catalogue teach. */
coursePages.get('/syllabus', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  // Query values are strings, so ids are turned into strings to compare. A filter that is absent
  // or empty lets every course through.
  const { track_id, course_id } = c.req.query();
  return c.json(
    world.courses
      .filter(
        (course) =>
          isShownTo(world, course, person) &&
          (!track_id || String(course.trackId) === track_id) &&
          (!course_id || String(course.id) === course_id),
      )
      .map((course) => {
        const { syllabus_doc: doc, syllabus_parts: parts } = syllabusReply(world, course);
        return { id: course.id, title: course.title, parts, doc };
      })
      .filter(({ doc, parts }) => doc.type !== 'none' || parts.length > 0),
  );
});

const fileReply = (file: StoredFile | undefined) =>
  file
    ? new Response(file.bytes, { headers: { 'Content-Type': file.type } })
    : refuse(404, 'ফাইলটি আর নেই।');
