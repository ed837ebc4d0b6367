/*
 * Plays the end of a ten-minute exam against a backend whose answers the test gives by hand. Each
 * request for the exam is put in a list and stays open until the test settles it by its number,
 * while fake timers move the clock. So a test can choose what comes first: an answer, a failure,
 * or the five seconds after which the paper closes without one. The results are read from the
 * exam's values, the messages told and the number of requests.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { scripted } from '../../api/scripted';
import { writtenCalls } from '../../api/written_calls';
import type { JsonMap } from '../../util/parse';
import { stubPage } from '../photos/photo_rig';
import { WrittenExam } from '../written_exam';
import { WritingEnd } from './writing_end';

beforeEach(stubPage);

const START = Date.parse('2027-01-01T10:00:00Z');

/** What the backend says of an exam that goes on for so many minutes from the start on. */
function until(minutes: number): JsonMap {
  // The end is counted from START, not from now: until(25) in place of until(10) is the fifteen
  // more minutes of the messages below.
  const ends = START + minutes * 60_000;
  const now = Date.now();
  // Taken when the reply is built, so until(10) leaves the paper open at the start and hides it
  // once ten fake minutes have passed.
  const paper_hidden = now >= ends;
  const [server_now, ends_at, upload_deadline] = [now, ends, ends + 600_000].map((at) =>
    new Date(at).toISOString(),
  );
  return { event: { server_now, ends_at, upload_deadline, paper_hidden } };
}

describe('when the writing time is over', () => {
  const OVER = /^লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে/;
  const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

  /** The end of an exam of ten minutes. A test answers each request by hand. */
  async function reach() {
    vi.useFakeTimers({ now: START });
    // In the order of asking: 0 is the first load, 1 the request made when the writing ends.
    const waiting: ((reply: JsonMap | Error) => void)[] = [];
    const writtenExam = () =>
      new Promise<JsonMap>((resolve, reject) => {
        waiting.push((reply) => (reply instanceof Error ? reject(reply) : resolve(reply)));
      });
    const told: string[] = [];
    const stage = {
      shown: true,
      tell: (text: string) => void told.push(text),
      openPaper: async () => {},
    };
    const exam = new WrittenExam(7, stage, { ...writtenCalls(scripted().api), writtenExam });
    const end = new WritingEnd(exam, stage, stage.tell);
    const answer = async (which: number, reply: JsonMap | Error) => {
      waiting[which]?.(reply);
      // Moves no time, but lets the promises that hang on the reply run before the test looks.
      await seconds(0);
    };
    void exam.load();
    await answer(0, until(10));
    await seconds(600);
    // Not awaited, as it ends only when an answer has come, and the tests give that later.
    void end.reached();
    return { exam, end, told, answer, asked: () => waiting.length };
  }
  afterEach(() => void vi.useRealTimers());

  test('the backend decides, and closes the paper', async () => {
    const at = await reach();
    expect([at.exam.paperHidden.now, at.end.asking.now, at.told]).toEqual([false, true, []]);
    await at.answer(1, until(10));
    expect([at.exam.paperHidden.now, at.end.asking.now]).toEqual([true, false]);
    expect(at.told).toEqual([expect.stringMatching(OVER)]);
    // An answer was heard, so nothing is asked again, however long one waits.
    await seconds(100);
    expect(at.asked()).toBe(2);
  });

  test('whoever was given more goes on, and never reads that it is over', async () => {
    const at = await reach();
    await at.answer(1, until(25));
    expect([at.exam.paperHidden.now, at.end.asking.now]).toEqual([false, false]);
    expect(at.told).toEqual(['পরীক্ষার সময় ১৫ মিনিট বাড়ানো হয়েছে।']);
  });

  test('without an answer the paper closes, until one comes', async () => {
    const at = await reach();
    await at.answer(1, new Error('cut'));
    // Request 1 has failed and another is on its way; four seconds are still within the patience
    // of five.
    await seconds(4);
    expect(at.exam.paperHidden.now).toBe(false);
    // The second request hangs.
    await seconds(1);
    expect([at.exam.paperHidden.now, at.end.asking.now, at.asked()]).toEqual([true, false, 3]);
    expect(at.told).toEqual([expect.stringMatching(OVER)]);
    // Time enough for the hanging request 2 to be given up and request 3 to be made.
    await seconds(10);
    await at.answer(3, until(25));
    expect([at.exam.paperHidden.now, at.exam.error.now]).toEqual([false, null]);
    // The first message is the one about the closed paper; only what follows it is compared.
    expect(at.told.slice(1)).toEqual(['পরীক্ষার সময় ১৫ মিনিট বাড়ানো হয়েছে।']);
    await seconds(100);
    expect(at.asked()).toBe(4);
  });

  test('more time counts whichever request brings it, while the clock’s own hangs', async () => {
    const at = await reach();
    // This load is request 2; request 1, made by the end of the writing, stays unanswered.
    void at.exam.load();
    await at.answer(2, until(25));
    // The patience runs out here, but by the newer record the writing isn't over, so the paper
    // stays open.
    await seconds(5);
    expect([at.exam.paperHidden.now, at.end.asking.now]).toEqual([false, false]);
    await at.answer(3, until(25));
    // Both answers carry the same new end, and it is told once.
    expect(at.told).toEqual(['পরীক্ষার সময় ১৫ মিনিট বাড়ানো হয়েছে।']);
  });

  test('a script that was handed in meanwhile needs no photos', async () => {
    const at = await reach();
    // The time is over here as well, but with nothing left to upload the call for photos would be
    // wrong.
    await at.answer(1, { ...until(10), submission: { can_upload: false } });
    expect(at.told).toEqual([]);
  });
});
