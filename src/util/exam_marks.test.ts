/*
 * Covers the label for an exam's marks and the adding up of marks.
 */
import { expect, test } from 'vitest';
import { bn } from './digits';
import { examMarksLabel, sumOfMarks } from './exam_marks';

test.each([
  [{ total_marks: 100.0, questions_count: 25 }, '১০০'],
  [{ total_marks: 50.5 }, '৫০.৫'],
  [{ total_marks: '12.50' }, '১২.৫'],
  [{ total_marks: 0, written_only: true, questions_count: 5 }, '—'],
  [{ total_marks: 40, written_only: true }, '৪০'],
  [{ total_marks: 'অজানা', questions_count: 25 }, '২৫'],
  [{ questions_count: '২০+' }, '২০+'],
  [{}, '০'],
])('%j has the marks %s', (exam, label) => {
  expect(examMarksLabel(exam, bn)).toBe(label);
});

test('marks add up as they do on paper', () => {
  // In floating point 1.1 + 2.2 gives 3.3000000000000004 or so; rounding to eight decimals brings
  // back 3.3, and null adds nothing.
  expect(sumOfMarks([1.1, 2.2, null])).toBe(3.3);
  expect(sumOfMarks([])).toBe(0);
});
