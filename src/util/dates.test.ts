/*
 * Checks that date texts are read, written and put into words correctly, with the process pinned
 * to a zone six hours ahead of UTC. Expected moments are built from local parts where the text
 * names no zone, and from a UTC text where it does, so a reader that confuses the two fails. The
 * zone is set before the tables, since their dates are built while the tests are still being
 * collected.
 */
import { describe, expect, test } from 'vitest';
import { clockLabel, localIso, longDay, momentWithAge, readIso, shortDay } from './dates';

// Where local time and UTC are the same, a mix-up of the two would not show.
process.env.TZ = 'Asia/Dhaka';

const local = (...parts: [number, number, number, number?, number?, number?, number?]) =>
  new Date(...(parts as [number, number, number]));

// A fraction is padded or cut to three digits, never rounded: .5 gives 500 ms and .123456 gives
// 123. An offset is taken off the written time, so 14:30 at -0330 is 18:00 UTC.
test.each([
  ['2025-03-05', local(2025, 2, 5)],
  ['2025-03-05 14:30', local(2025, 2, 5, 14, 30)],
  ['2025-03-05T14:30:15.5', local(2025, 2, 5, 14, 30, 15, 500)],
  ['2025-03-05T14:30:15.123456Z', new Date('2025-03-05T14:30:15.123Z')],
  ['2025-03-05T14:30:15+06:00', new Date('2025-03-05T08:30:15Z')],
  ['2025-03-05T14:30:15-0330', new Date('2025-03-05T18:00:15Z')],
  ['2024-02-29', local(2024, 1, 29)],
])('%s is read', (text, date) => {
  expect(readIso(text)).toEqual(date);
});

// 2025-02-29 fits the pattern but rolls over to 1 March, and is refused because the day no longer
// matches. A zone without a time of day doesn't fit the pattern at all.
test.each([
  '2025-02-29',
  '2025-13-01',
  '0000-00-00 00:00:00',
  '2025-03-05T24:00',
  '2025-03-05T12:60',
  '12',
  '5 March 2025',
  '2025-03-05Z',
  '2025-3-5',
  '',
  null,
  20250305,
])('%j is no date', (value) => {
  expect(readIso(value)).toBeNull();
});

// The offset counts minutes from local time to UTC, hence negative east of it.
test('the tests run outside UTC', () => {
  expect(new Date(2025, 0, 1).getTimezoneOffset()).toBe(-360);
});

test('a local time is written without a zone and read back', () => {
  const date = local(2025, 2, 31, 23, 59);
  expect(localIso(date)).toBe('2025-03-31T23:59:00.000');
  expect(readIso(localIso(date))).toEqual(date);
});

test('a day in figures', () => {
  expect(['2025-03-05', 'soon', null].map(shortDay)).toEqual(['5/3/2025', '', '']);
});

describe('as people say it', () => {
  test.each([
    [0, 0, 'রাত ১২টা'],
    [4, 7, 'ভোর ৪:০৭টা'],
    [6, 0, 'সকাল ৬টা'],
    [12, 0, 'দুপুর ১২টা'],
    [15, 0, 'বিকেল ৩টা'],
    [18, 30, 'সন্ধ্যা ৬:৩০টা'],
    [23, 5, 'রাত ১১:০৫টা'],
  ])('%i:%i', (hour, minute, label) => {
    expect(clockLabel({ hour, minute })).toBe(label);
  });

  test('a day', () => {
    expect(longDay(new Date(2026, 0, 5))).toBe('৫ জানুয়ারি ২০২৬');
  });
});

test('a moment is told by the clock and by its age, as long as that means something', () => {
  const night = '2025-03-05T00:07:00';
  const after = (ms: number) => momentWithAge(night, Date.parse(night) + ms).split(' · ')[1] ?? '';
  expect(momentWithAge(night, Date.parse('2025-03-05T00:10:00'))).toBe(
    '৫ মার্চ, রাত ১২:০৭ · ৩ মিনিট আগে',
  );
  const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];
  // Values sit on both sides of each change of unit; a future moment and one exactly 60 days old
  // get no age.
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
  expect([null, 'গতকাল', '2025-02-30T10:00:00', {}].map((value) => momentWithAge(value))).toEqual([
    '',
    '',
    '',
    '',
  ]);
});

test.each([
  ['04:59', 'রাত ৪:৫৯'],
  ['05:00', 'সকাল ৫:০০'],
  ['12:00', 'দুপুর ১২:০০'],
  ['16:00', 'বিকাল ৪:০০'],
  ['19:00', 'রাত ৭:০০'],
])('%s is %s', (time, told) => {
  expect(momentWithAge(`2025-12-31T${time}`)).toBe(`৩১ ডিসে, ${told}`);
});
