/*
 * Checks the count of unseen versions against the real `UPDATES`, so a version added on top raises
 * the count for each known one by 1.
 */
import { expect, test } from 'vitest';
import { adminUpdatesUnseen } from './seen_updates';
import { UPDATES } from './updates';

test.each([
  ['-', 1],
  ['1.5.10', 0],
  ['1.5.8', 2],
  ['1.4.7', 12],
  ['1.5.10 ', 1],
  ['2.0.0', 1],
])('who has seen "%s" last has %i new versions', (seen, count) => {
  expect(adminUpdatesUnseen(seen)).toBe(count);
});

test('the newest version stands first', () => {
  const numbers = UPDATES.map(({ version }) => version);
  // Numeric order puts 1.5.10 above 1.5.8, where plain string order would put it below.
  const byNumber = new Intl.Collator('en', { numeric: true });
  expect(numbers).toEqual([...numbers].sort(byNumber.compare).reverse());
  expect(new Set(numbers).size).toBe(numbers.length);
});
