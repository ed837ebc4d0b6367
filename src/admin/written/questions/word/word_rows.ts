import { Refusal } from '../../../../util/failure';
import type { JsonMap } from '../../../../util/parse';
import { readDecimal } from '../../../../util/typed_number';

/** A question out of a Word file, before it is added. */
export interface WordRow {
  /** Its place changes with every row that goes. */
  key: number;
  text: string;
  /** As typed. */
  marks: string;
}

export const rowsOf = (drafts: readonly { text: string; marks: number | null }[]): WordRow[] =>
  drafts.map(({ text, marks }, key) => ({ key, text, marks: marks === null ? '' : String(marks) }));

/** The row becomes the end of the one above, which takes its marks only where it has none. */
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

/** The questions as they are sent, if each of them has marks that can be. */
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
