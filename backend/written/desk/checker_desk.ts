/*
 * These admin requests set who checks the scripts of an exam or a course. A handler first resolves
 * its exam or course, then refuses what may not change, and only then edits the stored lists in
 * place. The edit has to come before refit, shareAnew or shareAllAnew, which work from the lists
 * as they stand. The answer is built anew afterwards, so the page shows the division that
 * resulted.
 */
import { asId, asList } from '../../../src/util/parse';
import { type Desk, deskOf } from '../../checking/pieces';
import { redistribute } from '../../checking/redistribute';
import { refit, shareAllAnew, shareAnew } from '../../checking/refit';
import { mayCheck, teacherOf } from '../../checking/teachers';
import { examById } from '../../exams/exams';
import { drop, recordById } from '../../records';
import { refuse } from '../../refusal';
import { type Asked, adminFamily, body } from '../../request';
import type { World } from '../../world';
import { partToSetUp } from '../written_parts';
import { isMarkedInParts } from './checker_facts';
import { setupRecord } from './setup_record';

/** Who checks the scripts of an exam or a course, and in how many parts. */
export const checkerDesk = adminFamily();

/**
 * The handlers write straight into the checking of this desk, while setupRecord gets only the
 * exam. A copy made here would lose their changes.
 */
function deskAt(c: Asked): Desk {
  const { world } = c.var;
  const exam = examById(world, c.req.param('id'));
  return deskOf(world, exam, partToSetUp(world, exam));
}

/**
 * An entry that asId can't read drops out of the list instead of ending the request.
 */
const ids = (sent: unknown): number[] => asList(sent).flatMap((id) => asId(id) ?? []);

checkerDesk.put('/written/:id/parts', async (c) => {
  const sent = await body(c);
  const { world } = c.var;
  const desk = deskAt(c);
  const { exam, part, checking } = desk;
  // Null means that scripts are not split. Anything but a plain true switches the parts off.
  const generalMarks = sent.enabled === true ? readGeneralMarks(sent, part.totalMarks) : null;
  // Only a change of the worth is refused. Sending the same marks again passes, so the teachers of
  // the parts can still be replaced after marking has begun.
  if (generalMarks !== checking.generalMarks && isMarkedInParts(world, desk)) {
    refuse(409, 'কিছু খাতার অংশে নম্বর দেওয়া হয়ে গেছে — অংশের নম্বর বা চালু/বন্ধ আর বদলায় না।');
  }
  checking.generalMarks = generalMarks;
  checking.partCheckerIds = { general: ids(sent.general), subjective: ids(sent.subjective) };
  refit(world, desk);
  return c.json(setupRecord(c, exam));
});

/**
 * Both ends are excluded so that each part is worth something: of 100 marks, 40 passes, while 0
 * and 100 are refused. Digits sent as text are refused too.
 */
function readGeneralMarks({ general_marks: marks }: Record<string, unknown>, full: number): number {
  const isInRange = typeof marks === 'number' && marks > 0 && marks < full;
  return isInRange ? marks : refuse(422, `সাধারণ অংশের নম্বর ০-এর বেশি আর ${full}-এর কম হবে।`);
}

checkerDesk.post('/written/:id/assign', async (c) => {
  const { checker_id, question_id, remove } = await body(c);
  const { world } = c.var;
  const desk = deskAt(c);
  const { exam, part, checking } = desk;
  // Removal skips teacherAt, so somebody who may no longer check can still be taken off the list.
  // An id that is not a number becomes NaN, which matches nobody.
  const id = remove === true ? Number(checker_id) : teacherAt(world, checker_id).id;
  if (question_id == null) choose(checking.checkerIds, id, remove === true);
  else {
    const { id: questionId } = recordById(part.questions, question_id, 'প্রশ্নটি আর নেই।');
    // The old pair goes first, so assigning the same teacher twice leaves one share.
    drop(checking.questionCheckers, (one) => one.checkerId === id && one.questionId === questionId);
    if (remove !== true) checking.questionCheckers.push({ questionId, checkerId: id });
  }
  shareAnew(world, desk);
  return c.json(setupRecord(c, exam));
});

const teacherAt = (world: World, id: unknown) =>
  recordById(
    world.people.filter((person) => mayCheck(world, person)),
    id,
    'ইনি আর শিক্ষক নন।',
  );

/**
 * The list is edited in place because it belongs to a stored record. Choosing 3 again in [3, 5]
 * gives [5, 3], without a duplicate.
 */
function choose(chosen: number[], id: number, remove: boolean): void {
  drop(chosen, (one) => one === id);
  if (!remove) chosen.push(id);
}

checkerDesk.post('/written/:id/redistribute', (c) => {
  const desk = deskAt(c);
  // Shared scripts are in nobody's name, so there is nothing to move between teachers.
  if (desk.checking.isShared) refuse(409, 'এই পরীক্ষার খাতা কারও নামে ভাগ হয় না।');
  const moved = redistribute(c.var.world, desk, c.var.admin);
  return c.json({ ...setupRecord(c, desk.exam), moved });
});

/** The teachers of a course get the scripts of all its written exams that have none of their own. */
function courseReply(world: World, courseId: number) {
  // Both lists start from those who may check now; a course left on somebody else's record doesn't
  // show.
  const teachers = world.people.filter((person) => mayCheck(world, person));
  const exams = world.exams.filter((exam) => exam.courseId === courseId).map(({ id }) => id);
  return {
    checkers: teachers.map(({ id, name }) => ({ id, name })),
    chosen: teachers
      .filter((person) => teacherOf(world, person).courseIds.includes(courseId))
      .map(({ id }) => id),
    exam_overrides: world.checkings.filter(
      ({ examId, checkerIds, questionCheckers }) =>
        exams.includes(examId) && checkerIds.length + questionCheckers.length > 0,
    ).length,
  };
}

const courseAt = (c: Asked) => recordById(c.var.world.courses, c.req.param('id'), 'কোর্সটি আর নেই।');

checkerDesk.get('/courses/:id/checkers', (c) => c.json(courseReply(c.var.world, courseAt(c).id)));

// The choice is kept in the teacher's courseIds, not on the course, so every exam of the course
// has to be shared out again afterwards.
checkerDesk.post('/courses/:id/checkers', async (c) => {
  const { checker_id, remove } = await body(c);
  const { world } = c.var;
  const course = courseAt(c);
  choose(teacherOf(world, teacherAt(world, checker_id)).courseIds, course.id, remove === true);
  shareAllAnew(world, course.id);
  return c.json(courseReply(world, course.id));
});
