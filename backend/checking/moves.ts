import type { Person } from '../accounts/people';
import { drop } from '../records';
import { refuse } from '../refusal';
import type { World } from '../world';
import { isDone, type Script } from '../written/scripts';
import { PART_LABELS, type PartKey } from './checkings';
import { holderOf, release } from './holds';
import {
  type Desk,
  firstRoundOf,
  isOpenPiece,
  type Piece,
  poolOf,
  sendToSecond,
  settle,
  sharedOut,
  sumOf,
} from './pieces';
import { dueFrom } from './queue';
import { note } from './script_log';

/** Gives what is left to mark of a script, or of one of its parts, to another teacher. */
export function moveScript(
  world: World,
  desk: Desk,
  script: Script,
  { part, to, by }: { part?: PartKey; to: Person; by: Person },
): void {
  const isMeant = (piece: Piece) => part === undefined || piece.part === part;
  const left = sharedOut(world, desk, script)
    .filter((piece) => piece.round === 1 && isOpenPiece(piece))
    .filter(isMeant);
  if (isDone(script) || left.length === 0) refuse(409, 'এটা দেখা শেষ — আর অন্য শিক্ষককে দেওয়া যাবে না।');
  for (const piece of left) {
    piece.checkerId = to.id;
    piece.isByHand = !poolOf(world, desk.checking, piece.part).includes(to.id);
  }
  free(world, desk, script);
  note(world, script, by, `${part ? `${PART_LABELS[part]} ` : ''}${to.name}-কে দিয়েছেন`, {
    isShare: true,
  });
}

/** Who has the script open keeps it only while they still have something of their own to do there. */
function free(world: World, desk: Desk, script: Script): void {
  const holder = holderOf(world, script);
  const stays = holder && !holder.isAdmin && dueFrom(world, desk, script, holder).length > 0;
  if (!stays) release(world, script);
}

/** Has parts of a script looked at once more, all of them or none. */
export function recheck(
  world: World,
  desk: Desk,
  script: Script,
  { teachers, by }: { teachers: ReadonlyMap<PartKey, Person>; by: Person },
): void {
  const pieces = sharedOut(world, desk, script);
  for (const part of teachers.keys()) {
    const marks = firstRoundOf(pieces, part);
    if (marks.length === 0 || sumOf(marks) === null || script.awardedMarks === null) {
      refuse(409, `${PART_LABELS[part]} এখনো দেখা শেষ হয়নি।`);
    }
    if (pieces.some((piece) => piece.round === 2 && piece.part === part)) {
      refuse(409, `${PART_LABELS[part]} আগেই ২য় পরীক্ষকের কাছে গেছে।`);
    }
  }
  for (const [part, to] of teachers) {
    sendToSecond(world, script, part, to.id);
    note(world, script, by, `${PART_LABELS[part]} ২য় পরীক্ষক ${to.name}-কে দিয়েছেন`, {
      isShare: true,
    });
  }
  free(world, desk, script);
}

/** What no second examiner has looked at yet stays as the first ones have marked it. */
export function cancelRecheck(world: World, desk: Desk, script: Script, by: Person): void {
  const isPending = (piece: Piece) =>
    piece.scriptId === script.id && piece.round === 2 && isOpenPiece(piece);
  if (!world.pieces.some(isPending)) refuse(409, 'এই খাতা এখন ২য় পরীক্ষকের কাছে নেই।');
  drop(world.pieces, isPending);
  note(world, script, by, '২য় পরীক্ষা বাতিল করেছেন', { isShare: true });
  settle(world, desk, script);
  free(world, desk, script);
}
