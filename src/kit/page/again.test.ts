import { expect, test } from 'vitest';
import { type Again, isDue, type Occasion } from './again';

const then = { at: 0, taken: 3, unsure: 1 };

test.each<[Occasion, Again, Partial<typeof then>, boolean]>([
  ['uncovered', 'return', { at: 5000 }, true],
  // Back in a moment: one request for one return, unless something was sent meanwhile.
  ['uncovered', 'return', { at: 300 }, false],
  ['uncovered', 'return', { at: 300, taken: 4 }, true],
  ['uncovered', 'visit', { at: 5000, taken: 4 }, false],
  ['chosen', 'visit', { at: 5000 }, true],
  ['tab', 'return', { at: 5000 }, false],
  ['tab', 'return', { at: 90_000 }, true],
  // Nobody knows whether what failed was done.
  ['unsure', 'visit', { at: 300, unsure: 2 }, true],
  ['unsure', 'return', { at: 90_000, taken: 4 }, false],
  ['uncovered', 'visit', { at: 300, unsure: 2 }, true],
  ['chosen', 'never', { at: 90_000, taken: 4, unsure: 2 }, false],
])('%s, loaded again on %s, %o later: %s', (occasion, again, later, due) => {
  expect(isDue(occasion, again, then, { ...then, ...later })).toBe(due);
});
