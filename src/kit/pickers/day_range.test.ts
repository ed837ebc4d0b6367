/*
 * Checks that `clampDay` gives the beginning of a day within the limits, and that `atTime`
 * replaces the whole time.
 */
import { expect, test } from 'vitest';
import { atTime, clampDay } from './day_range';

test.each([
  ['inside, without its time', new Date(2026, 2, 10, 17, 30), new Date(2026, 2, 10)],
  ['before the first day', new Date(2025, 11, 31), new Date(2026, 2, 5)],
  ['on the first day, at an earlier hour', new Date(2026, 2, 5, 1), new Date(2026, 2, 5)],
  ['after the last day', new Date(2027, 0, 1), new Date(2026, 2, 20)],
])('a start %s', (_, start, day) => {
  // The limits have hours too: 1:00 on the 5th precedes 9:30, yet stays on the 5th.
  expect(clampDay(start, new Date(2026, 2, 5, 9, 30), new Date(2026, 2, 20, 8))).toEqual(day);
});

test('a time goes on a day without moving it', () => {
  expect(atTime(new Date(2026, 2, 10, 23, 59, 59), { hour: 0, minute: 5 })).toEqual(
    new Date(2026, 2, 10, 0, 5),
  );
});
