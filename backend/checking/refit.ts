import { drop } from '../records';
import type { World } from '../world';
import type { Script } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import { checks, hasOneTotal } from './checkings';
import { holderOf, release } from './holds';
import {
  addPiece,
  type Desk,
  dueIn,
  isOpenPiece,
  ownersOf,
  type Piece,
  poolOf,
  sharedOut,
} from './pieces';
import { mayCheck } from './teachers';

type Due = Pick<Piece, 'questionId' | 'part'>;

const isSame = (one: Due, other: Due): boolean =>
  one.questionId === other.questionId && one.part === other.part;

/**
 * After a change of questions, marks or parts. What has to be marked in a script was settled when it was
 * first asked for: the change reaches every script that is not marked yet. One that was begun in another
 * way is marked to its end as it began.
 */
export function refit(world: World, desk: Desk): void {
  const { part, checking } = desk;
  const inWhole = checking.generalMarks !== null || hasOneTotal(part);
  if (inWhole) checking.by = 'TOTAL';
  else if (checking.by === 'TOTAL') checking.by = 'SCRIPT';
  shareAnew(world, desk);
}

/**
 * After a change of teachers alone. What somebody has open who checks here no longer is free for the
 * others.
 */
export function shareAnew(world: World, desk: Desk): void {
  const { exam, checking } = desk;
  for (const script of world.scripts.filter(({ examId }) => examId === exam.id)) {
    if (script.awardedMarks === null) refitScript(world, desk, script);
    const holder = holderOf(world, script);
    if (holder && !checks(world, checking, holder)) release(world, script);
  }
}

/** Shares out anew the scripts of all exams, or of those of one course, when its teachers are others. */
export function shareAllAnew(world: World, courseId?: number): void {
  for (const checking of world.checkings) {
    const exam = world.exams.find(({ id }) => id === checking.examId);
    const part = exam && writtenPartOf(world, exam);
    const isMeant = courseId === undefined || exam?.courseId === courseId;
    if (part && isMeant) shareAnew(world, { exam, part, checking });
  }
}

function refitScript(world: World, desk: Desk, { id }: Script): void {
  const due = dueIn(desk);
  const isDue = (piece: Piece) => due.some((one) => isSame(one, piece));
  const known = world.pieces.filter(({ scriptId }) => scriptId === id);
  const isBegunOtherwise = known.some((piece) => !isOpenPiece(piece) && !isDue(piece));
  // One without pieces is shared out when somebody asks for it.
  if (known.length === 0 || isBegunOtherwise) return;

  const owners = ownersOf(world, desk.checking, known);
  for (const piece of known.filter((one) => one.round === 1 && isOpenPiece(one))) {
    if (isDue(piece)) shareAgain(world, desk, piece, owners.get(piece.part) ?? null);
    else world.pieces.splice(world.pieces.indexOf(piece), 1);
  }
  for (const one of due.filter((one) => !known.some((piece) => isSame(one, piece)))) {
    addPiece(world, { ...one, scriptId: id, round: 1, checkerId: owners.get(one.part) ?? null });
  }
}

/** It goes to whoever gets it now, unless an administrator has given it to somebody else by hand. */
function shareAgain(world: World, { checking }: Desk, piece: Piece, owner: number | null): void {
  const teacher = world.people.find(({ id }) => id === piece.checkerId);
  const isAsked = poolOf(world, checking, piece.part).includes(piece.checkerId ?? 0);
  piece.isByHand &&= teacher !== undefined && mayCheck(world, teacher) && !isAsked;
  if (!piece.isByHand) piece.checkerId = owner;
}

/** The script goes back to its student: other photos are marked anew, by the same teacher if it was theirs. */
export function markAnew(world: World, desk: Desk, script: Script): void {
  drop(world.pieces, ({ scriptId, round }) => scriptId === script.id && round === 2);
  for (const piece of sharedOut(world, desk, script)) {
    Object.assign(piece, { marks: null, comment: '', chips: [], markedAt: null });
    if (desk.checking.isShared && !piece.isByHand) piece.checkerId = null;
  }
  refitScript(world, desk, script);
}
