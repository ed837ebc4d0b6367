/*
 * Checks typed marks against a limit of 20, both ends allowed, and button texts.
 */
import { expect, test } from 'vitest';
import { readTypedMark, stepText } from './marks';

test.each([
  ['৭.৫', 7.5],
  [' 7.25 ', 7.25],
  ['0', 0],
  ['20', 20],
  ['20.01', null],
  ['-1', null],
  ['7,5', null],
  ['7½', null],
  ['1e1', null],
  ['', null],
])('the typed mark %s is %s of 20', (typed, mark) => expect(readTypedMark(typed, 20)).toBe(mark));

test('a button has one decimal at most', () => {
  // Halves round up: 0.25 becomes 2.5 tenths, then 3.
  expect([2, 1.5, 0.25, 0.35, 1.05].map(stepText)).toEqual(['2', '1.5', '0.3', '0.4', '1.1']);
});
