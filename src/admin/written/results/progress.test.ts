/*
 * Pins the line that progressLine builds from missing stats, from counts of answers, and from
 * counts of scripts.
 */
import { expect, test } from 'vitest';
import { progressLine } from './progress';

// A missing count reads as 0, but a returned count of 0 or a missing average drops its whole part.
test.each([
  [undefined, 'মোট 0 টি উত্তর · দেখা হয়েছে 0 · বাকি 0'],
  [{ total: 9, checked: 4, pending: 5 }, 'মোট 9 টি উত্তর · দেখা হয়েছে 4 · বাকি 5'],
  [{ scripts: { total: 3, returned: 0 } }, 'জমা 3 টি খাতা · দেখা শেষ 0 · বাকি 0 · ফল প্রকাশ 0'],
  [
    { scripts: { total: 3, checked: 1, open: 1, returned: 1, published: 1, avg: 62.5, full: 100 } },
    'জমা 3 টি খাতা · দেখা শেষ 1 · বাকি 1 · ফেরত 1 · ফল প্রকাশ 1 · গড় নম্বর 62.5/100',
  ],
])('the progress of %o', (stats, line) => {
  expect(progressLine({ stats })).toBe(line);
});
