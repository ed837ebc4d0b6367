import { ascii } from '../../util/digits';
import { sumOfMarks } from '../../util/exam_marks';
import type { PageInk } from './page_ink';

const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/** Only marks that can be given: nothing endless, and nothing that takes marks away. */
function readMark(text: string): number | null {
  const mark = DECIMAL.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(mark) && mark >= 0 ? mark + 0 : null;
}

/** The value of a mark as teachers write it: ৫, ২,৫ or ৭½. Null when it is none. */
export function parseMarkText(text: string): number | null {
  const plain = ascii(text.trim()).replaceAll(',', '.').replaceAll(' ', '');
  if (!plain.endsWith('½')) return readMark(plain);
  const whole = readMark(plain.slice(0, -1) || '0');
  return whole === null ? null : whole + 0.5;
}

/**
 * What the mark labels on these pages add up to, or null when there are none. With an author, only
 * that teacher's labels count, and those that are nobody's.
 */
export function inkMarksTotal(pages: readonly PageInk[], author: number | null): number | null {
  const marks = pages
    .flatMap(({ texts }) => texts)
    .filter((text) => text.isMark)
    .filter((text) => author === null || text.author === null || text.author === author)
    .map((text) => parseMarkText(text.text))
    .filter((mark) => mark !== null);
  return marks.length === 0 ? null : sumOfMarks(marks);
}
