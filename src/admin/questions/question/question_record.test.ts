/*
 * Follows questions from the backend's record through `draftOf` into the request of `updateBody`,
 * one with unordered options and one with no fields.
 */
import { expect, test } from 'vitest';
import { draftOf, optionLetter, updateBody } from './question_record';

/**
 * The spaces around the text show where trimming happens: the draft keeps them, the request
 * doesn't.
 */
const option = (id: number, order: number | undefined, isCorrect = false) => ({
  id,
  order,
  text: ` ${id} `,
  is_correct: isCorrect,
});

test('options stand by their order, then by their id, and the right one is counted so', () => {
  // The option without id and order counts as 0 in both and comes first. Ids 4 and 9 share order
  // 1, so 4 precedes 9, and 3 is last. The right one, 9, thus has place 2.
  const options = [option(3, 2), option(9, 1, true), option(4, 1), { text: 5 }];
  // "hard" in small letters is no known difficulty and becomes MEDIUM.
  const draft = draftOf({ stem: ' s ', options, explanation: ' ', difficulty: 'hard' });
  expect(draft.options).toEqual(['5', ' 4 ', ' 9 ', ' 3 ']);
  expect(updateBody(draft)).toEqual({
    stem: 's',
    options: ['5', '4', '9', '3'],
    correct: 2,
    explanation: null,
    difficulty: 'MEDIUM',
  });
});

test('what a record lacks is not made up, but for two empty options', () => {
  const draft = draftOf({});
  expect(draft).toMatchObject({ options: ['', ''], correct: 0, difficulty: null });
  const topic = { subjectId: 1, subject: 's', topicId: 2, topic: 't' };
  expect(updateBody({ ...draft, topic })).not.toHaveProperty('difficulty');
  expect(updateBody({ ...draft, topic, difficulty: 'EASY' })).toMatchObject({
    difficulty: 'EASY',
    topic_id: 2,
  });
  expect([0, 5, 6].map(optionLetter)).toEqual(['ক', 'চ', '7']);
});
