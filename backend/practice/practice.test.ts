/*
 * Checks practice and the book of mistakes by asking a backend that is started anew for each test.
 * The tests also reach into its world directly, to look up right answers and to end an exam by
 * moving its end to the present. What one step hands in is the ground for the next, so the steps
 * within a test can't be reordered.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { addExam, type Exam } from '../exams/exams';
import { asker } from '../testing';

interface Reply {
  groups: { exam_event_id: number | null; questions: { id: number; is_blank: boolean }[] }[];
}

let backend: Backend;
let ask: ReturnType<typeof asker<Reply>>;
beforeEach(async () => {
  backend = await startBackend();
  // The book is built from attempts, so it must hold nothing but what the test itself hands in.
  backend.world.attempts = [];
  ask = asker<Reply>(backend, 1);
});
afterEach(() => backend.stop());

const answer = (question_id: number, isRight: boolean) => {
  const { options } = backend.world.questions.find(({ id }) => id === question_id)!;
  // With isRight false this is the first wrong option. The question needs at least one option of
  // the kind asked for.
  return { question_id, chosen_option_id: options.find((o) => o.isCorrect === isRight)!.id };
};

/** Hands in a paper with these answers, and nothing for the other questions. */
async function sit(exam: Exam, answers: object[]) {
  // Fetching the questions puts them in the student's hands, as the last test shows; handing in
  // releases them.
  await ask(`GET /exam-events/${exam.id}/questions`);
  await ask(`POST /exam-events/${exam.id}/submit`, { answers });
}

const practise = (...answers: object[]) => ask('POST /attempt', { answers, time_spent_sec: 9 });

/** Which questions stand there, by exam; "?" marks one that was left blank. */
async function book() {
  const { groups } = await ask('GET /mistakes');
  return groups.map(({ exam_event_id, questions }) => [
    exam_event_id,
    questions.map(({ id, is_blank }) => (is_blank ? `${id}?` : `${id}`)),
  ]);
}

it('keeps a mistake until it is answered right, and tells nothing of an exam that runs', async () => {
  const exam = addExam(backend.world);
  const [a, b, c, ...rest] = exam.questionIds as [number, number, number, ...number[]];
  // "c" is not sent at all, which makes it the blank one.
  await sit(exam, [answer(a, false), answer(b, false), ...rest.map((id) => answer(id, true))]);
  // The paper is in, but the exam still runs, so the book stays empty. The same paper shows up
  // once the end is set to now.
  expect(await book()).toEqual([]);
  exam.endsAt = backend.world.now();
  expect(await book()).toEqual([[exam.id, [`${a}`, `${b}`, `${c}?`]]]);

  const skipped = { question_id: c, chosen_option_id: null };
  // The skipped question counts in the total: 1 of 3 is 33.3, rounded to 33.
  expect(await practise(answer(a, true), answer(b, false), skipped)).toMatchObject({
    score: 1,
    total: 3,
    accuracy: 33,
    review: [{ question_id: a, correct_option_id: answer(a, true).chosen_option_id }, {}, {}],
  });
  // "a" was answered right and is gone. "b" was wrong again but stays under its exam, and skipping
  // "c" changed nothing.
  expect(await book()).toEqual([[exam.id, [`${b}`, `${c}?`]]]);

  const other = backend.world.questions.find(({ id }) => !exam.questionIds.includes(id))!.id;
  // "c" gets a wrong answer in place of its blank and loses the "?". The other question was in no
  // paper of this exam, so it stands under null.
  await practise(answer(other, false), answer(c, false));
  expect(await book()).toEqual([
    [exam.id, [`${b}`, `${c}`]],
    [null, [`${other}`]],
  ]);
});

it('asks again what was wrong or blank, of one exam or of all', async () => {
  const exams = [addExam(backend.world), addExam(backend.world)] as const;
  for (const exam of exams) {
    // One wrong answer in each exam, all the rest blank.
    await sit(exam, [answer(exam.questionIds[0]!, false)]);
    exam.endsAt = backend.world.now();
  }
  // Only entries with an id are kept. The draw comes in random order among equals, so longer
  // results are sorted before they are compared.
  const quiz = async (asked: object) =>
    Object.values(await ask('POST /mistakes/quiz', { limit: 20, ...asked })).flatMap(
      (question) => (question as unknown as { id?: number }).id ?? [],
    );
  const [first, second] = exams;
  expect(await quiz({ only: 'wrong', exam_event_id: second.id })).toEqual([second.questionIds[0]]);
  expect((await quiz({ only: 'wrong' })).sort()).toEqual(
    [first.questionIds[0], second.questionIds[0]].sort(),
  );
  expect((await quiz({ only: 'blank', exam_event_id: second.id })).sort()).toEqual(
    second.questionIds.slice(1).sort(),
  );
});

it('is one set, however often it is sent', async () => {
  const { practiceSets, questions } = backend.world;
  const [first, second] = questions;
  const set = [answer(first!.id, true), answer(second!.id, false)];
  // The second sending gets the same reply but adds no set. Turned round, the same answers do
  // count as a new one.
  expect(await practise(...set)).toEqual(await practise(...set));
  expect(practiceSets).toHaveLength(1);
  await practise(...set.toReversed());
  expect(practiceSets).toHaveLength(2);
});

it('tells nobody what is right in the exam that they sit, by whatever way they ask', async () => {
  const exam = addExam(backend.world);
  const [id] = exam.questionIds as [number];
  const { stem } = backend.world.questions.find((question) => question.id === id)!;
  await ask(`POST /bookmarks/${id}/toggle`);
  const bookmarks = async () => JSON.stringify(await ask('GET /bookmarks'));
  // Shows first that the bookmark is listed, so that its absence after the questions are fetched
  // means something.
  expect(await bookmarks()).toContain(`"id":${id}`);
  await ask(`GET /exam-events/${exam.id}/questions`);
  expect(await bookmarks()).not.toContain(`"id":${id}`);
  expect(await practise(answer(id, true))).toMatchObject({ status: 403 });
  const asked = { message: 'কেন?', question_id: id };
  expect(await ask('POST /tutor/ask', asked)).toMatchObject({ status: 403 });
  expect(JSON.stringify(await ask('POST /tutor/ask', { message: stem }))).not.toContain(stem);
  // The limit is high because a short draw could miss the question by mere chance.
  const drawn = await ask(`POST /practice/next`, { track_id: exam.trackId, limit: 200 });
  expect(Object.values(drawn)).not.toContainEqual(expect.objectContaining({ id }));
  // Handing in ends the ban, even with no answers.
  await ask(`POST /exam-events/${exam.id}/submit`, { answers: [] });
  expect(await practise(answer(id, true))).toMatchObject({ score: 1 });
});
