/*
 * Checks the line below and above the goal: 499 of 500 is 99.8 % and must read 99.
 */
import { expect, test } from 'vitest';
import { goalLine } from './goal_line';

test.each([
  [37, 500, 'লক্ষ্য ৫০০ জন — ৭%, আরও ৪৬৩ জন'],
  [499, 500, 'লক্ষ্য ৫০০ জন — ৯৯%, আরও ১ জন'],
  [520, 500, 'লক্ষ্য ৫০০ জন — ছুঁয়েছে ✓'],
])('%i of %i', (signups, goal, line) => {
  expect(goalLine(signups, goal)).toBe(line);
});
