/*
 * Checks typed marks against a maximum of 20: Bengali digits and a decimal comma are read, 20.01
 * and -1 are refused.
 */
import { expect, test } from 'vitest';
import { readTypedMark } from './typed_mark';

test.each([
  ['৭.৫', 7.5],
  [' 7.25 ', 7.25],
  ['0', 0],
  ['20', 20],
  ['20.01', null],
  ['-1', null],
  ['7,5', 7.5],
  ['৭½', 7.5],
  ['সাত', null],
  ['', null],
])('the typed mark %s is %s of 20', (typed, mark) => expect(readTypedMark(typed, 20)).toBe(mark));
