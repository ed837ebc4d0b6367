/*
 * Checks which keys make a listed exam count as the one that was sent: each row overrides a draft
 * named "a", which is compared with a request for track 3.
 */
import { expect, test } from 'vitest';
import { isMadeOf } from './exam_creation';

test.each([
  ['the same exam', { exam_track_id: 3 }, true],
  ['in a list that tells no tracks', {}, true],
  ['on another track', { exam_track_id: 4 }, false],
  ['published, where a draft was sent', { exam_track_id: 3, status: 'OPEN' }, false],
  ['of another name', { title: 'b' }, false],
])('an exam whose answer was lost is found again: %s', (_, row, isFound) => {
  const exam = { id: 1, title: 'a', status: 'DRAFT', ...row };
  expect(isMadeOf(exam, { title: 'a', track_id: 3, draft: true })).toBe(isFound);
});
