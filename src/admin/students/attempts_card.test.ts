import { expect, test } from 'vitest';
import { scoreColour } from './attempts_card';

test('a score is good, middling or weak', () => {
  const colours = [70, 69.9, 40, 39.99, null].map(scoreColour);
  expect(colours).toEqual(['teal', 'gold', 'gold', 'error', 'muted']);
});
