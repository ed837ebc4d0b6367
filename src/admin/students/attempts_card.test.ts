/*
 * Pins the scores at which the colour changes, and the colour for null.
 */
import { expect, test } from 'vitest';
import { scoreColor } from './attempts_card';

test('a score is good, middling or weak', () => {
  const colors = [70, 69.9, 40, 39.99, null].map(scoreColor);
  expect(colors).toEqual(['teal', 'gold', 'gold', 'error', 'muted']);
});
