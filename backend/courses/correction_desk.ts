/*
 * Lists, adds, changes and deletes the corrections of one course, and picks out those that its
 * students read. The routes share world.corrections: a sent form becomes a partial correction,
 * which is stored as a new record or laid over an old one, and the answer goes out through
 * correctionReply. Both the desk's list and the students' list are sorted latest first.
 */
import type { Exam } from '../exams/exams';
import { momentLabel } from '../labels';
import { add, drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type Correction, type Course, courseById } from './courses';

/** What a course tells its students after an exam. */
export const correctionDesk = adminFamily();

const PATH = '/courses/:courseId/corrections';

const courseOf = (c: Asked) => courseById(c.var.world, c.req.param('courseId'));

/**
 * Looks among this course's corrections alone, so the id of another course's correction is not
 * found under this path.
 */
const correctionOf = (c: Asked): Correction => {
  const own = correctionsOf(c.var.world, courseOf(c).id);
  return recordById(own, c.req.param('id'), 'সংশোধনীটি আর নেই।');
};

correctionDesk.get(PATH, (c) => {
  const { world } = c.var;
  return c.json(correctionsOf(world, courseOf(c).id).map((one) => correctionReply(world, one)));
});

correctionDesk.post(PATH, async (c) => {
  const { world } = c.var;
  const { id: courseId } = courseOf(c);
  const said = correctionIn(await body(c), world);
  // correctionIn refuses a title that is sent blank; this catches a form without the key, which
  // passes there as saying nothing.
  if (!said.title) refuseField('title', 'শিরোনাম দিন।');
  if (!said.body) refuseField('body', 'বিবরণ দিন।');
  // What the form leaves out falls back to these, so a correction is visible and tied to no exam
  // unless told otherwise. The course comes from the path, as correctionIn returns no courseId.
  const first = { courseId, examId: null, title: '', body: '', isVisible: true };
  const made = add<Correction>(world.corrections, { ...first, ...said, at: world.now() });
  return c.json(correctionReply(world, made));
});

correctionDesk.post(`${PATH}/:id`, async (c) => {
  const { world } = c.var;
  const said = await body(c);
  const correction = correctionOf(c);
  // correctionIn runs to its end before anything is assigned, so a refused field leaves the stored
  // record as it was.
  Object.assign(correction, correctionIn(said, world));
  return c.json(correctionReply(world, correction));
});

correctionDesk.delete(`${PATH}/:id`, (c) => {
  const correction = correctionOf(c);
  drop(c.var.world.corrections, (one) => one === correction);
  return c.json({});
});

/** What a form says of a correction; a key that is absent says nothing. */
function correctionIn(sent: Record<string, unknown>, { exams }: World): Partial<Correction> {
  // Null counts as said: exam_event_id null unties the exam, while leaving the key out keeps it.
  const said = (key: string) => sent[key] !== undefined;
  const exam = exams.find(({ id }) => id === sent.exam_event_id);
  return {
    ...(said('title') && {
      title: text(sent.title).trim() || refuseField('title', 'শিরোনাম দিন।'),
    }),
    ...(said('body') && { body: text(sent.body).trim() || refuseField('body', 'বিবরণ দিন।') }),
    ...(said('exam_event_id') && { examId: exam?.id ?? null }),
    ...(said('is_visible') && { isVisible: sent.is_visible === true }),
  };
}

const correctionsOf = (world: World, course: number): Correction[] =>
  latestFirst(world.corrections.filter(({ courseId }) => courseId === course));

/**
 * Of two corrections from the same moment the higher id comes first: 5 before 3.
 */
const latestFirst = (corrections: Correction[]) =>
  corrections.toSorted((a, b) => b.at - a.at || b.id - a.id);

/**
 * What a course's students read: its own, and what its package says of the exams that they have from
 * there.
 */
export const shownCorrections = (world: World, { id }: Course, exams: Exam[]): Correction[] =>
  latestFirst(
    world.corrections.filter(
      ({ courseId, examId, isVisible }) =>
        isVisible && (courseId === id || exams.some((exam) => exam.id === examId)),
    ),
  );

const correctionReply = ({ exams }: World, correction: Correction) => ({
  id: correction.id,
  title: correction.title,
  body: correction.body,
  exam_event_id: correction.examId,
  exam_title: exams.find(({ id }) => id === correction.examId)?.title,
  date_label: momentLabel(correction.at),
  is_visible: correction.isVisible,
});
