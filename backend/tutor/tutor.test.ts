/*
 * Talks to the tutor over HTTP and checks how it picks a question, keeps to its topic, asks back
 * and refuses. Each test starts its own backend, so threads and locks set in one don't reach the
 * next.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

interface Reply {
  answer: string;
  thread_id: number;
}

let backend: Backend;
let ask: (body: object, personId?: number) => Promise<Reply & { status: number }>;
beforeEach(async () => {
  backend = await startBackend();
  ask = (body, personId = 1) => asker<Reply>(backend, personId)('POST /tutor/ask', body);
});
afterEach(() => backend.stop());

it('explains a question, and goes on with others of its topic', async () => {
  const { questions } = backend.world;
  const question = questions.find(({ stem }) => stem.includes('ট্রেন'))!;
  const first = await ask({ message: 'কেন?', question_id: question.id });
  expect(first.answer).toContain('সঠিক উত্তর: 8');
  expect(first.answer).toContain('54 × 5/18 = 15 মিটার');
  // One word can't reach the two matches that `mostLike` wants once a lesson has a question, so
  // the next untaught one of the topic comes.
  const next = await ask({ message: 'আরেকটা?', thread_id: first.thread_id });
  expect(next.thread_id).toBe(first.thread_id);
  expect(next.answer).toContain('‘পাটিগণিত’');
  expect(next.answer).not.toContain('ট্রেন');
  // Two requests in one thread, each adding the student's words and the answer, make four entries.
  expect(backend.world.tutorThreads).toMatchObject([{ personId: 1, said: { length: 4 } }]);
});

it('finds by itself what a student writes about, or asks back', async () => {
  expect((await ask({ message: 'চৌরাস্তা কোন সমাস?' })).answer).toContain('সঠিক উত্তর: দ্বিগু');
  // No question matches and a new thread has no topic to go on with, so `teach` asks back.
  expect((await ask({ message: 'হ্যালো' })).answer).toContain('আরেকটু খুলে লিখুন');
});

it('keeps a thread to its student, and is silent while it is locked', async () => {
  const { thread_id } = await ask({ message: 'সমাস' });
  // Another student's thread is answered like one that doesn't exist.
  expect(await ask({ message: 'সমাস', thread_id }, 2)).toMatchObject({ status: 404 });
  expect(await ask({ message: ' ' })).toMatchObject({ status: 422 });
  backend.world.featureLocks.ai_tutor = true;
  expect(await ask({ message: 'সমাস' })).toMatchObject({ status: 403 });
});
