import { Refusal } from '../../../../util/failure';
import type { JsonMap } from '../../../../util/parse';
import { readDecimal } from '../../../../util/typed_number';

/** A question out of a Word file, before it is added. */
export interface WordRow {
  /** Tells the rows apart: their places change when one is removed. */
  key: number;
  text: string;
  /** The marks as they are typed. */
  marks: string;
}

export const rowsOf = (drafts: readonly { text: string; marks: number | null }[]): WordRow[] =>
  drafts.map(({ text, marks }, key) => ({ key, text, marks: marks === null ? '' : String(marks) }));

/** Joins a row to the end of the one above, which takes over its marks only if it has none. */
export function mergedUp(rows: readonly WordRow[], key: number): WordRow[] {
  const at = rows.findIndex((row) => row.key === key);
  const [above, below] = [rows[at - 1], rows[at]];
  if (!above || !below) return [...rows];
  const merged = {
    ...above,
    text: `${above.text}\n${below.text}`,
    marks: above.marks.trim() ? above.marks : below.marks,
  };
  return rows.toSpliced(at - 1, 2, merged);
}

/** The requests that add the questions. Marks that are missing or out of range are refused. */
export function bodiesOf(
  rows: readonly WordRow[],
  usual: string,
): { key: number; body: JsonMap }[] {
  return rows.map(({ key, text, marks }) => {
    const worth = readDecimal(marks.trim() ? marks : usual, null);
    if (worth === null || worth < 0.5 || worth > 200) {
      throw new Refusal('প্রতিটি প্রশ্নের নম্বর ০.৫ থেকে ২০০-র মধ্যে দিন।');
    }
    return { key, body: { prompt: text, marks: worth, max_pages: 4 } };
  });
}
