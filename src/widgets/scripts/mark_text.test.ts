/*
 * Checks that `markText` shortens numbers, keeps text and turns null into nothing.
 */
import { expect, test } from 'vitest';
import { markText } from './mark_text';

test.each([
  [8, '8'],
  [7.5, '7.5'],
  [7.25, '7.25'],
  [7.001, '7.0'],
  ['৭½', '৭½'],
  [null, ''],
])('the mark %s reads %s', (mark, text) => expect(markText(mark)).toBe(text));
