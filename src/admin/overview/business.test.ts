/*
 * Checks the rounding and the zero divisor: 1999 / 2 is 999.5 and becomes 1,000.
 */
import { expect, test } from 'vitest';
import { averageOrder, conversion } from './business';

test.each([
  [1999, 2, '৳1,000'],
  [1000, 3, '৳333'],
  [500, 0, '৳0'],
])('%i taka of %i sales are %s each', (revenue_total, subscriptions_total, average) => {
  expect(averageOrder({ revenue_total, subscriptions_total })).toBe(average);
});

// 635 of 4219 is 15.05…, so one decimal gives 15.1.
test.each([
  [635, 4219, '15.1%'],
  [1, 1, '100.0%'],
  [3, 0, '0.0%'],
])('%i of %i are %s', (payers, users, percent) => {
  expect(conversion({ payers, users })).toBe(percent);
});
