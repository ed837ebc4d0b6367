import { type Grid, plainText } from './html_grid';

/** What a column needs in pixels: for its widest line, and at least for its widest word. */
interface Column {
  preferred: number;
  least: number;
}

/** The room beside a cell's text. */
const BESIDE = 19;

export function columnsOf(grid: Grid, textWidth: (text: string) => number): Column[] {
  const widest: Column[] = [];
  for (const row of grid) {
    for (const [at, cell] of row.entries()) {
      widest[at] ??= { preferred: 0, least: 0 };
      const column = widest[at];
      for (const line of cell ? plainText(cell).trim().split('\n') : []) {
        if (!line.trim()) continue;
        // Word by word: a table repeats its words, and each is measured once.
        let whole = 0;
        for (const piece of line.split(/(\s+)/)) {
          const width = textWidth(piece);
          whole += width;
          if (piece.trim()) column.least = Math.max(column.least, width);
        }
        column.preferred = Math.max(column.preferred, whole);
      }
    }
  }
  return widest.map(({ preferred, least }) => {
    const width = within(46, preferred + BESIDE, 320);
    return { preferred: width, least: Math.min(width, within(46, least + BESIDE, 200)) };
  });
}

/**
 * Shares the available width out. Where the columns cannot shrink to it, `scrolls` is set and the
 * widths are pixels to keep; otherwise they are shares of all of it.
 */
export function fitColumns(
  columns: Column[],
  available: number,
): { widths: number[]; total: number; scrolls: boolean } {
  const wanted = columns.map(({ preferred }) => preferred);
  const all = sum(wanted);
  if (all <= available) return { widths: wanted, total: all, scrolls: false };
  const widths = columns.map(({ preferred, least }) =>
    within(least, (preferred * available) / all, preferred),
  );
  const total = sum(widths);
  return { widths, total, scrolls: total > available + 1 };
}

const within = (least: number, value: number, most: number): number =>
  Math.min(most, Math.max(least, value));

const sum = (numbers: number[]): number => numbers.reduce((total, one) => total + one, 0);
