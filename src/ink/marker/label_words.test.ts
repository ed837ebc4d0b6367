/*
 * Runs the label reader over typed marks and notes, and checks that ½ is added only to text that
 * is neither empty nor already ends in it.
 */
import { expect, test } from 'vitest';
import { readLabel, withHalf } from './label_words';

test.each([
  ['২ ,৫', true, { words: '২ ,৫' }],
  [' ৭½ ', true, { words: '৭½' }],
  ['abc', true, { error: 'শুধু সংখ্যা লিখুন — যেমন ৫, ২.৫ বা ৭½' }],
  [' ', true, { error: 'নম্বর লিখুন' }],
  ['বানান\nভুল', false, { words: 'বানান ভুল' }],
  ['', false, { error: 'কিছু লিখুন' }],
])('%j, a mark: %s', (typed, isMark, read) => {
  expect(readLabel(typed, isMark)).toEqual(read);
});

test('half a mark is added once, to a whole one', () => {
  expect(['৭ ', '৭½', ''].map(withHalf)).toEqual(['৭½', '৭½', '']);
});
