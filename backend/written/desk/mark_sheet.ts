import { PART_LABELS } from '../../checking/checkings';
import { type Desk, dueIn, isOpenPiece, piecesOf } from '../../checking/pieces';
import { handedIn } from '../../checking/queue';
import { nameOf } from '../../checking/script_log';
import { STATUS_LABELS } from '../../checking/status_labels';
import type { World } from '../../world';
import type { Script } from '../scripts';

type Cell = string | number | null;

/** By it spreadsheets know that the letters are Bengali. */
const BYTE_ORDER_MARK = '\uFEFF';

/** All scripts of an exam with their marks, the best first, as a spreadsheet reads them. */
export function markSheet(world: World, desk: Desk): string {
  const scripts = handedIn(world, desk).toSorted(
    (a, b) => (b.awardedMarks ?? -1) - (a.awardedMarks ?? -1),
  );
  const rows = [headOf(desk), ...scripts.map((script, at) => rowOf(world, desk, script, at + 1))];
  return BYTE_ORDER_MARK + rows.map((row) => `${row.map(cell).join(',')}\r\n`).join('');
}

/** The questions or parts that have marks of their own. */
const dueApart = (desk: Desk) => (dueIn(desk).length > 1 ? dueIn(desk) : []);

const headOf = (desk: Desk): Cell[] => [
  'ক্রম',
  'নাম',
  'আইডি',
  'মোবাইল',
  'খাতার অবস্থা',
  ...dueApart(desk).map(({ questionId, part }, at) =>
    questionId === null ? PART_LABELS[part] : `প্রশ্ন ${at + 1}`,
  ),
  'মোট নম্বর',
  'পূর্ণমান',
  'শিক্ষক',
];

function rowOf(world: World, desk: Desk, script: Script, place: number): Cell[] {
  const student = world.people.find(({ id }) => id === script.personId);
  const given = piecesOf(world, desk, script).filter((piece) => !isOpenPiece(piece));
  const teachers = new Set(given.map(({ checkerId }) => nameOf(world, checkerId)));
  return [
    place,
    student?.name ?? null,
    script.personId,
    // With its hyphen it stays a text, and keeps the 0 at its start.
    student?.mobile.replace(/^(\d{5})(\d+)$/, '$1-$2') ?? null,
    STATUS_LABELS[script.status],
    ...dueApart(desk).map(
      ({ questionId, part }) =>
        // What the second examiner says is the last word.
        given.findLast((piece) => piece.questionId === questionId && piece.part === part)?.marks ??
        null,
    ),
    script.awardedMarks,
    desk.part.totalMarks,
    [...teachers].filter(Boolean).join(', '),
  ];
}

/** A text that begins like a formula would be worked out by whoever opens the sheet. */
function cell(value: Cell): string {
  if (typeof value !== 'string') return String(value ?? '');
  const text = /^\s*[=+\-@]/.test(value) ? `'${value}` : value;
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
