/*
 * Checks the wording of the question count, including exams whose stored mode disagrees with the
 * questions that they really have.
 */
import { expect, test } from 'vitest';
import { countText } from './exam_content';

test.each([
  ['MCQ', 12, 0, '১২টি প্রশ্ন'],
  ['MIXED', 12, 3, '১২টি MCQ ও ৩টি লিখিত প্রশ্ন'],
  // Switched off, and there all the same.
  ['MCQ', 0, 3, '০টি MCQ ও ৩টি লিখিত প্রশ্ন'],
  ['WRITTEN', 0, 3, '৩টি লিখিত প্রশ্ন'],
  ['WRITTEN', 1, 3, '১টি MCQ ও ৩টি লিখিত প্রশ্ন'],
])('%s with %i and %i: %s', (mode, mcq, written, text) => {
  expect(countText({ mode, mcq, written })).toBe(text);
});
