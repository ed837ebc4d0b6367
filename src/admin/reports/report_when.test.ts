/*
 * Checks the text that `reportWhen` gives: the clock with its part of the day, and the age behind
 * the ' · '. The sample times name no zone, and `local` reads them in that of the machine.
 */
import { expect, test } from 'vitest';
import { reportWhen } from './report_when';

const local = (text: string) => new Date(text).getTime();

test('a moment is told by the clock and by its age, as long as that means something', () => {
  const night = '2025-03-05T00:07:00';
  // Keeps only the age. A stamp without one has no ' · ' to split at, so the missing second piece
  // becomes ''.
  const after = (ms: number) => reportWhen(night, local(night) + ms).split(' · ')[1] ?? '';
  expect(reportWhen(night, local('2025-03-05T00:10:00'))).toBe('৫ মার্চ, রাত ১২:০৭ · ৩ মিনিট আগে');
  const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];
  // The values sit on either side of each limit: 3,599,999 ms still floors to 59 minutes, while
  // 3,600,000 ms is 1 hour.
  expect(
    [-1, minute - 1, hour - 1, hour, day - minute, day, 60 * day - 1, 60 * day].map(after),
  ).toEqual([
    '',
    'এইমাত্র',
    '৫৯ মিনিট আগে',
    '১ ঘণ্টা আগে',
    '২৩ ঘণ্টা আগে',
    '১ দিন আগে',
    '৫৯ দিন আগে',
    '',
  ]);
  expect([null, 'গতকাল', '2025-02-30T10:00:00', {}].map((value) => reportWhen(value))).toEqual([
    '',
    '',
    '',
    '',
  ]);
});

// Times at the edges of the parts of the day: hour 4 is below 5, hour 5 already belongs to the
// next part.
test.each([
  ['04:59', 'রাত ৪:৫৯'],
  ['05:00', 'সকাল ৫:০০'],
  ['12:00', 'দুপুর ১২:০০'],
  ['16:00', 'বিকাল ৪:০০'],
  ['19:00', 'রাত ৭:০০'],
])('%s is %s', (time, told) => {
  expect(reportWhen(`2025-12-31T${time}`)).toBe(`৩১ ডিসে, ${told}`);
});
