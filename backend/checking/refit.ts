import type { World } from '../world';
import type { Script } from '../written/scripts';
import { hasOneTotal } from './checkings';
import { addPiece, type Desk, dueIn, isOpenPiece, ownerOf, type Piece } from './pieces';

type Due = Pick<Piece, 'questionId' | 'part'>;

const isSame = (one: Due, other: Due): boolean =>
  one.questionId === other.questionId && one.part === other.part;

/**
 * After a change of questions, marks, parts or teachers. What has to be marked in a script was settled
 * when it was first asked for: the change reaches every script that is not marked yet. One that was
 * begun in another way is marked to its end as it began.
 */
export function refit(world: World, desk: Desk): void {
  const { exam, part, checking } = desk;
  const inWhole = checking.generalMarks !== null || hasOneTotal(part);
  if (inWhole) checking.by = 'TOTAL';
  else if (checking.by === 'TOTAL') checking.by = 'SCRIPT';
  for (const script of world.scripts) {
    if (script.examId === exam.id && script.awardedMarks === null) refitScript(world, desk, script);
  }
}

function refitScript(world: World, desk: Desk, { id }: Script): void {
  const due = dueIn(desk);
  const isDue = (piece: Piece) => due.some((one) => isSame(one, piece));
  const known = world.pieces.filter(({ scriptId }) => scriptId === id);
  const isBegunOtherwise = known.some((piece) => !isOpenPiece(piece) && !isDue(piece));
  // One without pieces is shared out when somebody asks for it.
  if (known.length === 0 || isBegunOtherwise) return;

  const { checking } = desk;
  const ownerIn = (part: Piece['part']) => {
    if (checking.isShared) return null;
    const owned = known.find((piece) => piece.part === part && piece.checkerId !== null);
    return owned?.checkerId ?? ownerOf(world, checking, part);
  };
  for (const piece of known.filter(isOpenPiece)) {
    if (isDue(piece)) piece.checkerId = ownerIn(piece.part);
    else world.pieces.splice(world.pieces.indexOf(piece), 1);
  }
  for (const one of due.filter((one) => !known.some((piece) => isSame(one, piece)))) {
    addPiece(world, { ...one, scriptId: id, round: 1, checkerId: ownerIn(one.part) });
  }
}
