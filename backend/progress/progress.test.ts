/*
 * Checks what a student is told of their work, from handing in papers to the replies for progress,
 * summary and past attempts. Each test gets a fresh backend without attempts. The helper sits
 * papers through the real start and hand-in, moving the world's clock back for older ones.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { isMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { handIn, startAttempt } from '../exams/attempts';
import { addExam } from '../exams/exams';
import { DAY } from '../labels';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
  backend.world.attempts.length = 0;
});
afterEach(() => backend.stop());

/** A paper from `days` ago with `right` right answers, then `wrong` wrong ones. */
function sit(right: number, wrong: number, days = 0, own = {}) {
  const { world } = backend;
  const { now } = world;
  // Start and hand-in both read this clock, so it has to move before either.
  world.now = () => now() - days * DAY;
  const exam = addExam(world, own);
  const taker = { personId: 1, guestId: null };
  // Five minutes earlier, so that the paper has 300 seconds spent on it.
  startAttempt(world, exam, taker).startedAt -= 300_000;
  const answers = exam.questionIds.slice(0, right + wrong).map((id, at) => {
    const { options } = world.questions.find((question) => question.id === id)!;
    // The comparison with `right` binds first: with 6 right, places 0 to 5 pick the correct option
    // and later ones a wrong one.
    const chosen = options.find(({ isCorrect }) => isCorrect === at < right)!;
    return { question_id: id, chosen_option_id: chosen.id };
  });
  handIn(world, exam, taker, { answers });
  // Without this the days of a later paper would add to those of this one.
  world.now = now;
  return exam;
}

const list = async (path: string) =>
  Object.values<unknown>(await asker(backend, 1)(`GET ${path}`)).filter(isMap);

test('a newcomer has no progress yet', async () => {
  expect(await list('/progress')).toEqual([]);
  expect(await asker(backend, 1)('GET /stats/summary')).toMatchObject({
    total_attempts: 0,
    trend: [],
  });
});

test('progress is what was handed in: marks, weeks, subjects, practice', async () => {
  const { world } = backend;
  const ask = asker<{ report: { growth: object[] } }>(backend, 1);
  sit(6, 4, 30);
  const latest = sit(9, 0);
  // Its result is still a day away, so it adds to counts and time but not to marks.
  sit(10, 0, 0, { resultAt: world.now() + DAY });
  const [question] = world.questions;
  const wrong = question!.options.find(({ isCorrect }) => !isCorrect)!;
  Object.assign(world, {
    practiceSets: [
      {
        personId: 1,
        submittedAt: world.now() - DAY,
        spentMs: 60_000,
        answers: [{ questionId: question!.id, chosenId: wrong.id }],
      },
    ],
  });

  const summary = await ask('GET /stats/summary');
  // Time is 3 × 300 + 60 seconds. The hidden paper's 100 percent stays out: 90 and 50 average 70,
  // and the points are 9 + 6.
  expect(summary).toMatchObject({
    total_attempts: 4,
    total_time_sec: 960,
    report: {
      stats: {
        exams: 3,
        practices: 1,
        archives: 0,
        avg_percent: 70,
        best_percent: 90,
        trend: { recent: 90, prior: 50, delta: 40 },
      },
      user: { id: 1, points: 15 },
      attempts: [
        { type: 'EXAM', exam_event_id: latest.id, score: 9, total_marks: 10, rank: 1 },
        { type: 'PRACTICE', score: 0, total_marks: 1 },
        { type: 'EXAM', score: 5, wrong: 4 },
      ],
    },
  });
  expect(summary.report.growth).toHaveLength(12);
  // The newest week counts the hidden exam but takes its percent from the other alone.
  expect(summary.report.growth.at(-1)).toMatchObject({ exams: 2, percent: 90 });

  const topics = (await list('/progress')).flatMap(
    ({ topics }) => topics as { correct: number; wrong: number }[],
  );
  expect(topics.reduce((sum, { correct }) => sum + correct, 0)).toBe(15);
  // Four from the older exam and one from the practice set.
  expect(topics.reduce((sum, { wrong }) => sum + wrong, 0)).toBe(5);

  const past = await list('/attempts');
  expect(past.map(({ type }) => type)).toEqual(['EXAM', 'EXAM', 'PRACTICE', 'EXAM']);
});
