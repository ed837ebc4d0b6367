/*
 * Checks how figures are shortened for display and how counts are read from untyped values, by
 * running tables of edge cases through pure functions.
 */
import { expect, test } from 'vitest';
import { grouped } from '../../util/digits';
import { asCount, shortNum } from './figures';

test('large figures are grouped, or cut to thousands', () => {
  expect([0, 999, 1234567, -1234].map(grouped)).toEqual(['0', '999', '1,234,567', '-1,234']);
  // 9999 is 9.999 thousands, below 10, so it keeps one decimal and rounds up to "10.0k", while
  // 10_000 gets none.
  const short = [0, 999, 1000, 1500, 9999, 10_000, 12_345, 999_999].map(shortNum);
  expect(short).toEqual(['0', '999', '1.0k', '1.5k', '10.0k', '10k', '12k', '1000k']);
});

test('a count is a whole number, or 0', () => {
  const read = [7, 7.9, '42', ' -3 ', '৪২', '4.2', '', null, undefined, true, Number.NaN];
  expect(read.map(asCount)).toEqual([7, 7, 42, -3, 0, 0, 0, 0, 0, 0, 0]);
});
