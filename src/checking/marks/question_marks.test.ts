/*
 * Follows one script from the marks it came with to the items that are sent and the line with the
 * sum.
 */
import { expect, test } from 'vitest';
import { asRecords } from '../../util/parse';
import { firstUnmarked, itemsToSend, marksSoFar, sumLine } from './question_marks';

/**
 * Answer 1 has no `mine` and so counts as one's own, while 3 and 4 are another teacher's.
 */
const answers = asRecords([
  { id: 1, awarded: 0, comment: ' ভালো ', question: { marks_max: 10 } },
  { id: 2, awarded: null, mine: true, question: { marks_max: 2.5 } },
  { id: 3, awarded: 7.1, mine: false, question: { marks_max: 10 } },
  { id: 4, awarded: null, mine: false, question: {} },
]);

test('marks are given to one’s own questions, and all of them count', () => {
  const before = marksSoFar(answers);
  // Answer 1 already has a mark, since 0 is one, so the search stops at 2.
  expect(firstUnmarked(answers, before)?.id).toBe(2);
  const given = new Map(before).set(2, { mark: 0.2, comment: '' });
  expect(firstUnmarked(answers, given)).toBeUndefined();
  expect(itemsToSend(answers, given)).toEqual([
    { answer_id: 1, marks: 0, comment: 'ভালো' },
    { answer_id: 2, marks: 0.2, comment: '' },
  ]);
  // As floating-point numbers these marks add up to a little more.
  expect(sumLine(answers, new Map(given).set(1, { mark: 0.1, comment: '' }))).toBe(
    'মোট: 7.4 / 22.5',
  );
});
