import { sumOfMarks } from '../../src/util/exam_marks';
import type { Person } from '../accounts/people';
import type { Exam } from '../exams/exams';
import { add } from '../records';
import type { World } from '../world';
import { isOpen, type Script } from '../written/scripts';
import type { WrittenPart } from '../written/written_parts';
import {
  type Checking,
  checkersOf,
  checkingOf,
  fullMarksOf,
  type PartKey,
  partKeysOf,
} from './checkings';
import { publishDue } from './publishing';
import { mayCheck } from './teachers';

/** A mark that somebody has given or still has to give: for a question, a part or the whole script. */
export interface Piece {
  id: number;
  scriptId: number;
  /** Nothing for a total. */
  questionId: number | null;
  part: PartKey;
  /** In the second round another examiner looks at what the first has given. */
  round: 1 | 2;
  /** Who gave the mark. Before that: whose it is alone, if anybody's. */
  checkerId: number | null;
  /** An administrator gave it to somebody whom the exam doesn't ask otherwise: no new share takes it away. */
  isByHand: boolean;
  /** Nothing while it is open. */
  marks: number | null;
  comment: string;
  chips: string[];
  seconds: number;
  markedAt: number | null;
  /** Who would rather not mark it gets it last. */
  skippedBy: number[];
}

/** An exam whose scripts are checked, and how. */
export interface Desk {
  exam: Exam;
  part: WrittenPart;
  checking: Checking;
}

export const deskOf = (world: World, exam: Exam, part: WrittenPart): Desk => ({
  exam,
  part,
  checking: checkingOf(world, exam, part),
});

type Due = Pick<Piece, 'scriptId' | 'questionId' | 'part' | 'round' | 'checkerId'>;

export const addPiece = (world: World, due: Due): Piece =>
  add<Piece>(world.pieces, {
    ...due,
    isByHand: false,
    marks: null,
    comment: '',
    chips: [],
    seconds: 0,
    markedAt: null,
    skippedBy: [],
  });

export const isOpenPiece = ({ marks }: Piece): boolean => marks === null;

/**
 * All marks of a script that was handed in. It is shared out when it is first asked for. One that its
 * student still has, or has again, has none.
 */
export const piecesOf = (world: World, desk: Desk, script: Script): Piece[] =>
  isOpen(script) ? [] : sharedOut(world, desk, script);

/** All marks of a script, also while its student has it again: whose each is stands until it comes back. */
export function sharedOut(world: World, desk: Desk, script: Script): Piece[] {
  const known = world.pieces.filter(({ scriptId }) => scriptId === script.id);
  if (known.length > 0) return known;
  const added = shareOut(world, desk, script);
  // One that came into this world with its marks has nothing open.
  const { awardedMarks, submittedAt } = script;
  if (awardedMarks === null) return added;
  for (const piece of added) {
    piece.marks = (awardedMarks * topMark(desk, piece)) / desk.part.totalMarks;
    piece.markedAt = submittedAt;
  }
  return added;
}

/** What has to be marked in every script of the exam. */
export const dueIn = ({ part, checking }: Desk): Pick<Piece, 'questionId' | 'part'>[] =>
  checking.by === 'TOTAL'
    ? partKeysOf(checking).map((key) => ({ questionId: null, part: key }))
    : part.questions.map(({ id }) => ({ questionId: id, part: 'all' }));

function shareOut(world: World, desk: Desk, { id }: Script): Piece[] {
  const owners = ownersOf(world, desk.checking);
  return dueIn(desk).map((due) =>
    addPiece(world, { ...due, scriptId: id, round: 1, checkerId: owners.get(due.part) ?? null }),
  );
}

/** The teachers who may get this part of a script. */
export const poolOf = (world: World, checking: Checking, key: PartKey): number[] => {
  const ofPart = key === 'all' ? [] : checking.partCheckerIds[key];
  const able = world.people.filter((one) => ofPart.includes(one.id) && mayCheck(world, one));
  return (able.length > 0 ? able : checkersOf(world, checking)).map(({ id }) => id);
};

/** In how many scripts of the exam this part is a teacher's, marked or not. */
export function loadOf(world: World, { examId }: Checking, key: PartKey, id: number): number {
  const own = world.pieces.filter(({ part, checkerId }) => part === key && checkerId === id);
  const scripts = new Set(own.map(({ scriptId }) => scriptId));
  return world.scripts.filter((one) => one.examId === examId && scripts.has(one.id)).length;
}

/**
 * Whose each part of a script is: the teacher's who has it already, while they check here. Where scripts
 * are shared out the others go to whoever has the fewest, and two parts to two teachers if there are two.
 */
export function ownersOf(
  world: World,
  checking: Checking,
  known: readonly Piece[] = [],
): Map<PartKey, number | null> {
  const owners = new Map<PartKey, number | null>();
  // Where each question has its teachers, no script is one's own.
  if (checking.questionCheckers.length > 0) return owners;
  for (const key of partKeysOf(checking)) {
    const pool = poolOf(world, checking, key);
    // Who has given one of its marks has no claim on the others.
    const had = known.find(
      (piece) =>
        piece.part === key &&
        isOpenPiece(piece) &&
        piece.checkerId !== null &&
        pool.includes(piece.checkerId),
    );
    const taken = [...owners.values()];
    const [fewest] = pool.toSorted(
      (a, b) =>
        Number(taken.includes(a)) - Number(taken.includes(b)) ||
        loadOf(world, checking, key, a) - loadOf(world, checking, key, b),
    );
    owners.set(key, had?.checkerId ?? (checking.isShared ? null : (fewest ?? null)));
  }
  return owners;
}

/** Whether this person may give the mark, or change what they gave. */
export function isFor(world: World, { checking }: Desk, piece: Piece, person: Person): boolean {
  const again = world.pieces.find(
    ({ scriptId, part, round }) =>
      scriptId === piece.scriptId && part === piece.part && round === 2,
  );
  // What the second examiner has in hand is no longer the first one's.
  if (again && piece.round === 1) return false;
  if (person.isAdmin) return true;
  const owner = world.people.find(({ id }) => id === piece.checkerId);
  if (owner && (mayCheck(world, owner) || !isOpenPiece(piece))) return owner.id === person.id;
  // Where the second examiner checks nothing any more, anybody takes over who has not marked it.
  const isOwnWork = world.pieces.some(
    (one) => one.scriptId === piece.scriptId && one.round === 1 && one.checkerId === person.id,
  );
  if (piece.round === 2 && isOwnWork) return false;
  const { checkerIds, questionCheckers } = checking;
  if (piece.questionId !== null && questionCheckers.length > 0) {
    const ofQuestion = questionCheckers.filter(({ questionId }) => questionId === piece.questionId);
    const chosen = [...checkerIds, ...ofQuestion.map(({ checkerId }) => checkerId)];
    return mayCheck(world, person) && chosen.includes(person.id);
  }
  return poolOf(world, checking, piece.part).includes(person.id);
}

export const firstRoundOf = (pieces: Piece[], part: PartKey): Piece[] =>
  pieces.filter((piece) => piece.round === 1 && piece.part === part);

/** The sum of marks; nothing while one is missing. */
export const sumOf = (pieces: Piece[]): number | null =>
  pieces.some(isOpenPiece) ? null : sumOfMarks(pieces.map(({ marks }) => marks));

/** Sends a part, or the whole script, to a second examiner. Its student reads the old result meanwhile. */
export function sendToSecond(world: World, script: Script, part: PartKey, checkerId: number): void {
  addPiece(world, { scriptId: script.id, questionId: null, part, round: 2, checkerId });
  if (script.status !== 'PUBLISHED') script.status = 'CHECKING';
}

export function giveMark(
  world: World,
  desk: Desk,
  piece: Piece,
  by: Person,
  given: Pick<Piece, 'marks' | 'seconds'> & Partial<Pick<Piece, 'comment' | 'chips'>>,
): void {
  Object.assign(piece, { ...given, checkerId: by.id, markedAt: world.now() });
  const script = world.scripts.find(({ id }) => id === piece.scriptId)!;
  if (piece.round === 1) sendOn(world, desk, script);
  settle(world, desk, script);
}

/** The marks of each of the script's own parts: the exam may have got others since it was begun. */
function marksByPart(world: World, desk: Desk, script: Script) {
  const pieces = piecesOf(world, desk, script);
  return [...new Set(pieces.map(({ part }) => part))].map((part) => {
    const second = pieces.find((piece) => piece.round === 2 && piece.part === part);
    return { part, second, marks: second?.marks ?? sumOf(firstRoundOf(pieces, part)) };
  });
}

/** Where an exam has a second examiner, every script goes there once the first marks are complete. */
function sendOn(world: World, desk: Desk, script: Script): void {
  const { secondCheckerId } = desk.checking;
  const parts = marksByPart(world, desk, script);
  if (secondCheckerId === null || parts.some(({ marks }) => marks === null)) return;
  for (const { part, second } of parts) {
    if (!second) sendToSecond(world, script, part, secondCheckerId);
  }
}

/** The script's marks and state, after one of its marks was given, or is no longer asked for. */
export function settle(world: World, desk: Desk, script: Script): void {
  const parts = marksByPart(world, desk, script);
  if (parts.some(({ marks }) => marks === null)) return;
  const isComplete = !piecesOf(world, desk, script).some(isOpenPiece);
  // A result that is out stands until the new one is complete.
  if (isComplete || script.status !== 'PUBLISHED') {
    script.awardedMarks = sumOfMarks(parts.map(({ marks }) => marks));
  }
  if (!isComplete) return;
  if (script.status !== 'PUBLISHED') script.status = 'CHECKED';
  publishDue(world, desk);
}

/** How many marks a part or question has at most. */
export function topMark(desk: Desk, piece: Piece): number {
  const question = desk.part.questions.find(({ id }) => id === piece.questionId);
  return question?.marks ?? fullMarksOf(desk.checking, desk.part, piece.part);
}
