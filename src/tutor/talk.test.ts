/*
 * Runs Talk against scripted answers and compares both what went out and what stands in the talk.
 * Each answer in the script belongs to one request, in order, so a line that is refused would
 * shift all that follow.
 */
import { expect, test } from 'vitest';
import { scripted } from '../api/scripted';
import { tutorCalls } from '../api/tutor_calls';
import { Talk } from './talk';

/** Says the lines one after the other, each after the answer to the one before. */
async function talkOf(answers: Parameters<typeof scripted>, lines: string[], questionId = 7) {
  const { api, sent } = scripted(...answers);
  const talk = new Talk(tutorCalls(api).tutorAsk, questionId);
  for (const line of lines) {
    talk.say(line);
    // Without this wait the next `say` would return false, as `waiting` is still true, and its
    // line would never be sent.
    await expect.poll(() => talk.waiting.now).toBe(false);
  }
  return { sent, said: talk.messages.now.map(({ text, mine }) => (mine ? `> ${text}` : text)) };
}

test('the question is named until a thread is known, and again when that is forgotten', async () => {
  const { sent, said } = await talkOf(
    [
      { failed: 'connectionError' },
      { json: { answer: 'ক', thread_id: 3 } },
      { json: { message: 'একটু পরে।' }, status: 503 },
      { json: { answer: 4 } },
      { json: { thread_id: '৫' } },
      { json: {} },
    ],
    [' a\n', 'b', 'c', 'd', 'e', 'f'],
  );
  const ask = 'POST /tutor/ask';
  // A failure keeps the thread: "c" gets a 503, so "d" still names 3. The answer to "d" has no
  // thread_id, which sets it to null, so "e" names question 7 again. Its answer brings '৫', read
  // as 5 for "f".
  expect(sent).toEqual([
    `${ask} {"message":"a","question_id":7}`,
    `${ask} {"message":"b","question_id":7}`,
    `${ask} {"message":"c","thread_id":3}`,
    `${ask} {"message":"d","thread_id":3}`,
    `${ask} {"message":"e","question_id":7}`,
    `${ask} {"message":"f","thread_id":5}`,
  ]);
  const sorry = '⚠️ টিউটর এখন উত্তর দিতে পারছে না।\n';
  expect(said).toEqual([
    '> a',
    `${sorry}(সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন)`,
    '> b',
    'ক',
    '> c',
    `${sorry}(একটু পরে।)`,
    '> d',
    '4',
    '> e',
    '...',
    '> f',
    '...',
  ]);
});

test('nothing is said without words, or before the answer', async () => {
  const { api, sent } = scripted({ json: {} });
  const talk = new Talk(tutorCalls(api).tutorAsk, null);
  // Evaluated from left to right with no await between: "a" sets `waiting` at once, so "b" is
  // refused.
  expect([talk.say(' \n'), talk.say('a'), talk.say('b')]).toEqual([false, true, false]);
  await expect.poll(() => talk.waiting.now).toBe(false);
  expect(sent).toEqual(['POST /tutor/ask {"message":"a"}']);
});
