/*
 * Checks the letter shown for a person, and the '?' for a blank or missing name.
 */
import { expect, test } from 'vitest';
import { initial } from './initial';

test('a person is known by the first letter that a reader sees', () => {
  expect([' rahim', 'কৃষ্ণা', 'রিতা', '  ', null].map(initial)).toEqual(['R', 'কৃ', 'রি', '?', '?']);
});
