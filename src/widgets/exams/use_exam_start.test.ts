/*
 * Checks how long a page waits before it looks again, in milliseconds, given its exams and the
 * time since the last look.
 */
import { expect, test } from 'vitest';
import { soonestOf } from './use_exam_start';

const soon = (countdown: string) => ({ state: 'UPCOMING', countdown });
const MINUTE = 60_000;

// At zero, the rest of a minute since the last look counts: 60,000 - 400 = 59,600, or 0 after
// Infinity.
test.each([
  ['the next one', [soon('২ ঘণ্টা'), soon('৫ মিনিট')], Infinity, 5 * MINUTE],
  ['words at zero', soon('০ মিনিট'), Infinity, 0],
  ['words still at zero after a look', soon('০ মিনিট'), 400, MINUTE - 400],
  ['the next one, whatever such words say', [soon('০ মিনিট'), soon('৩০ সেকেন্ড')], 400, MINUTE / 2],
  ['a time that nobody can read', soon('আজ রাতে'), Infinity, MINUTE],
  ['what runs already', { state: 'RUNNING', countdown: '৫ মিনিট' }, 400, Infinity],
  ['nothing', undefined, 400, Infinity],
])('a page waits for %s', (_, exams, sinceLook, wait) => {
  expect(soonestOf(exams, sinceLook)).toBe(wait);
});
