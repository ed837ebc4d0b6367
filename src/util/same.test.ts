/*
 * Runs tables of pairs through two measures of equality. The strict one tells a missing name from
 * an undefined one and compares bytes and dates by content; the lenient one compares trimmed text,
 * or numbers as soon as one side is a number.
 */
import { expect, test } from 'vitest';
import { isSameThing, isSameValue } from './same';

test.each([
  [{ a: [1, { b: 'x' }] }, { a: [1, { b: 'x' }] }, true],
  [{ a: 1 }, { a: '1' }, false],
  [{ a: 1 }, { a: 1, b: undefined }, false],
  [{ a: undefined }, { b: undefined }, false],
  [new Uint8Array([1, 2]), new Uint8Array([1, 2]), true],
  [new Uint8Array([1, 2]), new Uint8Array([1, 3]), false],
  [new Date(7), new Date(7), true],
  [new Date(7), new Date(8), false],
  [new Blob(['a']), new Blob(['b']), false],
  [undefined, undefined, true],
])('%o is the same thing as %o: %j', (one, other, same) => {
  expect(isSameThing(one, other)).toBe(same);
});

// null equals '' but not 0, because empty text is turned down before Number could make it 0.
test.each([
  [' a ', 'a', true],
  ['894.00', 894, true],
  [null, '', true],
  [null, 0, false],
  ['0123', '123', false],
  [[1, '2'], ['1', '2'], true],
  [[1], [1, 2], false],
  [undefined, false, false],
  [true, true, true],
])('%j is the same as %j: %j', (one, other, same) => {
  expect(isSameValue(one, other)).toBe(same);
});
