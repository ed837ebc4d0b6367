/*
 * Turns a script, or a single answer of it, into what a teacher's screen reads. It all rests on
 * the script's pieces: each belongs to a part and a round, and has either a question or, when it
 * is a total, none. `scriptReply` first looks for the total that is this teacher's, because that
 * settles both the mode of the reply and whether it is read-only. `allParts` groups the same
 * pieces by part and round. No mark is changed here.
 */
import type { Person } from '../accounts/people';
import type { Asked } from '../request';
import type { World } from '../world';
import { pagesOf, type Script, timesOf } from '../written/scripts';
import { WHOLE_PAPER, type WrittenQuestion } from '../written/written_parts';
import { markedPages } from '../written/written_reply';
import { fullMarksOf, PART_LABELS } from './checkings';
import {
  type Desk,
  firstRoundOf,
  isFor,
  isOpenPiece,
  type Piece,
  piecesOf,
  sumOf,
  topMark,
} from './pieces';
import { nameOf } from './script_log';

/** The total that this teacher has to give, or may change. */
function totalFor(world: World, desk: Desk, script: Script, person: Person): Piece | undefined {
  // Pieces of single questions are left out, so a script marked question by question gives no
  // total here.
  const own = piecesOf(world, desk, script).filter(
    (piece) => piece.questionId === null && isFor(world, desk, piece, person),
  );
  // What is still to be given comes before what was given. If nothing is open, the last total of
  // this teacher is offered for a change, and without one the result is undefined.
  return own.find(isOpenPiece) ?? own.at(-1);
}

/** A whole script, as the teacher who has it open reads it. */
export function scriptReply(c: Asked, desk: Desk, script: Script, person: Person) {
  const { world } = c.var;
  const total = totalFor(world, desk, script, person);
  const pieces = piecesOf(world, desk, script);
  // What was begun question by question is marked so to its end, also where others get one total now.
  const isOneTotal =
    pieces.length > 0
      ? pieces.every(({ questionId }) => questionId === null)
      : desk.checking.by === 'TOTAL';
  const pages = pagesOf(world, script);
  // Pages carry the ids of those who wrote on them. The reply sends the names along once per
  // person, keyed by id.
  const inkers = new Set(pages.flatMap(({ inkBy }) => inkBy));
  // `readonly` holds when the script is marked by totals and none of them is this teacher's.
  // `total_mode` is also true for a script with marks per question as soon as this teacher has a
  // total to give in it.
  return {
    submission: {
      id: script.id,
      pages_count: pages.length,
      is_late: isLate(desk, script),
      awarded_marks: script.awardedMarks,
      total_marks: desk.part.totalMarks,
      published_at: script.publishedAt && new Date(script.publishedAt).toISOString(),
    },
    student: {
      label: nameOf(world, script.personId),
      // Teachers have no business with it.
      ...(person.isAdmin && { mobile: mobileOf(world, script) }),
    },
    answers: answerReplies(world, desk, script, person),
    pages: pageReplies(c, desk, script),
    me_id: person.id,
    ...(total && {
      ...totalReply(world, desk, script, total),
      total_max: topMark(desk, total),
    }),
    total_mode: isOneTotal || total !== undefined,
    parts: partReplies(world, desk, script),
    readonly: isOneTotal && !total,
    inkers: Object.fromEntries([...inkers].map((id) => [id, nameOf(world, id)])),
  };
}

const mobileOf = (world: World, { personId }: Script) =>
  world.people.find(({ id }) => id === personId)?.mobile;

/**
 * A whole script in its first round needs no more than its mark. A part or a second round also
 * says which it is, and a second round adds the first examiner's marks and name. If the first gave
 * 30 and the second nothing yet, `manual_total` is 30; once the second gives 28, it is 28.
 */
function totalReply(world: World, desk: Desk, script: Script, { part, round, marks }: Piece) {
  const first = firstRoundOf(piecesOf(world, desk, script), part);
  const isSecond = round === 2;
  const given = isSecond ? sumOf(first) : null;
  if (part === 'all' && !isSecond) return { manual_total: marks };
  return {
    // The second examiner approves what stands there, or changes it.
    manual_total: marks ?? given,
    part: {
      part,
      label: PART_LABELS[part],
      round,
      ...(isSecond && { first_marks: given, first_by: nameOf(world, first[0]?.checkerId ?? null) }),
    },
  };
}

/** Handed in after the photos' time. Who got the script back could not be earlier. */
export function isLate({ exam, part }: Desk, script: Script): boolean {
  if (script.submittedAt === null || script.reopenedUntil !== null) return false;
  // A script handed in exactly at the limit is still in time.
  return script.submittedAt > timesOf(exam, part, script).uploadUntil;
}

/** The parts and rounds of a script that more than one teacher looks at. */
export function partReplies(world: World, desk: Desk, script: Script) {
  const parts = allParts(world, desk, piecesOf(world, desk, script));
  // A script with one whole piece in one round has nothing to tell apart, so the list is empty. A
  // second round makes two entries, and then both are shown.
  return parts.length === 1 && parts[0]!.part === 'all' ? [] : parts;
}

/** Each part of a script in each round, also where its questions have marks of their own. */
export function allParts(world: World, desk: Desk, pieces: readonly Piece[]) {
  const keys = pieces.map(({ part, round }) => ({ part, round }));
  const isSame = (one: (typeof keys)[number], other: (typeof keys)[number]) =>
    one.part === other.part && one.round === other.round;
  // Compares by value and keeps the first of each kind. A `Set` would not do, since every key is
  // an object of its own. Three general questions in round 1 thus become one entry.
  const apart = keys.filter((key, at) => keys.findIndex((one) => isSame(one, key)) === at);
  return apart.map((key) => {
    const own = pieces.filter((piece) => isSame(piece, key));
    // A name is given only if all pieces of the group have the same teacher. With two teachers, or
    // with one piece still unassigned, `only` is null.
    const [checkerId, ...others] = new Set(own.map((piece) => piece.checkerId));
    const only = others.length === 0 ? checkerId! : null;
    const marks = sumOf(own);
    return {
      ...key,
      label: PART_LABELS[key.part],
      checker_id: only,
      checker_name: nameOf(world, only),
      approved: marks !== null,
      marks,
      max: fullMarksOf(desk.checking, desk.part, key.part),
    };
  });
}

function answerReplies(world: World, desk: Desk, script: Script, person: Person) {
  const { questions } = desk.part;
  const pieces = piecesOf(world, desk, script);
  // The question that stands for the whole paper is skipped, but the index still counts it, so the
  // order numbers agree with those of the pages.
  return questions.flatMap((question, index) => {
    if (question.prompt === WHOLE_PAPER) return [];
    // The reply carries the id of the piece, under which the mark is kept. The question's own id
    // stands in while there is no piece, and `mine` is then false.
    const piece = pieces.find(({ questionId }) => questionId === question.id);
    return {
      id: piece?.id ?? question.id,
      awarded: piece?.marks ?? null,
      comment: piece?.comment ?? '',
      mine: piece !== undefined && isFor(world, desk, piece, person),
      question: questionReply(question, index),
    };
  });
}

/**
 * The steps are fifths of the full marks, rounded to halves. For 4 marks they are 0, 1, 1.5, 2.5,
 * 3 and 4. Small marks repeat steps: 1 mark gives 0, 0, 0.5, 0.5, 1 and 1.
 */
const questionReply = (
  { prompt, marks, modelAnswer, rubricPoints = [] }: WrittenQuestion,
  index: number,
) => ({
  order: index + 1,
  prompt,
  marks_max: marks,
  mark_steps: [0, 1, 2, 3, 4, 5].map((step) => Math.round((marks * step * 2) / 5) / 2),
  model_answer: modelAnswer ?? null,
  rubric_points: rubricPoints,
});

function pageReplies(c: Asked, { part }: Desk, script: Script) {
  const pages = pagesOf(c.var.world, script);
  // Replies and pages are matched by index, so `markedPages` has to keep both the order and the
  // number of pages.
  return markedPages(c, pages).map((reply, index) => {
    const { questionId, qualityFlag } = pages[index]!;
    // A page without a known question gets -1 + 1 = 0, which becomes null below. `answerReply`
    // relies on that null to keep such pages.
    const order = part.questions.findIndex(({ id }) => id === questionId) + 1;
    return { ...reply, quality_flag: qualityFlag, question_order: order || null };
  });
}

/** One answer, with the pages on which it stands. */
export function answerReply(c: Asked, desk: Desk, piece: Piece) {
  const { world } = c.var;
  const script = world.scripts.find(({ id }) => id === piece.scriptId)!;
  const { questions } = desk.part;
  // The piece must belong to a question of this part. For a total the index would be -1 and there
  // would be no question to reply with.
  const index = questions.findIndex(({ id }) => id === piece.questionId);
  // Photos of the whole script may hold any answer.
  const pages = pageReplies(c, desk, script).filter(
    ({ question_order }) => question_order === null || question_order === index + 1,
  );
  return {
    id: piece.id,
    submission_id: script.id,
    question: questionReply(questions[index]!, index),
    student: { label: nameOf(world, script.personId) },
    is_late: isLate(desk, script),
    pages,
    awarded: piece.marks,
    comment: piece.comment,
    chips: piece.chips,
  };
}
