import type { Person } from '../accounts/people';
import type { World } from '../world';
import { type Script, scriptsIn } from '../written/scripts';
import { holderOf, isFree } from './holds';
import { type Desk, isFor, isOpenPiece, type Piece, piecesOf } from './pieces';

/** Every script of the exam that has been handed in, the first one first. */
export const handedIn = (world: World, { exam, part }: Omit<Desk, 'checking'>): Script[] =>
  scriptsIn(world, exam, part)
    .filter(({ status }) => status !== 'DRAFT')
    .toSorted((a, b) => (a.submittedAt ?? 0) - (b.submittedAt ?? 0));

/** The marks of a script that this teacher still has to give. */
export const dueFrom = (world: World, desk: Desk, script: Script, person: Person): Piece[] =>
  piecesOf(world, desk, script).filter(
    (piece) => isOpenPiece(piece) && isFor(world, desk, piece, person),
  );

/**
 * What waits for this teacher and nobody else has open: first what they have open themselves, and last
 * the other part of what they have marked, which is better seen by two.
 */
export function waiting(world: World, desk: Desk, person: Person): Script[] {
  const free = handedIn(world, desk).filter(
    (script) => dueFrom(world, desk, script, person).length > 0 && isFree(world, script, person),
  );
  const inHand = (script: Script) => Number(holderOf(world, script) !== undefined);
  const isHalfOwn = ({ id }: Script) =>
    Number(
      desk.checking.generalMarks !== null &&
        world.pieces.some(
          (piece) => piece.scriptId === id && piece.checkerId === person.id && !isOpenPiece(piece),
        ),
    );
  return free.toSorted((a, b) => inHand(b) - inHand(a) || isHalfOwn(a) - isHalfOwn(b));
}

/** The next answer to mark, of one question or of any. What the teacher has passed over comes last. */
export function nextAnswer(
  world: World,
  desk: Desk,
  person: Person,
  questionId?: unknown,
): Piece | undefined {
  const skips = (piece: Piece) => Number(piece.skippedBy.includes(person.id));
  return waiting(world, desk, person)
    .flatMap((script) => dueFrom(world, desk, script, person))
    .filter((piece) => piece.questionId !== null)
    .filter((piece) => questionId == null || String(piece.questionId) === String(questionId))
    .toSorted((a, b) => skips(a) - skips(b))[0];
}
