/*
 * Checks taka amounts in Bengali digits, grouped or with two decimals.
 */
import { expect, test } from 'vitest';
import { exactBnMoney, groupedBnMoney } from './money';

test('whole taka are grouped, without a sign', () => {
  const told = [1234567, 999, 1000, -1500, 0].map(groupedBnMoney);
  expect(told.join(' ')).toBe('৳১,২৩৪,৫৬৭ ৳৯৯৯ ৳১,০০০ ৳১,৫০০ ৳০');
});

// Bengali digits are not converted on input, so '৫' counts as no amount.
test.each([
  [12.5, '৳১২.৫০'],
  ['3', '৳৩.০০'],
  [-1, '৳-১.০০'],
  [null, '৳০.০০'],
  ['', '৳০.০০'],
  ['৫', '৳০.০০'],
  ['কিছু', '৳০.০০'],
])('%j is %s', (value, text) => {
  expect(exactBnMoney(value)).toBe(text);
});
