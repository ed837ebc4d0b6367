/*
 * Checks the heights, figures and tips that `weekColumns` derives from loosely typed week records.
 */
import { expect, test } from 'vitest';
import { weekColumns } from './week_columns';

test('a week stands as high as its papers beside the busiest one, and is never lost', () => {
  const heights = (...counts: unknown[]) =>
    weekColumns(
      counts.map((exams) => ({ exams })),
      74,
      'খাতা',
    ).map(({ height }) => height);
  // With 10 as the busiest, one paper gets 1 / 10 * 74 = 7.4; null counts as zero, and both get
  // the stub of 3.
  expect(heights(1, 10, 0, null)).toEqual([7.4, 74, 3, 3]);
  // 1 / 40 * 74 is 1.85, which the minimum lifts to 6.
  expect(heights(1, 40)).toEqual([6, 74]);
  expect(heights(0, 0)).toEqual([3, 3]);
});

test('a tip tells the average only where there is one', () => {
  const weeks = [{ label: '৫/৩', exams: 2, percent: 66.66 }, { label: '১২/৩' }];
  expect(weekColumns(weeks, 74, 'খাতা').map(({ figure, tip }) => [figure, tip])).toEqual([
    ['৬৭', '৫/৩ — ২টি খাতা, গড় ৬৬.৭%'],
    [undefined, '১২/৩ — ০টি খাতা'],
  ]);
});
