/*
 * Checks how a table's cells are laid out on a grid, and how wide its columns become. The helpers
 * go the way of the real code, from markup through `parseHtml` to `gridOf`, so rows and cells can
 * be left open in the examples. Column widths are tested with a made-up measure instead of a
 * browser's.
 */
import { expect, test } from 'vitest';
import { columnsOf, fitColumns } from './html_columns';
import { gridOf, plainText } from './html_grid';
import { type HtmlElement, parseHtml } from './html_parser';

const grid = (rows: string) => gridOf(parseHtml(`<table>${rows}</table>`)[0] as HtmlElement);

/** The grid's rows as text; places without a cell are dots. */
const places = (rows: string) =>
  grid(rows).map((row) => row.map((cell) => (cell ? plainText(cell) : '.')).join(''));

test.each([
  ['nothing', '<caption>x</caption><tr></tr>y', []],
  ['a wide cell', '<tr><td colspan=3>a<td>b', ['a..b']],
  ['a tall cell', '<tr><td rowspan=2>a<td>b<tr><td>c', ['ab', '.c']],
  ['a tall cell at the end', '<tr><td>a<td rowspan="3">b<tr><td>c<tr>', ['ab', 'c.']],
  [
    'a cell both wide and tall',
    '<tr><td>a<td colspan=2 rowspan=2>b<tr><td>c<td>d',
    ['ab.', 'c..d'],
  ],
  ['odd spans', '<tr><td colspan=0>a<td colspan=abc>b<td rowspan=-2>c<tr><td>d', ['abc', 'd']],
  ['parts', '<thead><tr><th>a</thead><tbody><tr><td>b</tbody><tfoot><tr><td>c', ['a', 'b', 'c']],
])('%s', (_, rows, expected) => {
  expect(places(rows)).toEqual(expected);
});

test('spans have a limit, and so has the width of a row', () => {
  expect(places('<tr><td colspan=50>a<td>b')).toEqual([`a${'.'.repeat(19)}b`]);
  // The span of 100 is cut to 50, so the rows at index 48 and 49 are the last with a covered
  // place.
  expect(places(`<tr><td rowspan=100>a<td>b${'<tr><td>c'.repeat(51)}`).slice(48)).toEqual([
    '.c',
    '.c',
    'c',
    'c',
  ]);
  // Without a limit to its width, the first row would have 5000 × 20 = 100,000 places, covered for
  // 50 rows: five million in all.
  const hostile = grid(`<tr>${'<td colspan=20 rowspan=50>'.repeat(5000)}${'<tr>'.repeat(5000)}`);
  expect(hostile.flat().length).toBeLessThan(500_000);
});

test('columns are as wide as their text, within limits', () => {
  // Each character counts 10. "second line" with its leading space has 12, so 120 + 19 = 139; its
  // longest word gives 60 + 19 = 79. The place covered by the colspan has no text and gets the
  // minimum of 46.
  const columns = columnsOf(
    grid(`<tr><td>a<td>${'long '.repeat(20)}<td colspan=2>one\n second line <tr><td>b`),
    (text) => text.length * 10,
  );
  expect(columns).toEqual([
    { preferred: 46, least: 46 },
    { preferred: 320, least: 59 },
    { preferred: 139, least: 79 },
    { preferred: 46, least: 46 },
  ]);
});

test.each([
  ['fit', 500, [100, 300], false],
  ['shrink', 320, [80, 240], false],
  ['shrink to the pixel', 199, [50, 150], false],
  ['keep to their words, and scroll', 198, [50, 150], true],
])('columns %s', (_, available, widths, scrolls) => {
  // Both want 400 together and need at least 200. At 199 the sum of 200 is within the one pixel of
  // tolerance; at 198 it is not, and the table scrolls.
  const columns = [
    { preferred: 100, least: 50 },
    { preferred: 300, least: 150 },
  ];
  expect(fitColumns(columns, available)).toMatchObject({ widths, scrolls });
});
