/*
 * Checks money's two decimals, its Bengali digits, and its fallback to zero for unreadable
 * amounts.
 */
import { expect, test } from 'vitest';
import { money } from './figures';

test.each([
  [12.5, '৳১২.৫০'],
  ['3', '৳৩.০০'],
  [-1, '৳-১.০০'],
  [null, '৳০.০০'],
  ['', '৳০.০০'],
  ['৫', '৳০.০০'],
  ['কিছু', '৳০.০০'],
])('%j is %s', (value, text) => {
  expect(money(value)).toBe(text);
});
