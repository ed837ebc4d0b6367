/*
 * Checks that button texts round halves up, as 0.25 to 0.3.
 */
import { expect, test } from 'vitest';
import { stepText } from './mark_steps';

test('a button has one decimal at most', () => {
  expect([2, 1.5, 0.25, 0.35, 1.05].map(stepText)).toEqual(['2', '1.5', '0.3', '0.4', '1.1']);
});
