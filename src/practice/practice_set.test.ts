/*
 * Checks `handIn` through one failed and one successful try: which picks and seconds are sent, and
 * that a pick made during sending is ignored.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PracticeSet } from './practice_set';

beforeEach(() => {
  // `PracticeSet` takes its starting time when it is built, so the clock has to be faked before
  // that.
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

it('hands in every question, with the time and the picks up to the first try', async () => {
  const set = new PracticeSet([{ id: 7 }, { id: 8 }]);
  set.pick(7, 71);
  set.pick(7, 72);
  expect(set.count.now).toBe(1);
  vi.advanceTimersByTime(59_900);
  const first = set.handIn(async () => {
    set.pick(8, 81);
    throw new Error('lost');
  });
  await expect(first).rejects.toThrow('lost');
  expect(set.count.now, 'nothing is taken on the way').toBe(1);

  // The first try fixed 59,900 ms as 59 whole seconds; this further minute must not be added.
  vi.advanceTimersByTime(60_000);
  const sent = await set.handIn(async (answers, seconds) => ({ answers, seconds }));
  expect(sent).toEqual({
    seconds: 59,
    answers: [
      { question_id: 7, chosen_option_id: 72, time_spent_ms: 0 },
      { question_id: 8, chosen_option_id: null, time_spent_ms: 0 },
    ],
  });
});
