/*
 * Counts how much of an exam's checking is done and how much is left, seen from one teacher. The
 * totals come from the pieces of all scripts handed in, but the pending figures from `waiting` and
 * `dueFrom`, which leave out what somebody else has open. `shareOf` counts whole scripts instead
 * of pieces, and the teacher panel uses it too.
 */
import type { Person } from '../accounts/people';
import type { Asked } from '../request';
import { paperFiles } from '../written/written_reply';
import { isFree } from './holds';
import { type Desk, isFor, isOpenPiece, piecesOf } from './pieces';
import { dueFrom, handedIn, waiting } from './queue';

/** How far the checking of an exam has come, for one teacher. */
export function statisticsReply(c: Asked, desk: Desk, person: Person) {
  const { world } = c.var;
  const { exam, part, checking } = desk;
  const scripts = handedIn(world, desk);
  const waits = waiting(world, desk, person);
  // Of a queue that all share, everybody sees what the others have done.
  const pieces = scripts
    .flatMap((script) => piecesOf(world, desk, script))
    .filter(
      (piece) => isFor(world, desk, piece, person) || (checking.isShared && !isOpenPiece(piece)),
    );
  // Pieces in a script that a colleague has open are missing here, so `pending` can be less than
  // `total` minus `checked`.
  const due = waits.flatMap((script) => dueFrom(world, desk, script, person));
  // Without a question it counts every piece, totals included. With one, a total never matches, as
  // its `questionId` is null.
  const counts = (questionId?: number) => {
    const counted = (piece: { questionId: number | null }) =>
      questionId === undefined || piece.questionId === questionId;
    return {
      total: pieces.filter(counted).length,
      checked: pieces.filter((piece) => counted(piece) && !isOpenPiece(piece)).length,
      pending: due.filter(counted).length,
    };
  };
  return {
    ...counts(),
    questions:
      checking.by === 'TOTAL'
        ? []
        : part.questions.map(({ id, marks, prompt }, index) => ({
            id,
            order: index + 1,
            marks,
            prompt,
            ...counts(id),
          })),
    scripts_pending: waits.length,
    shared: checking.isShared,
    paper: paperFiles(c, exam, 'PAPER'),
    answer_paper: paperFiles(c, exam, 'ANSWER'),
    script_mode: checking.by !== 'ANSWER',
    can_annotate: checking.canAnnotate,
    total_mode: checking.by === 'TOTAL',
    me_id: person.id,
    ...(!checking.isShared && { mine: shareOf(c, desk, person) }),
  };
}

/** What has been given to this teacher by name. */
export function shareOf(c: Asked, desk: Desk, person: Person) {
  const { world } = c.var;
  // One piece with the teacher's name is enough, marked or not, and a script with several still
  // counts once.
  const own = handedIn(world, desk).filter((script) =>
    piecesOf(world, desk, script).some(({ checkerId }) => checkerId === person.id),
  );
  const pending = own.filter(
    (script) => dueFrom(world, desk, script, person).length > 0 && isFree(world, script, person),
  );
  return { scripts: own.length, pending: pending.length };
}
