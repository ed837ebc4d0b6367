/*
 * Checks that times survive the trip to a number and back in several zones, and which inputs count
 * as a time.
 */
import { afterEach, expect, test } from 'vitest';
import { sentMoment, toldMoment } from './moments';

const zone = process.env.TZ;
afterEach(() => {
  // Assigning undefined to an environment variable would store the text "undefined", so an unset
  // zone is deleted instead.
  if (zone === undefined) delete process.env.TZ;
  else process.env.TZ = zone;
});

test.each(['Asia/Dhaka', 'UTC', 'America/New_York'])(
  'a time comes back as it went in %s',
  (zone) => {
    process.env.TZ = zone;
    const typed = '2027-03-05T21:30:00.000';
    expect(toldMoment(sentMoment({ ends_at: typed }, 'ends_at'))).toBe(typed);
  },
);

test('a time is local unless it names a zone, and nothing else is one', () => {
  process.env.TZ = 'Asia/Dhaka';
  const read = (ends_at: unknown) => sentMoment({ ends_at }, 'ends_at');
  // Dhaka is six hours ahead of UTC, and month 2 is March.
  expect(read('2027-03-05T21:30')).toBe(Date.UTC(2027, 2, 5, 15, 30));
  expect(read('2027-03-05T21:30Z')).toBe(Date.UTC(2027, 2, 5, 21, 30));
  expect([read(''), read(null), read(undefined)]).toEqual([null, null, null]);
  expect(() => read('soon')).toThrow();
});
