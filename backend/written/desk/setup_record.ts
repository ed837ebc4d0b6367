/*
 * Gathers what the administrators' page shows of a written exam into one reply. `setupRecord`
 * builds the desk once and hands it to the helpers, which turn the exam, its part and its checking
 * into the page's field names. Nothing is cached: counts and the `over` flag are worked out anew
 * from the world at each call. Routes that change the setup can therefore return this record right
 * after the change.
 */
import { type Desk, deskOf, isOpenPiece, piecesOf } from '../../checking/pieces';
import { isFinished, isWaiting } from '../../checking/progress';
import { handedIn } from '../../checking/queue';
import type { Exam } from '../../exams/exams';
import { momentLabel } from '../../labels';
import { toldMoment } from '../../moments';
import type { Asked } from '../../request';
import type { World } from '../../world';
import { isOpen } from '../scripts';
import {
  hasOwnClock,
  partToSetUp,
  WHOLE_PAPER,
  type WrittenPart,
  type WrittenQuestion,
  wholeEnd,
} from '../written_parts';
import { paperFiles } from '../written_reply';
import { assignFacts, partFacts, teacherFacts } from './checker_facts';

/** All that administrators set up of an exam's written part, and how far its checking has come. */
export function setupRecord(c: Asked, exam: Exam) {
  const { world } = c.var;
  const desk = deskOf(world, exam, partToSetUp(world, exam));
  const { part, checking } = desk;
  // In `assignments` a null `question_id` marks a checker who is not tied to one question; the
  // others carry the question they check. `over` turns true at the very moment of `wholeEnd`, not
  // after it.
  return {
    event: eventFacts(desk),
    questions: part.questions.map((question, index) => questionFacts(part, question, index)),
    paper: paperFiles(c, exam, 'PAPER'),
    answer_key: paperFiles(c, exam, 'ANSWER'),
    stats: statistics(world, desk),
    parts: partFacts(world, desk),
    script_assign: assignFacts(world, desk),
    checkers: teacherFacts(world),
    assignments: [
      ...checking.checkerIds.map((id) => ({ checker_id: id, question_id: null })),
      ...checking.questionCheckers.map(({ questionId, checkerId }) => ({
        checker_id: checkerId,
        question_id: questionId,
      })),
    ],
    merit: {
      published: part.meritSince !== null,
      published_label: part.meritSince ? momentLabel(part.meritSince) : '',
      pending: handedIn(world, desk).filter((script) => isWaiting(world, script)).length,
      over: world.now() >= wholeEnd(exam, part),
    },
  };
}

/** ‘2026-01-31 23:59’: the page shows it as it comes, and sends it back. */
const toldMinute = (at: number | null): string | null =>
  toldMoment(at)?.slice(0, 16).replace('T', ' ') ?? null;

/**
 * Two fields speak of the personal clock: `written_personal_clock` is the setting as stored,
 * `personal_clock` what `hasOwnClock` makes of it together with the exam. Deadlines go out twice,
 * as an editable minute and as a label to read, and both are null when none is set.
 */
const eventFacts = ({ exam, part, checking }: Desk) => ({
  id: exam.id,
  title: exam.title,
  mode: part.mode,
  duration_mins: exam.durationMins,
  upload_grace_mins: part.graceMins,
  written_max_pages: part.maxPages,
  upload_deadline: toldMinute(part.uploadDeadline),
  upload_deadline_label: part.uploadDeadline ? momentLabel(part.uploadDeadline) : null,
  checking_deadline: toldMinute(part.checkingDeadline),
  written_personal_clock: part.personalClock,
  written_auto_publish: checking.publishesAtOnce,
  written_publish_when: checking.publishesAfterAll ? 'OVER' : 'CHECKED',
  personal_clock: hasOwnClock(exam, part),
  written_over_label: momentLabel(wholeEnd(exam, part)),
});

/**
 * `order` is the place in the list counted from 1, so it shifts when a question before it comes or
 * goes.
 */
const questionFacts = (part: WrittenPart, question: WrittenQuestion, index: number) => ({
  id: question.id,
  order: index + 1,
  prompt: question.prompt,
  marks: question.marks,
  // A whole paper's script has as many as any script of the exam.
  max_pages: question.prompt === WHOLE_PAPER ? part.maxPages : question.maxPages,
  model_answer: question.modelAnswer ?? '',
  rubric_points: question.rubricPoints ?? [],
});

/**
 * The outer counts are of pieces, those under `scripts` of whole scripts, so a script shared by
 * two teachers can count twice above and once below. Each piece is either open or not, hence
 * `checked` and `pending` add up to `total`.
 */
function statistics(world: World, desk: Desk) {
  const scripts = handedIn(world, desk);
  const pieces = scripts.flatMap((script) => piecesOf(world, desk, script));
  // Scripts without marks vanish here instead of counting as 0; a real 0 stays and lowers the
  // average.
  const marks = scripts.flatMap(({ awardedMarks }) => awardedMarks ?? []);
  // With no marks this is 0 / 0, NaN, which is why `avg` is left out of the reply then. Marks of
  // 10, 10 and 9 give 9.666…, sent as 9.67.
  const average = marks.reduce((sum, mark) => sum + mark, 0) / marks.length;
  return {
    total: pieces.length,
    checked: pieces.filter((piece) => !isOpenPiece(piece)).length,
    pending: pieces.filter(isOpenPiece).length,
    scripts: {
      total: scripts.length,
      checked: scripts.filter((script) => isFinished(world, script)).length,
      open: scripts.filter((script) => isWaiting(world, script)).length,
      returned: scripts.filter(isOpen).length,
      published: scripts.filter(({ status }) => status === 'PUBLISHED').length,
      ...(marks.length > 0 && { avg: Math.round(average * 100) / 100 }),
      full: desk.part.totalMarks,
    },
  };
}
