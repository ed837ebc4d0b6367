import type { HtmlElement, HtmlNode } from './html_parser';
import { wholeNumber } from './html_style';

/** A table's places, row by row. Those that a cell covers beside or below itself are empty. */
export type Grid = (HtmlElement | null)[][];

/** A wider row goes on below: a few spans could else fill the memory with empty places. */
const MOST_COLUMNS = 60;

export function gridOf(table: HtmlElement): Grid {
  const grid: Grid = [];
  /** By column, how many rows on a cell above still covers. */
  const covered = new Map<number, number>();

  const walk = (part: HtmlElement) => {
    for (const child of elementsOf(part)) {
      if (/^t(head|body|foot)$/.test(child.tag)) walk(child);
      if (child.tag === 'tr') addRow(child);
    }
  };

  const addRow = (tr: HtmlElement) => {
    let row: Grid[number] = [];
    const skipCovered = () => {
      for (;;) {
        const left = covered.get(row.length) ?? 0;
        if (left === 0) return;
        covered.set(row.length, left - 1);
        row.push(null);
      }
    };
    for (const cell of elementsOf(tr)) {
      if (cell.tag !== 'td' && cell.tag !== 'th') continue;
      skipCovered();
      if (row.length >= MOST_COLUMNS) {
        grid.push(row);
        row = [];
      }
      const columns = span(cell, 'colspan', 20);
      const rows = span(cell, 'rowspan', 50);
      for (let column = 0; column < columns; column++) {
        if (rows > 1) covered.set(row.length, rows - 1);
        row.push(column === 0 ? cell : null);
      }
    }
    skipCovered();
    if (row.length > 0) grid.push(row);
  };

  walk(table);
  return grid;
}

const elementsOf = (of: HtmlElement): HtmlElement[] =>
  of.children.filter((child) => typeof child !== 'string');

function span(cell: HtmlElement, name: string, most: number): number {
  return Math.min(most, Math.max(1, wholeNumber(cell.attributes.get(name)) ?? 1));
}

/** All text below a node, as written. */
export function plainText(node: HtmlNode): string {
  return typeof node === 'string' ? node : node.children.map(plainText).join('');
}
