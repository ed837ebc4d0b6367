/*
 * Checks how days become bars and sums, with odd values among them.
 */
import { expect, test } from 'vitest';
import { barHeight, MEASURES, seriesOf, summaryOf } from './growth';

/**
 * Relies on the order in MEASURES: revenue first, exams second.
 */
const [revenue, exams] = MEASURES;

// 1500 of 3000 is half of 58, so 29; 10 of 100,000 would be 0.0058 and is raised to 2.
test.each([
  [
    [1500, 3000],
    [29, 58],
  ],
  [
    [10, 100_000],
    [2, 58],
  ],
  [
    [0, 0],
    [2, 2],
  ],
  [
    [-500, '12', 12.9, 'x', null],
    [2, 58, 58, 2, 2],
  ],
  [[7], [58]],
])('days of %j are %j pixels high', (values, heights) => {
  const series = seriesOf({ growth: values.map((value) => ({ revenue: value })) }, 'revenue');
  expect(series.days.map(({ value }) => barHeight(value, series, 58))).toEqual(heights);
});

test('the days are summed up, money as money', () => {
  // The null day counts as 0, so the revenue is 12,000 − 500 = 11,500.
  const growth = [{ revenue: 12_000, exams: 4, date: '31' }, { revenue: -500 }, null];
  const series = seriesOf({ growth }, 'revenue');
  expect(series.days[0]).toEqual({ value: 12_000, label: '31' });
  expect(summaryOf(series, revenue)).toBe('১৪ দিন  ·  মোট ৳11,500  ·  সর্বোচ্চ ৳12,000');
  expect(summaryOf(seriesOf({ growth }, 'exams'), exams)).toBe('১৪ দিন  ·  মোট 4  ·  সর্বোচ্চ 4');
  expect(seriesOf({}, 'users').days).toEqual([]);
});
