/*
 * Checks when something loaded is asked for again, by the occasion, the rule of the place, its age
 * and whether a change has ended since. Times are passed in, so no clock has to be faked.
 */
import { expect, test } from 'vitest';
import { type Again, isDue, type Occasion, onItsWay } from './again';

const then = { at: 0, ended: 3 };

test.each<[Occasion, Again, Partial<typeof then>, boolean]>([
  ['uncovered', 'return', { at: 5000 }, true],
  // Back in a moment: one request for one return, unless something was changed meanwhile.
  ['uncovered', 'return', { at: 300 }, false],
  ['uncovered', 'return', { at: 300, ended: 4 }, true],
  ['uncovered', 'visit', { at: 5000 }, false],
  ['uncovered', 'visit', { at: 300, ended: 4 }, true],
  ['chosen', 'visit', { at: 5000 }, true],
  ['tab', 'return', { at: 5000 }, false],
  ['tab', 'return', { at: 90_000 }, true],
  // In sight it is loaded anew for a change alone.
  ['changed', 'visit', { at: 300, ended: 4 }, true],
  ['changed', 'return', { at: 90_000 }, false],
  ['chosen', 'never', { at: 90_000, ended: 4 }, false],
])('%s, loaded again on %s, %o later: %s', (occasion, again, later, due) => {
  // A row names only what differs from `then`: without `ended` it stays 3, and nothing was
  // changed.
  expect(isDue(occasion, again, then, { ...then, ...later })).toBe(due);
});

test('who comes back while it is on its way waits for that, unless it hangs or is old already', () => {
  // `onItsWay` moves the asking from 0 to 5000, so at 3000 its age is -2000, and at 10000 it is
  // 5000, more than the 1000 that count as fresh.
  const isAsked = (later: Partial<typeof then>) =>
    isDue('uncovered', 'return', onItsWay(then), { ...then, ...later });
  expect([{ at: 3000 }, { at: 3000, ended: 4 }, { at: 10_000 }].map(isAsked)).toEqual([
    false,
    true,
    true,
  ]);
});
