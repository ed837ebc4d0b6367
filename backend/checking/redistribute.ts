import type { Person } from '../accounts/people';
import type { World } from '../world';
import { pagesOf, type Script } from '../written/scripts';
import { type PartKey, partKeysOf } from './checkings';
import { holderOf } from './holds';
import { type Desk, isOpenPiece, loadOf, type Piece, piecesOf, poolOf } from './pieces';
import { handedIn } from './queue';
import { nameOf, note } from './script_log';

/**
 * Evens out how many scripts each teacher has, with those that nobody has begun. Answers how many have
 * another teacher now.
 */
export function redistribute(world: World, desk: Desk, by: Person): number {
  const untouched = handedIn(world, desk).filter((script) => isUntouched(world, desk, script));
  const moved = new Set<Script>();
  for (const key of partKeysOf(desk.checking)) {
    for (let move = nextMove(world, desk, key, untouched); move; ) {
      for (const piece of move.pieces) piece.checkerId = move.to;
      if (!moved.has(move.script))
        note(world, move.script, by, `${nameOf(world, move.to)}-কে দিয়েছেন`, { isShare: true });
      moved.add(move.script);
      move = nextMove(world, desk, key, untouched);
    }
  }
  return moved.size;
}

/** No mark, no ink, and nobody has it open. */
const isUntouched = (world: World, desk: Desk, script: Script): boolean =>
  piecesOf(world, desk, script).length > 0 &&
  piecesOf(world, desk, script).every(isOpenPiece) &&
  pagesOf(world, script).every(({ inkBy }) => inkBy.length === 0) &&
  holderOf(world, script) === undefined;

interface Move {
  script: Script;
  pieces: Piece[];
  to: number;
}

/** A script that is better with another teacher: nobody has it, or its teacher has two more than they. */
function nextMove(world: World, desk: Desk, key: PartKey, scripts: Script[]): Move | null {
  const pool = poolOf(world, desk.checking, key);
  const loads = new Map(pool.map((id) => [id, loadOf(world, desk.checking, key, id)]));
  const load = (id: number | null) => (id === null ? undefined : loads.get(id)) ?? Infinity;
  for (const script of scripts) {
    const all = piecesOf(world, desk, script);
    const pieces = all.filter(({ part }) => part === key);
    const others = all.filter(({ part }) => part !== key).map(({ checkerId }) => checkerId);
    // Two parts stay with two teachers.
    const [to] = pool
      .filter((id) => pool.length < 2 || !others.includes(id))
      .toSorted((a, b) => load(a) - load(b));
    if (to !== undefined && load(pieces[0]?.checkerId ?? null) > load(to) + 1) {
      return { script, pieces, to };
    }
  }
  return null;
}
