/*
 * Plays whole exams against a simulated backend to check how a sitting keeps up with what happens
 * elsewhere: time that is given, papers handed in on another device, drafts, lost replies and
 * restarts. Each test makes a world, which holds the attempt and wires it into the rig, then
 * changes the attempt or the replies, lets driven seconds pass and reads requests, messages or the
 * timer. Replies are worked out when they are asked for, so a change reaches the client only with
 * a later request. The world has to come before look, which needs the stubbed document.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../api/api';
import type { JsonMap } from '../util/parse';
import { answerAll, begin, endSittings, pass, questions, type Rig, rig } from './sitting_rig';

/**
 * The rig finds a dialog by its exact title and throws where none is open, so these have to match
 * letter for letter.
 */
const RULES = 'পরীক্ষার নিয়ম';
const RUNS = 'আপনার পরীক্ষা এখনো চলছে';
const MINUTE = 60_000;

/** The steady clock goes on listening to it. */
const screen = new EventTarget();

beforeEach(() => {
  // The backend's clock in world() begins at the same instant; if one date changes alone, phone
  // and backend disagree from the start.
  vi.useFakeTimers({ now: Date.parse('2025-03-01T04:00:00Z') });
  Api.userId = 5;
});
afterEach(() => {
  // The sittings end first, while the driven timers and stubbed globals that they began with are
  // still in place.
  endSittings();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** An attempt as the backend has it: it keeps drafts, and what is handed in. */
function world({ minutes = 10, ...own }: JsonMap & { minutes?: number } = {}) {
  // performance.now() moves with the driven timers but not with setSystemTime, so a test can set
  // the phone's clock and leave the backend's alone.
  const start = performance.now();
  /** The backend's own clock: nobody sets it. */
  const now = () => Date.parse('2025-03-01T04:00:00Z') + performance.now() - start + slept;
  // now() reads this, so it has to stand above the first call, which is in attempt.
  let slept = 0;
  const attempt = {
    endsAt: now() + minutes * MINUTE,
    isIn: false,
    draft: {} as Record<number, number>,
    /** What happens to replies of submissions that have worked. */
    isCut: false,
  };
  // An end 299.2 seconds away is sent as 300, one that is past as 0. Fields from own come last and
  // replace these.
  const questionsReply = () => ({
    json: {
      questions: questions(4),
      session_id: 1,
      seconds_left: Math.max(0, Math.ceil((attempt.endsAt - now()) / 1000)),
      server_now: new Date(now()).toISOString(),
      ends_at: new Date(attempt.endsAt).toISOString(),
      draft_answers: attempt.draft,
      ...own,
    },
  });
  const at = rig({
    7: () => ({ json: { attempted: attempt.isIn } }),
    questions: questionsReply,
    // The attempt is in before the reply is lost: with isCut the client sees a failed connection
    // although its paper has arrived.
    submit: () => {
      attempt.isIn = true;
      return attempt.isCut ? 'offline' : { json: {} };
    },
  });
  // This has to follow rig(), which stubs a window of its own; otherwise the events from look
  // would reach no sitting.
  vi.stubGlobal('window', screen);
  return {
    at,
    attempt,
    questionsReply,
    // Backend and phone date move on while timers and performance.now() stand still: after
    // sleep(100) the attempt has 100 seconds less and no timeout has fired.
    sleep: (seconds: number) => {
      slept += seconds * 1000;
      vi.setSystemTime(Date.now() + seconds * 1000);
    },
  };
}

const look = (state: string) => {
  (document as { visibilityState: string }).visibilityState = state;
  screen.dispatchEvent(new Event('visibilitychange'));
};

const asked = (at: Rig, path: string) => at.bodies(path).length;
/**
 * One list of option ids for each request, tries that failed included. A null option is dropped,
 * so an unanswered question leaves no entry.
 */
const handedIn = (at: Rig) =>
  at
    .bodies('submit')
    .map(({ answers }) =>
      (answers as JsonMap[]).flatMap(({ chosen_option_id: option }) => option ?? []),
    );

test('time that is given reaches the open exam, also a second time and in its last seconds', async () => {
  const { at, attempt } = world();
  const sitting = await begin(at);
  // The end is at second 600. At 584 it moves to 900, which leaves 299 at 601; then it moves to
  // 1020, which leaves 119 at 901, and the paper goes in at 1020.
  await pass(470);
  expect(asked(at, 'questions'), 'asks nothing before its last two minutes').toBe(1);
  await pass(114);
  attempt.endsAt += 5 * MINUTE;
  await pass(17);
  expect(at.said).toEqual(['পরীক্ষার সময় ৫ মিনিট বাড়ানো হয়েছে।']);
  expect(sitting.timer.remaining.now).toBe(299);
  attempt.endsAt += 2 * MINUTE;
  await pass(300);
  expect([asked(at, 'submit'), sitting.timer.remaining.now]).toEqual([0, 119]);
  await pass(119);
  expect(asked(at, 'submit')).toBe(1);
});

test('on a good line an exam asks twice how it stands, and nothing else', async () => {
  const { at } = world();
  const sitting = await begin(at);
  await pass(599);
  answerAll(sitting, 1);
  await pass(2);
  // Hides the helper of the same name in this test. The answer given at second 599 goes out with
  // the paper, without an autosave.
  const look = ['7', 'questions'];
  expect(at.sent.map(([path]) => path)).toEqual(['rules', 'questions', ...look, ...look, 'submit']);
});

test('where every answer takes its time, the minutes that were given still arrive', async () => {
  const { at, attempt } = world();
  // The rig works out a reply before it waits, so each is 18 seconds old on arrival. The check
  // below is at second 658, past the old end of 600 and before the new one of 900.
  at.line.delay = 18;
  const sitting = at.sit();
  void sitting.start();
  await pass(18);
  await at.answer(RULES, 'yes');
  await pass(480);
  attempt.endsAt += 5 * MINUTE;
  await pass(160);
  expect([asked(at, 'submit'), sitting.timer.closed.now]).toEqual([0, false]);
  expect(at.said.at(-1)).toBe('পরীক্ষার সময় ৫ মিনিট বাড়ানো হয়েছে।');
});

test('who hands in after the end goes on where there is more time by then', async () => {
  const { at, attempt, questionsReply } = world();
  const sitting = await begin(at);
  Object.assign(at.backend, { 7: 'offline', questions: 'offline', submit: 'offline' });
  await pass(800);
  attempt.endsAt += 10 * MINUTE;
  Object.assign(at.backend, { 7: { json: {} }, questions: questionsReply, submit: { json: {} } });
  // Failed tries are in this count too, so only a further request would change it. At second 800
  // the new end of 1200 leaves 400.
  const before = asked(at, 'submit');
  void sitting.submit({ confirmed: true });
  await pass(0);
  expect([asked(at, 'submit'), sitting.timer.closed.now]).toEqual([before, false]);
  expect(sitting.timer.remaining.now).toBe(400);
});

test('a device that has not heard of the other one’s answers sends no draft over them', async () => {
  const { at, attempt } = world();
  const sitting = await begin(at);
  look('hidden');
  attempt.draft = { 2: 20, 3: 30 };
  at.backend[7] = 'offline';
  look('visible');
  // The first of its turns has nothing to send.
  await pass(35);
  answerAll(sitting, 1);
  await pass(30);
  expect(at.bodies('autosave')).toEqual([]);
  at.backend[7] = { json: {} };
  await pass(90);
  // The first draft to go out joins the one answer from here with the two from the other device.
  expect(at.bodies('autosave').at(0)?.answers).toHaveLength(3);
});

test('the last answers to a paper that was cancelled meanwhile are kept as its draft', async () => {
  const { at, attempt } = world();
  const sitting = await begin(at);
  await pass(1);
  attempt.isIn = true;
  answerAll(sitting, 1);
  void sitting.submit({ confirmed: true });
  await pass(0);
  expect(at.bodies('autosave')).toMatchObject([{ answers: [{ question_id: 1 }] }]);
  expect(at.stage.gone).toBe('result');
});

test('a line that fails in the last seconds costs nobody the time that they were given', async () => {
  const { at, attempt, questionsReply } = world();
  const sitting = await begin(at);
  attempt.endsAt += 5 * MINUTE;
  at.backend.questions = 'offline';
  await pass(602);
  // At second 602 the cards are closed, but the paper is held back while the end cannot be
  // confirmed. With the line back, 900 - 604 = 296 seconds remain and the exam opens again.
  expect([asked(at, 'submit'), sitting.timer.closed.now]).toEqual([0, true]);
  at.backend.questions = questionsReply;
  await pass(2);
  expect([asked(at, 'submit'), sitting.timer.closed.now]).toEqual([0, false]);
  expect(sitting.timer.remaining.now).toBe(296);
});

// The number is how long past the end the paper is held: silence delays it to second 610, a 404
// not at all.
test.each([
  ['without an answer', { 7: 'silence' as const }, 10],
  ['for a backend that refuses to say', { 7: { status: 404 } }, 0],
])('the paper waits some seconds at most: %s', async (_, replies, wait) => {
  const { at } = world();
  Object.assign(at.backend, replies);
  await begin(at);
  await pass(599 + wait);
  expect(asked(at, 'submit')).toBe(0);
  await pass(1);
  expect(asked(at, 'submit')).toBe(1);
  const said = wait > 0 ? ['খাতা জমা হচ্ছে', 'আপনার খাতা জমা হয়েছে'] : [];
  expect(at.said).toEqual(said.map((text) => expect.stringContaining(text)));
});

test('what was handed in on another device ends the exam here, and no other attempt begins', async () => {
  const { at, attempt } = world();
  const sitting = await begin(at);
  answerAll(sitting, 1);
  attempt.isIn = true;
  look('hidden');
  await pass(31);
  look('visible');
  await pass(0);
  // A single request for questions shows that no second attempt was begun; the answer from here is
  // still sent once.
  expect([asked(at, 'questions'), handedIn(at), at.stage.gone]).toEqual([1, [[10]], 'result']);
});

test('answers that were given on two devices all count, whichever hands in', async () => {
  const { at, attempt } = world();
  const sitting = await begin(at);
  answerAll(sitting, 1);
  look('hidden');
  await pass(0);
  expect(at.bodies('autosave'), 'the other device finds them').toHaveLength(1);
  attempt.draft = { 1: 10, 2: 21, 3: 30 };
  await pass(60);
  look('visible');
  await pass(0);
  expect(sitting.timer.closed.now).toBe(false);
  expect(at.record().chosen).toEqual({ 1: 10, 2: 21, 3: 30 });
  // The page is not hidden again after this, so question 4 has to arrive with the questions that
  // are asked for before the end.
  attempt.draft = { 1: 10, 2: 21, 3: 30, 4: 40 };
  await pass(600);
  expect(handedIn(at)).toEqual([[10, 21, 30, 40]]);
});

test('a paper that arrived unheard opens the result, at once or for who comes back', async () => {
  const { at, attempt } = world();
  attempt.isCut = true;
  const sitting = await begin(at);
  answerAll(sitting, 1);
  void sitting.submit({ confirmed: true });
  await pass(0);
  expect([handedIn(at), at.said, at.stage.gone]).toEqual([[[10], [10]], [], 'result']);

  const other = world();
  const first = await begin(other.at);
  answerAll(first, 2);
  other.at.backend.submit = 'silence';
  void first.submit({ confirmed: true });
  await pass(1);
  first.end();
  const before = asked(other.at, 'questions');
  // The submit function that marks the attempt as in was replaced above, so the test marks it by
  // hand.
  other.attempt.isIn = true;
  other.at.backend.submit = { json: {} };
  void other.at.sit().start();
  await pass(0);
  // The silent try counts as the first request; the new sitting sends the stored answers again and
  // then drops the record.
  expect([asked(other.at, 'questions'), handedIn(other.at)]).toEqual([before, [[20], [20]]]);
  expect([other.at.stage.gone, other.at.record()]).toEqual(['result', null]);
});

test('on a slow line who comes back to a paper that is in begins nothing new', async () => {
  const { at, attempt } = world();
  const first = await begin(at);
  answerAll(first, 1);
  first.end();
  attempt.isIn = true;
  at.line.delay = 14;
  const before = asked(at, 'questions');
  void at.sit().start();
  // The rules are open after 8 seconds although a reply takes 14, so the student agrees before the
  // backend has said that the paper is in.
  await pass(8);
  await at.answer(RULES, 'yes');
  await pass(30);
  expect([asked(at, 'questions'), at.stage.gone]).toEqual([before, 'result']);
});

test('who was handing in begins nothing new before anybody can say what became of it', async () => {
  const { at } = world();
  const first = await begin(at);
  at.backend.submit = 'silence';
  void first.submit({ confirmed: true });
  await pass(1);
  first.end();
  at.backend[7] = 'offline';
  const before = asked(at, 'questions');
  const again = at.sit();
  void again.start();
  await pass(0);
  // While the outcome is unknown the start fails without asking for questions. Only the resume
  // further down asks for them.
  expect(again.phase.now).toMatchObject({ is: 'failed', reason: expect.stringContaining('সংযোগ') });
  expect(asked(at, 'questions')).toBe(before);
  void again.goBack();
  at.backend[7] = { json: { attempted: false } };
  await at.answer(RUNS, 'resume');
  expect([again.phase.now.is, asked(at, 'questions')]).toEqual(['open', before + 1]);
});

test('who declines the rules of an exam that runs reads that it does, and finds back', async () => {
  const { at, sleep } = world();
  const first = await begin(at);
  answerAll(first, 1, 3);
  await pass(100);
  first.end();
  // With 100 seconds open and 100 asleep, 400 of 600 are left, which the dialog rounds up to 7
  // minutes.
  sleep(100);
  const again = at.sit();
  void again.start();
  await pass(0);
  await at.answer(RULES, 'no');
  expect(at.textOf(RUNS)).toMatch(/^আর 7 মিনিট বাকি। এই ডিভাইসে আপনার 2 টি উত্তর রাখা আছে।/);
  await at.answer(RUNS, 'resume');
  expect(again.timer.remaining.now).toBe(400);
  expect(at.said, 'the clock did not wait').toEqual(['আগের বসার 2টি উত্তর ফিরিয়ে আনা হয়েছে।']);
});

test('the section that ran goes on after a restart, with what it had left', async () => {
  const sections = [10, 5, 5].map((duration_mins, index) => ({
    ...{ name: `${index}`, duration_mins, count: index === 2 ? 2 : 1 },
  }));
  const { at, attempt } = world({ minutes: 20, sections });
  const first = await begin(at);
  // The first section takes 600 seconds, and 100 of the second one's 300 are used, so 200 must be
  // left.
  await pass(600 + 100);
  first.end();
  const again = await begin(at);
  const { section, remaining } = again.timer;
  expect([section.now, remaining.now]).toEqual([1, 200]);
  await pass(200);
  expect([section.now, remaining.now]).toEqual([2, 300]);

  // On a device that hasn't seen it, the answers tell how far it is.
  again.end();
  // Empty storage stands for another device. Question 2 has index 1, which lies in the second
  // section, so the sitting opens there with that section's full 300 seconds.
  at.storage.held.clear();
  attempt.draft = { 2: 20 };
  const elsewhere = await begin(at);
  expect([elsewhere.timer.section.now, elsewhere.timer.remaining.now]).toEqual([1, 300]);
});

test('minutes that are given in an earlier section are the last one’s', async () => {
  const sections = [5, 5].map((duration_mins) => ({ name: 'ক', duration_mins, count: 2 }));
  const { at, attempt } = world({ sections });
  const first = await begin(at);
  attempt.endsAt += 2 * MINUTE;
  look('hidden');
  look('visible');
  await pass(99);
  first.end();
  attempt.endsAt += MINUTE;
  const { section, remaining } = (await begin(at)).timer;
  // The first section keeps its own 300 seconds, less the 99 used. It ends at second 300, and the
  // end, by now at 780, leaves the last one 480.
  expect([section.now, remaining.now]).toEqual([0, 201]);
  await pass(201);
  expect([section.now, remaining.now]).toEqual([1, (5 + 3) * 60]);
});

// After the name come the seconds that the phone's clock is set by, those asleep, those each
// answer takes, and what is left on return: 600 - 60 = 540, or 300 after 240 asleep.
test.each([
  ['put ahead: nothing is handed in', 1200, 0, 0, 540],
  ['the same, and each answer takes long', 1200, 0, 14, 540],
  ['set back while the phone sleeps: nobody gets minutes', -1200, 240, 0, 300],
])('the phone’s clock is %s', async (_, set, sleeps, delay, left) => {
  const { at, sleep } = world();
  const sitting = await begin(at);
  await pass(20);
  look('hidden');
  await pass(20);
  sleep(sleeps);
  vi.setSystemTime(Date.now() + set * 1000);
  await pass(20);
  at.line.delay = delay;
  look('visible');
  await pass(2 * delay + 1);
  expect([asked(at, 'submit'), sitting.timer.closed.now]).toEqual([0, false]);
  // An answer that took long tells the time of before: in doubt the student has more.
  expect(sitting.timer.remaining.now).toBe(left - delay - 1);
});
