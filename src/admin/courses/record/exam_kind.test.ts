/*
 * Checks how an exam's questions are counted and labelled, which tab its sheet opens with, and how
 * a course adds its exams up.
 */
import { expect, test } from 'vitest';
import { courseQuestionCount } from './course_record';
import { addSheetTab, examQuestionsLabel } from './exam_kind';

test.each([
  ['২৫ প্রশ্ন', 2, { questions_count: 25 }],
  ['৪০ MCQ + ০ লিখিত', 2, { mode: 'MIXED', questions_count: 40.7 }],
  ['০ MCQ + ২ লিখিত', 2, { mode: 'MCQ', written_questions_count: 2 }],
  ['৩ MCQ + ৫ লিখিত', 2, { mode: 'WRITTEN', questions_count: 3, written_questions_count: '5' }],
  ['লিখিত ৫ প্রশ্ন', 3, { mode: 'WRITTEN', written_questions_count: 5 }],
])('%s', (label, tab, exam) => {
  expect(examQuestionsLabel(exam)).toBe(label);
  // A WRITTEN exam with 3 questions to tick is not written only, so it gets tab 2; without them it
  // gets 3.
  expect(addSheetTab(exam)).toBe(tab);
});

test('a course asks what its exams ask', () => {
  const exams = [{ questions_count: 40, written_questions_count: 2 }, {}, null];
  // The first exam gives 40 + 2, and the empty and the null one add 0 each.
  expect(courseQuestionCount({ exams })).toBe(42);
  expect(courseQuestionCount({})).toBe(0);
});
