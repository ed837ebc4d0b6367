/*
 * Checks that typed numbers are read in either kind of digits, that an empty field gives the
 * caller's own value, and that everything else gives null instead of a wrong number.
 */
import { expect, test } from 'vitest';
import { DECIMAL, readDecimal, readSigned, readWhole, SIGNED, WHOLE } from './typed_number';

test.each([
  // typed, whole, decimal
  ['249', 249, 249],
  [' ২৪৯ ', 249, 249],
  ['০', 0, 0],
  ['', 'empty', 'empty'],
  [' \n', 'empty', 'empty'],
  ['499.50', null, 499.5],
  ['২.২৫', null, 2.25],
  ['1,499', null, null],
  ['1e3', null, null],
  ['-5', null, null],
  ['5.', null, null],
  ['১ ৪৯৯', null, null],
  ['৳২৪৯', null, null],
  ['0x10', null, null],
  ['9'.repeat(16), null, null],
])('%j is %j as a whole number and %j as a decimal one', (typed, whole, decimal) => {
  expect(readWhole(typed, 'empty')).toBe(whole);
  expect(readDecimal(typed, 'empty')).toBe(decimal);
});

test('a sign counts where an order is asked for', () => {
  // An empty field passes because sign and digits are optional together; a lone '-' fails because
  // a sign needs a digit after it.
  const read = ['-৫', ' 12 ', '', '-', '--1', '1.5'].map((typed) => readSigned(typed, 'empty'));
  expect(read).toEqual([-5, 12, 'empty', null, null, null]);
});

// A field whose pattern a browser can't read lets everything through.
test.each([WHOLE, SIGNED, DECIMAL])('new and old browsers can read %s', (pattern) => {
  // The constructor throws on a pattern that the flag doesn't allow, so getting an object at all
  // is the check.
  for (const flag of ['u', 'v']) expect(new RegExp(pattern, flag)).toBeInstanceOf(RegExp);
});
