/*
 * One table pairs filters with questions, some of them changed, and with the answer that
 * `stillFits` is expected to give.
 */
import { expect, test } from 'vitest';
import type { JsonMap } from '../../../util/parse';
import { filedUnder, stillFits } from './question_page';

/**
 * It has no difficulty, which the first row about MEDIUM relies on, and its tag is a number while
 * the filters hold text.
 */
const question: JsonMap = {
  id: 7,
  subject_id: 3,
  topic_id: 12,
  tags: [{ kind: 'YEAR', value: 2022 }],
};
/**
 * The new filing is spread last, so that it wins over subject 3 and topic 12, which two rows below
 * ask for in vain.
 */
const moved = {
  ...question,
  ...filedUnder({ subjectId: 4, subject: 'বিজ্ঞান', topicId: 20, topic: 'আলো' }),
};

test.each([
  ['nothing asked for', {}, question, true],
  ['its subject', { subjectId: 3 }, question, true],
  ['its old subject', { subjectId: 3 }, moved, false],
  ['its old topic', { topicId: 12 }, moved, false],
  ['the difficulty that is meant where none is told', { difficulty: 'MEDIUM' }, question, true],
  ['another difficulty', { difficulty: 'MEDIUM' }, { ...question, difficulty: 'HARD' }, false],
  ['a tag, though it came as a number', { tag: '2022' }, question, true],
  ['a tag that it lost', { tag: '2022' }, { ...question, tags: undefined }, false],
  ['words, which only the backend can look for', { search: 'x' }, question, false],
  ['blanks', { search: ' ' }, question, true],
])('a changed question and %s', (_, filter, changed, fits) => {
  expect(stillFits(changed, filter)).toBe(fits);
});
