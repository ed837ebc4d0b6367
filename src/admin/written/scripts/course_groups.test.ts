/*
 * Checks how exams are grouped by course and how script counts are read from raw records.
 */
import { expect, test } from 'vitest';
import { byCourse, countScripts } from './course_groups';

test('exams of a course stand together, and those of none come last', () => {
  const course = { id: 7, title: 'বিসিএস' };
  const groups = byCourse([
    { id: 1, course: null },
    { id: 2, course },
    { id: 3, course: { id: 8 } },
    { id: 4, course },
  ]);
  // Exam 1 comes first in the input, yet its group is last because it has no course. Exam 3 has a
  // course without a title, so its group gets the general word.
  expect(groups.map(({ title, exams }) => [title, ...exams.map(({ id }) => id)])).toEqual([
    ['বিসিএস', 2, 4],
    ['কোর্স', 3],
    ['কোর্স ছাড়া পরীক্ষা', 1],
  ]);
});

// A number is cut to a whole one, so 3.7 counts as 3, while the text '3.5' counts as 0. In the
// second row 3 − 4 would be negative, and done stops at 0.
test.each([
  { submitted: 5, pending: '3', reads: { submitted: 5, pending: 3, done: 2 } },
  { submitted: 3.7, pending: 4, reads: { submitted: 3, pending: 4, done: 0 } },
  { submitted: '3.5', pending: null, reads: { submitted: 0, pending: 0, done: 0 } },
])('of $submitted scripts $pending wait', ({ submitted, pending, reads }) => {
  const exam = { written_submitted_count: submitted, written_pending_count: pending };
  expect(countScripts([exam])).toEqual({ ...reads, published: 0 });
});
