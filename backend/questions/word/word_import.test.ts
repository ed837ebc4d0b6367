/*
 * Runs the Word import against a started backend: the sample file is previewed, committed twice
 * and previewed again, then bad requests are refused. The tests read the backend's world directly,
 * so they see what the requests changed.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { asList, asMap } from '../../../src/util/parse';
import { type Backend, startBackend } from '../../backend';
import { addExam } from '../../exams/exams';
import { ask, asker } from '../../testing';

let backend: Backend;
beforeAll(async () => {
  backend = await startBackend();
});
afterAll(() => backend.stop());

const PATTERN = { question: 'Question', answer: 'Correct Answer|সঠিক উত্তর', explanation: 'ব্যাখ্যা' };

test('the sample file goes in, once', async () => {
  const admin = asker<Record<string, unknown>>(backend, 4);
  const file = await fetch(`${backend.url}/api/docx-sample`);
  const data = Buffer.from(await file.arrayBuffer()).toString('base64');
  const preview = () => admin('POST /admin/questions/docx/preview', { data, pattern: PATTERN });
  const { world } = backend;
  const exam = addExam(world);
  // Taken before the commit, since the same exam object grows with it.
  const paper = exam.questionIds.length;

  const first = await preview();
  const questions = asList(first.questions).map(asMap);
  // The array must match in length too, so the sample holds exactly three questions.
  expect(questions).toMatchObject([
    { no: 1, correct: 0, warnings: [], existing: null },
    { no: 2, correct: 1, warnings: [], explanation: '' },
    { no: 3, correct: 0, warnings: [], options: ['2/4', '2/3', '3/4', '4/5'] },
  ]);
  expect(first.topic_hints).toMatchObject([{ count: 2 }, { count: 1 }]);

  const { topic } = await admin('POST /admin/topics', { name: 'নতুন', subject: 'হিসাববিজ্ঞান' });
  const [one, ...others] = questions;
  // Sends four entries: the first under the new topic, two without a topic_id, and the first again
  // without a correct answer. That last one is the one skipped, and the error names it as number
  // 4.
  const commit = (more: object) =>
    admin('POST /admin/questions/docx/commit', {
      questions: [{ ...one, topic_id: asMap(topic).id }, ...others, { ...one, correct: -1 }],
      exam_event_id: exam.id,
      ...more,
    });
  const done = await commit({ subject: 'গণিত', topic: 'আরেকটি' });
  expect(done).toMatchObject({ created: 3, updated: 0, skipped: 1, attached: 3 });
  expect(done.errors).toEqual([expect.stringMatching(/^৪ নম্বর প্রশ্ন .*সঠিক উত্তর/)]);
  expect(exam.questionIds).toHaveLength(paper + 3);
  expect(exam.parts.reduce((sum, { count }) => sum + count, 0)).toBe(paper + 3);
  // The same questions again create nothing and don't enter the exam twice.
  expect(await commit({})).toMatchObject({ created: 0, updated: 1, skipped: 3, attached: 0 });

  const again = await preview();
  expect(asList(again.questions)[0]).toMatchObject({ existing: { topic: 'নতুন' } });
  const subjects = Object.values(await admin('GET /admin/topics')).map(asMap);
  const mathematics = subjects.find(({ name }) => name === 'গণিত');
  // The two entries without a topic_id went under the subject and topic sent beside them.
  expect(asList(mathematics?.topics).at(-1)).toMatchObject({ name: 'আরেকটি', question_count: 2 });
});

test('what is no Word file is refused, and so is everybody but an administrator', async () => {
  const call = 'POST /admin/questions/docx/preview';
  // Valid base64, but its three bytes are no Word file.
  expect(await asker(backend, 4)(call, { data: 'AAAA' })).toMatchObject({ status: 422 });
  expect(await asker(backend, 1)(call, {})).toMatchObject({ status: 403 });
  expect(await ask(backend, call, {})).toMatchObject({ status: 401 });
});
