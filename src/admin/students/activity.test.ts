/*
 * Checks the height, figure and tip of the weekly chart columns, and the colours that scores get
 * at the edges of their bands.
 */
import { expect, test } from 'vitest';
import { scoreColour } from './attempts_card';
import { columnsOf } from './growth_card';

test('a week stands as high as its papers beside the busiest one, and is never lost', () => {
  const heights = (...counts: unknown[]) =>
    columnsOf(counts.map((exams) => ({ exams }))).map(({ height }) => height);
  // The busiest week gets 74 and others a share of it: 1 of 10 gives 7.4. Zero and null both leave
  // 3.
  expect(heights(1, 10, 0, null)).toEqual([7.4, 74, 3, 3]);
  // A share of 1/40 would be 1.85, so 6 is the least for a week with papers.
  expect(heights(1, 40)).toEqual([6, 74]);
  expect(heights(0, 0)).toEqual([3, 3]);
  const [week, empty] = columnsOf([{ label: '৫/৩', exams: 2, percent: 66.66 }, { label: '১২/৩' }]);
  expect([week!.figure, week!.tip]).toEqual(['৬৭', '৫/৩ — ২টি খাতা, গড় ৬৬.৭%']);
  expect([empty!.figure, empty!.tip]).toEqual([undefined, '১২/৩ — ০টি খাতা']);
});

test('a score is good, middling or weak', () => {
  const colours = [70, 69.9, 40, 39.99, null].map(scoreColour);
  expect(colours).toEqual(['teal', 'gold', 'gold', 'error', 'muted']);
});
