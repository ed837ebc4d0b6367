/*
 * Lists the scripts of an exam with a summary above them. `scriptListReply` starts from those
 * handed in, so drafts are not counted, and has `scriptRow` build each line from the script's
 * pages, pieces, hold and log. Both ask `isWaiting`, which keeps the pending count in step with
 * the `open` flag of the rows.
 */
import type { Person } from '../accounts/people';
import type { Asked } from '../request';
import type { World } from '../world';
import { isOpen, pagesOf, type Script } from '../written/scripts';
import { holderOf } from './holds';
import { type Desk, isOpenPiece, piecesOf } from './pieces';
import { isFinished, isWaiting } from './progress';
import { handedIn } from './queue';
import { logFacts, nameOf } from './script_log';
import { isLate, partReplies } from './script_reply';
import { STATUS_LABELS } from './status_labels';

/** All scripts of an exam, and what has come of them. */
export function scriptListReply(c: Asked, desk: Desk, person: Person) {
  const { world } = c.var;
  const scripts = handedIn(world, desk);
  // A script is either open (`returned`), `checked` or `pending`. `published` goes by status alone
  // and counts a script a second time, so the figures may add up to more than `total`.
  const count = (matches: (script: Script) => boolean) => scripts.filter(matches).length;
  // A null becomes an empty list, which `flatMap` drops, while a mark of 0 stays and lowers the
  // average. Without any marks `avg` and `max` are left out, as they would be NaN and -Infinity.
  const marks = scripts.flatMap(({ awardedMarks }) => awardedMarks ?? []);
  return {
    is_admin: person.isAdmin,
    summary: {
      full: desk.part.totalMarks,
      total: scripts.length,
      checked: count((script) => isFinished(world, script)),
      pending: count((script) => isWaiting(world, script)),
      returned: count(isOpen),
      published: count(({ status }) => status === 'PUBLISHED'),
      ...(marks.length > 0 && {
        avg: marks.reduce((sum, mark) => sum + mark, 0) / marks.length,
        max: Math.max(...marks),
      }),
    },
    scripts: scripts.map((script) => scriptRow(world, desk, script)),
  };
}

/** One script, as teachers and the console list it. */
export function scriptRow(world: World, desk: Desk, script: Script) {
  const student = world.people.find(({ id }) => id === script.personId);
  const pages = pagesOf(world, script);
  const pieces = piecesOf(world, desk, script);
  const waits = isWaiting(world, script);
  // What is left of it may be another teacher's.
  const checker = waits ? undefined : pieces.findLast((piece) => !isOpenPiece(piece));
  // The first open piece that has a name on it. When one of two parts is marked, this is the
  // teacher of the other one.
  const assigned = pieces.find((piece) => isOpenPiece(piece) && piece.checkerId !== null);
  // Each teacher once, however many pages they wrote on. With A on pages 1 and 2 and B on page 2,
  // `seen` is 2, but A has 2 pages and B has 1.
  const inkers = [...new Set(pages.flatMap(({ inkBy }) => inkBy))];
  return {
    id: script.id,
    name: student?.name,
    mobile: student?.mobile,
    status: script.status,
    status_label: STATUS_LABELS[script.status],
    open: waits,
    pages_count: pages.length,
    is_late: isLate(desk, script),
    checked_by_name: nameOf(world, checker?.checkerId ?? null),
    assigned_name: nameOf(world, assigned?.checkerId ?? null),
    busy_with: holderOf(world, script)?.name ?? null,
    awarded_marks: script.awardedMarks,
    total_marks: desk.part.totalMarks,
    published: script.status === 'PUBLISHED',
    ink: {
      total: pages.length,
      seen: pages.filter(({ inkBy }) => inkBy.length > 0).length,
      by: inkers.map((id) => ({
        name: nameOf(world, id),
        pages: pages.filter(({ inkBy }) => inkBy.includes(id)).length,
      })),
    },
    parts: partReplies(world, desk, script),
    log: logFacts(world, script),
  };
}
