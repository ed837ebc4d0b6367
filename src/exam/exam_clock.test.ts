/*
 * Holds the countdown to its rules under fake timers, where the tests alone move time. `pass`
 * advances the date and the steady time together, while `vi.setSystemTime` moves the date only, so
 * time that ran can be told from a clock that was set. The last test also hides and shows the
 * page, then hands the clock a newer reply.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { steadyNow } from '../device/steady_clock';
import { ExamClock } from './exam_clock';

const NOW = Date.parse('2025-03-01T04:00:00Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
const page = { visibilityState: 'visible' };
/** The steady clock goes on listening to it. */
const screen = new EventTarget();

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.stubGlobal('window', screen);
  vi.stubGlobal('document', page);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Without `arrived` the reply counts as having come this very moment, and the section counts as
 * the last, so a later end adds to what was kept.
 */
function started(reply: Record<string, unknown>, kept: Record<string, unknown> | null = null) {
  const clock = new ExamClock();
  clock.start(reply, 20, { kept });
  return clock;
}

// The smallest limit wins: what the reply leaves, what the device held plus the seconds the end
// was put off, and the time to the end. From 600 to 602.9 the end moves by 2 whole seconds, so 50
// becomes 52.
test.each([
  ['nothing tells: the full length', {}, null, 1200],
  ['0 seconds left: the full length', { seconds_left: 0 }, null, 1200],
  ['the end caps it', { seconds_left: 900, ends_at: inSeconds(100) }, null, 100],
  [
    'by the backend’s clock, an hour ahead of the device’s',
    { seconds_left: 900, server_now: inSeconds(3600), ends_at: inSeconds(3700) },
    null,
    100,
  ],
  ['an end in the past', { ends_at: inSeconds(-1) }, null, 0],
  ['the device held less', { seconds_left: 900 }, { remaining: 300 }, 300],
  ['the device held more', { seconds_left: 900 }, { remaining: 1200 }, 900],
  [
    'the student got more time since',
    { seconds_left: 600, ends_at: inSeconds(600) },
    { remaining: 0, ends_at: inSeconds(0) },
    600,
  ],
  [
    'the end has moved a little: no more than that',
    { seconds_left: 600, ends_at: inSeconds(602.9) },
    { remaining: 50, ends_at: inSeconds(600) },
    52,
  ],
  [
    'the same end as before',
    { seconds_left: 600, ends_at: inSeconds(600) },
    { remaining: 590, ends_at: inSeconds(600) },
    590,
  ],
])('the time at the start: %s', (_, reply, kept, seconds) => {
  expect(started(reply, kept).remaining).toBe(seconds);
});

// The 40 seconds before the start come off the 600, yet `elapsed` begins at 0, as it counts from
// the start.
test('what has passed since the reply came is not given back', () => {
  const reply = { seconds_left: 600, server_now: inSeconds(50), ends_at: inSeconds(650) };
  const clock = new ExamClock();
  const arrived = performance.now();
  pass(40);
  clock.start(reply, 20, { arrived });
  expect(clock.remaining).toBe(560);
  expect(clock.elapsed).toBe(0);
  pass(60);
  expect(clock.remaining).toBe(500);
});

test('a device whose clock is set in the middle neither ends the exam nor gives time', () => {
  const clock = started({ seconds_left: 600, ends_at: inSeconds(600) });
  vi.setSystemTime(NOW + 3600_000);
  expect(clock.remaining).toBe(600);
  vi.setSystemTime(NOW - 3600_000);
  pass(10);
  expect(clock.remaining).toBe(590);
});

// Only 3 whole seconds of the 3.5 come off 440, while `elapsed` keeps all 3500 ms.
test('a paused clock stands, and goes on from what it is given', () => {
  const clock = started({ seconds_left: 440 });
  pass(3.5);
  clock.pause();
  pass(100);
  expect([clock.remaining, clock.elapsed]).toEqual([437, 3500]);
  clock.restartSection(437);
  pass(7);
  expect([clock.remaining, clock.elapsed]).toEqual([430, 10_500]);
});

test.each([
  ['is put ahead', 1200, 0],
  ['is set back while the phone sleeps', -3600, 300],
])(
  'a device’s clock that %s while nobody sees it is put right by the backend',
  (_, set, sleeps) => {
    const look = (state: string) => {
      page.visibilityState = state;
      screen.dispatchEvent(new Event('visibilitychange'));
    };
    const time = { session_id: 5, server_now: inSeconds(0), ends_at: inSeconds(900) };
    const clock = started({ ...time, seconds_left: 900 });
    pass(100);
    look('hidden');
    vi.setSystemTime(Date.now() + (set + sleeps) * 1000);
    look('visible');
    expect([clock.isSure, clock.remaining]).toEqual(set > 0 ? [false, 0] : [true, 800]);
    const asked = steadyNow();
    pass(2);
    const reply = { ...time, server_now: inSeconds(101 + sleeps) };
    // In the first row the steady time ran 1302 seconds against the backend's 101, so 1201 are
    // given back: 900 + 1201 - 1302 = 799. In the second it missed 299: 900 - 299 - 102 = 499. The
    // end is the same as before, hence the 0.
    expect(clock.learn(reply, { asked, arrived: steadyNow() }, true)).toBe(0);
    expect([clock.isSure, clock.remaining]).toEqual([true, 799 - sleeps]);
    expect(clock.elapsed).toBe((101 + sleeps) * 1000);
  },
);
