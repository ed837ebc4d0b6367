import { expect, test } from 'vitest';
import { localIso, readIso, shortDay } from './dates';

// Where local time and UTC are the same, a mix-up of the two would not show.
process.env.TZ = 'Asia/Dhaka';

const local = (...parts: [number, number, number, number?, number?, number?, number?]) =>
  new Date(...(parts as [number, number, number]));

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
