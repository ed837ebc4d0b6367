/*
 * Checks the line of figures and the state label of an exam, with the expected text serving as
 * each test's name.
 */
import { expect, test } from 'vitest';
import { examFigures, examState } from './exam_facts';

test.each([
  [
    '#7 • ২৫ প্রশ্ন • ৩০ মিনিট • কাট 40.5 • ৩ জন দিয়েছে',
    { questions_count: 25, duration_mins: 30, cut_mark: 40.5, attempts_count: 3 },
  ],
  ['#7 • ০ প্রশ্ন • পাশ ১০% • ০ জন দিয়েছে', {}],
  [
    '#7 • লিখিত ৫ প্রশ্ন • ৬০ মিনিট • ২ খাতা জমা',
    { mode: 'WRITTEN', written_questions_count: 5, duration_mins: 60, written_submitted_count: 2 },
  ],
])('%s', (figures, exam) => {
  expect(examFigures({ id: 7, ...exam })).toBe(figures);
});

// The first two rows fix the order of the checks: a draft stays a draft even with an archive date,
// while a scheduled exam with one counts as archived.
test.each([
  ['খসড়া', { status: 'DRAFT', archived_at: '2026-01-01' }],
  ['আর্কাইভ', { status: 'SCHEDULED', archived_at: '2026-01-01' }],
  ['আর্কাইভ', { status: 'CLOSED' }],
  ['আসন্ন', { status: 'SCHEDULED' }],
  ['চলছে', {}],
])('%s', (label, exam) => {
  expect(examState(exam).label).toBe(label);
});
