/*
 * Checks the clock's pure parts at their edges: the phase at a given time, the text of what is
 * left, and the watch that reports passed times. Times are small numbers of milliseconds passed in
 * by hand, so no timers are needed.
 */
import { expect, test } from 'vitest';
import { ClockWatch, clockText, phaseAt } from './written_clock';

/**
 * Writing lasts until 60 seconds, photos until 90. Each limit already belongs to the next phase.
 */
const times = { endsAt: new Date(60_000), deadline: new Date(90_000), graceMins: 10 };

test.each([
  [59_999, { phase: 'writing', left: 1 }],
  [60_000, { phase: 'upload', left: 30_000 }],
  [90_000, { phase: 'over', left: 0 }],
])('at %i', (now, told) => {
  expect(phaseAt(now, times)).toEqual(told);
});

test('a deadline before the end of the writing ends both', () => {
  expect(phaseAt(50_000, { ...times, deadline: new Date(40_000) }).phase).toBe('over');
});

test('of a script that came back only the time for photos counts', () => {
  const back = { ...times, isReturned: true };
  // At 10 seconds the writing would still go on, but the count runs to the deadline: 90,000 −
  // 10,000 = 80,000.
  expect(phaseAt(10_000, back)).toEqual({ phase: 'upload', left: 80_000 });
});

test.each([
  [3_599_999, '৫৯:৫৯'],
  [3_600_000, '১:০০:০০'],
  [3_909_000, '১:০৫:০৯'],
  [-5000, '০০:০০'],
])('%i ms read %s', (left, text) => {
  expect(clockText(left)).toBe(text);
});

test('each time is told once, the deadline a little later, and what is over not at all', () => {
  const told: string[] = [];
  const turns = {
    writingEnded: () => void told.push('end'),
    deadlinePassed: () => void told.push('deadline'),
  };
  const watch = new ClockWatch(times, 0);
  watch.look(59_000, turns);
  watch.look(61_000, turns);
  // Exactly two seconds after the deadline is still too early; one millisecond more is needed.
  watch.look(92_000, turns);
  expect(told).toEqual(['end']);
  watch.look(92_001, turns);
  watch.look(99_000, turns);
  expect(told).toEqual(['end', 'deadline']);
  // Begun after the end of the writing, so that isn't told.
  new ClockWatch(times, 61_000).look(62_000, turns);
  expect(told).toHaveLength(2);
  // A phone that slept over both.
  new ClockWatch(times, 0).look(99_000, turns);
  expect(told.slice(2)).toEqual(['end', 'deadline']);
});
