/*
 * Drives whole sittings against a pretend backend and a pretend clock, and checks what is sent,
 * what the student is told and what the device still keeps. Each test builds a rig, begins a
 * sitting, lets seconds go by with `pass` and then compares request bodies, notices and the way
 * the page ended. The backend's replies can be swapped in the middle of a test, so a failure can
 * turn into a success. Unless a test brings its own questions, the numbers rest on 4 questions and
 * 600 seconds, and question n is answered with option 10n. `Api` and `openExam` are shared by the
 * tests, so what one sets there must be put back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../api/api';
import { openExam } from '../api/open_exam';
import { examGuardCall } from '../device/exam_guard';
import { answerAll, begin, pass, questions, rig } from './sitting_rig';

const RULES = 'পরীক্ষার নিয়ম';
const HAND_IN = 'জমা দেবেন?';
/**
 * `askToExit` opens one of two questions: this one while no submission has failed, and the next
 * one, with other answers to choose from, once one has.
 */
const EXIT = 'বের হলে খাতা জমা হয়ে যাবে';
const TROUBLE = 'পরীক্ষা থেকে বের হবেন?';
const FORCED = 'খাতা জমা নেওয়া হলো';
const SLOW = 'খাতা জমা হচ্ছে';

beforeEach(() => {
  vi.useFakeTimers();
  // Some tests sign in somebody else or nobody, so the name is set again before each one.
  Api.userId = 5;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const capture = async () => {
  window.dispatchEvent(examGuardCall('onScreenCapture'));
  // No time goes by, but the promises behind the report get their turn, so the verdict has arrived
  // when this returns.
  await pass(0);
};

test('the paper goes out whole, once it is confirmed', async () => {
  const at = rig({ questions: { json: { questions: questions(3), negative_mark: 0.25 } } });
  const sitting = await begin(at);
  answerAll(sitting, 2);
  await pass(61);
  void sitting.submit();
  expect(at.textOf(HAND_IN)).toBe('উত্তর দিয়েছেন 1/3। 2 টি খালি। ভুল উত্তরে 0.25 নেগেটিভ মার্ক।');
  // Closed without a "yes", the question sends nothing. The paper is still open afterwards, and
  // the second `submit` has to ask anew.
  await at.answer(HAND_IN);
  expect(at.bodies('submit')).toEqual([]);
  void sitting.submit();
  await at.answer(HAND_IN, 'yes');
  // Questions left empty go out too, with null as their option, so the list has the paper's full
  // length and order. The 61 seconds are those that passed before the question was opened.
  expect(at.bodies('submit')).toEqual([
    {
      answers: [
        { question_id: 1, chosen_option_id: null, time_spent_ms: 0 },
        { question_id: 2, chosen_option_id: 20, time_spent_ms: 0 },
        { question_id: 3, chosen_option_id: null, time_spent_ms: 0 },
      ],
      time_spent_sec: 61,
      auto: false,
    },
  ]);
  expect([at.stage.gone, at.record()]).toEqual(['result', null]);
});

test('a guest hands in under the token, and has no draft', async () => {
  const at = rig();
  const payload = { questions: questions(1), seconds_left: 60 };
  const guest = { token: 'g-1', mobile: '01', payload, arrived: performance.now() };
  await pass(20);
  const sitting = await begin(at, guest);
  // The guest's clock counts from `arrived`, not from the start of the sitting: 60 seconds less
  // the 20 that went by before it leave 40.
  expect(sitting.timer.remaining.now).toBe(40);
  answerAll(sitting, 1);
  await pass(40);
  // The 30th tick, at which a draft is otherwise due, falls within these 40 seconds. The list of
  // paths would show an autosave if a guest had one.
  expect(at.sent.map(([path]) => path)).toEqual(['guest-submit']);
  expect(Object.keys(at.bodies('guest-submit')[0]!)).toEqual([
    'guest_token',
    'answers',
    'time_spent_sec',
    'auto',
  ]);
  expect(at.stage.gone).toBe('result');
});

test('while the paper is on its way nothing changes; silence gives the time back', async () => {
  const at = rig({ submit: 'silence' });
  const sitting = await begin(at);
  answerAll(sitting, 1);
  await pass(100);
  void sitting.submit({ confirmed: true });
  // All four calls meet a paper that is under way. The answer and the mark are dropped, the second
  // submission sends nothing, and the wish to leave opens no question.
  answerAll(sitting, 2);
  sitting.toggleMark(2);
  void sitting.submit({ confirmed: true });
  void sitting.askToExit();
  expect(at.open()).toEqual([]);
  await pass(2);
  expect(at.said).toEqual([]);
  // The request is given 75 seconds, passed here as 2, 72 and 1. The notice that it is slow has to
  // come after the first 2 and before the last one, and the failure exactly at the end.
  await pass(72);
  expect(at.said).toEqual([expect.stringContaining(SLOW)]);
  await pass(1);
  expect(at.said.slice(1)).toEqual([
    'সার্ভার সাড়া দিচ্ছে না — আবার চেষ্টা করুন\nআপনার উত্তরগুলো সংরক্ষিত আছে — ইন্টারনেট ফিরলে আবার জমা দিন।',
  ]);
  expect(at.bodies('submit')).toHaveLength(1);
  // It must not arrive after the answers that are given now.
  expect(at.cancelled).toEqual(['submit']);
  expect(at.record()).toMatchObject({ chosen: { 1: 10 }, marked: [] });
  expect(at.reports[0]).toMatchObject({
    message: 'exam submit failed (auto=false reason=-): 75000 ms',
    type: 'ExamSubmitFailure',
    url: '/exam-events/7/submit',
    method: 'POST',
    level: 'ERROR',
  });

  answerAll(sitting, 2);
  await pass(10);
  // The wait is not charged: 100 of the 600 seconds were used before the submission, the 75 in
  // flight don't count, and 10 more leave 490.
  expect(sitting.timer.remaining.now).toBe(490);
  void sitting.askToExit();
  expect(at.textOf(TROUBLE)).toMatch(/^উত্তর দিয়েছেন 2\/4।\n\nজমা দেওয়া যাচ্ছে না।/);
  at.backend.submit = { json: {} };
  await at.answer(TROUBLE, 'submit');
  expect(at.stage.gone).toBe('result');
});

test('a question that stood open when the time ran out hands nothing in twice', async () => {
  const at = rig({ submit: 'silence' });
  const sitting = await begin(at);
  await pass(599);
  void sitting.submit();
  void sitting.askToExit();
  // The time runs out while both questions are open, and the paper goes out by itself. The two
  // answers then come too late to send another. The 60 seconds stay below the 75 that a request
  // gets, so the first is still in flight at the end.
  await pass(1);
  await at.answer(HAND_IN, 'yes');
  await at.answer(EXIT, 'exit_submit');
  await pass(60);
  expect(at.bodies('submit')).toMatchObject([{ auto: true }]);
  expect(at.stage.gone).toBe('');
});

test('a submission that fails after the end leaves no time, and can be tried again', async () => {
  const ends_at = new Date(Date.now() + 100_000).toISOString();
  // A function, so that `server_now` is read when the questions are asked for, not when the rig is
  // built.
  const paper = () => {
    const server_now = new Date().toISOString();
    return { json: { questions: questions(2), seconds_left: 100, server_now, ends_at } };
  };
  const at = rig({ questions: paper, submit: 'silence' });
  const sitting = await begin(at);
  await pass(50);
  void sitting.submit({ confirmed: true });
  await pass(75);
  expect(at.said).toHaveLength(2);
  // Here `ends_at` bounds what is given back. The submission leaves at second 50 and fails at 125,
  // past the end at 100, so nothing remains, whereas an exam without such an end would have gone
  // on with 50.
  expect(sitting.timer.remaining.now).toBe(0);
  at.backend.submit = { json: {} };
  void sitting.submit();
  await at.answer(HAND_IN, 'yes');
  expect(at.stage.gone).toBe('result');
});

test('what was answered in another window goes out too', async () => {
  const at = rig();
  const forgotten = await begin(at);
  answerAll(forgotten, 1);
  const sitting = await begin(at);
  answerAll(sitting, 2, 3);
  // Both sittings write to one record: the older gave 1 and 4, the newer 2 and 3. After the newer
  // has ended, the draft and the paper must still carry all four.
  answerAll(forgotten, 4);
  sitting.end();
  expect(at.record().chosen).toEqual({ 1: 10, 2: 20, 3: 30, 4: 40 });
  await pass(30);
  expect(at.bodies('autosave').at(-1)!.answers).toHaveLength(4);
  await pass(570);
  const chosen = [10, 20, 30, 40].map((chosen_option_id) => ({ chosen_option_id }));
  expect(at.bodies('submit')[0]!.answers).toMatchObject(chosen);
});

test('when the time is over the paper is tried six times, and then waits for the student', async () => {
  const at = rig({ submit: 'offline' });
  const sitting = await begin(at);
  await pass(599);
  const tries: number[] = [];
  for (let second = 0; second <= 90; second++) {
    const before = at.bodies('submit').length;
    await pass(1);
    if (at.bodies('submit').length > before) tries.push(second);
  }
  // Second 0 is the one in which the time runs out. The pauses grow by 4 seconds each: 4, 8, 12,
  // 16 and 20, which makes one first try and five more, the last after 60. The rest of the 90
  // seconds shows that no seventh follows.
  expect(tries).toEqual([0, 4, 12, 24, 40, 60]);
  expect(at.said).toHaveLength(6);
  expect(at.said[4]).toBe('ইন্টারনেট পাওয়া যাচ্ছে না — আবার চেষ্টা করছি (5/5)। খাতা নিরাপদে রাখা আছে।');
  answerAll(sitting, 1);
  expect(at.record().chosen).toEqual({});

  at.backend.submit = { json: {} };
  void sitting.submit();
  await at.answer(HAND_IN, 'yes');
  expect(at.bodies('submit').map(({ auto }) => auto)).toEqual([...Array(6).fill(true), false]);
  expect(at.stage.gone).toBe('result');
});

test('a paper that found no line at the end goes out once there is one', async () => {
  const at = rig({ submit: 'offline' });
  await begin(at);
  await pass(800);
  const tries = () => at.bodies('submit').length;
  expect(tries()).toBe(6);
  window.dispatchEvent(new Event('online'));
  await pass(60);
  // Each return of the line is worth a single try, not a new series: a minute later the count has
  // gone from 6 to 7 and no further.
  expect([tries(), at.stage.gone]).toEqual([7, '']);
  at.backend.submit = { json: {} };
  window.dispatchEvent(new Event('online'));
  await pass(0);
  expect([tries(), at.stage.gone]).toEqual([8, 'result']);
});

test('only a submission by hand earns new tries', async () => {
  const at = rig({ submit: 'offline' });
  const sitting = await begin(at);
  const tries = async (how: Parameters<typeof sitting.submit>[0]) => {
    const before = at.bodies('submit').length;
    void sitting.submit(how);
    // One second more than a full series of six takes, so each count is complete before the next
    // submission begins.
    await pass(61);
    return at.bodies('submit').length - before;
  };
  const forced = { auto: true, reason: 'TABS' } as const;
  expect([await tries(forced), await tries(forced)]).toEqual([6, 1]);
  // The submission by hand is itself tried once, but the forced one after it has its six again.
  expect([await tries({ confirmed: true }), await tries(forced)]).toEqual([1, 6]);
});

test('leaving hands the paper in; without a line it is tried three times and stays here', async () => {
  const at = rig({ submit: 'offline' });
  const sitting = await begin(at);
  answerAll(sitting, 1);
  void sitting.askToExit();
  expect(at.textOf(EXIT)).toMatch(/^উত্তর দিয়েছেন 1\/4। এখনো 3 টি খালি।\n\n⚠️/);
  await at.answer(EXIT, 'stay');
  void sitting.askToExit();
  await at.answer(EXIT, 'exit_submit');
  // Leaving uses the same pauses but stops sooner: tries at 0, 4 and 12 seconds, so two after 11
  // seconds and the third a second later. The page then closes, with one draft sent and the
  // answers kept on the device.
  await pass(11);
  expect([at.bodies('submit').length, at.stage.gone]).toEqual([2, '']);
  await pass(1);
  expect(at.bodies('submit')).toHaveLength(3);
  expect(at.bodies('submit')[2]).toMatchObject({ auto: true, auto_reason: 'EXIT' });
  expect(at.bodies('autosave')).toHaveLength(1);
  expect([at.stage.gone, at.record().chosen]).toEqual(['closed', { 1: 10 }]);
});

test('who leaves takes the last answers along, but waits for no dead line', async () => {
  const at = rig({ submit: 'offline', autosave: 'silence' });
  const sitting = await begin(at);
  await sitting.submit({ confirmed: true });
  void sitting.askToExit();
  await at.answer(TROUBLE, 'leave');
  void sitting.askToExit();
  // The page is already on its way out, so a second wish to leave opens nothing. The draft gets no
  // reply at all, and 5 seconds later the page has closed all the same.
  expect(at.open()).toEqual([]);
  await pass(5);
  expect(at.stage.gone).toBe('closed');
});

test('the last draft follows one that is on its way', async () => {
  const at = rig();
  const sitting = await begin(at);
  let arrive = () => {};
  // Only the first draft is held back, and it never reaches the rig's list of requests. What
  // `bodies` shows is therefore the one that follows it, and it must wait for `arrive` and hold
  // both answers.
  vi.spyOn(at.calls, 'autosaveExam').mockImplementationOnce(
    () => new Promise((resolve) => (arrive = () => resolve(true))),
  );
  answerAll(sitting, 1);
  await pass(30);
  answerAll(sitting, 2);
  const left = sitting.leave();
  await pass(1);
  expect(at.bodies('autosave')).toEqual([]);
  arrive();
  await left;
  expect(at.bodies('autosave')[0]).toMatchObject({ answers: [{}, { question_id: 2 }] });
});

test('a warning changes nothing', async () => {
  const at = rig({ violation: { json: { message: 'না', contact_note: '' } } });
  const sitting = await begin(at);
  await capture();
  expect(at.textOf('সতর্কতা')).toBe('না');
  await at.answer('সতর্কতা');
  await pass(5);
  // The clock runs on while the warning is read and after it: 600 less 5.
  expect([at.stage.gone, sitting.timer.remaining.now]).toEqual(['', 595]);
});

test.each([
  ['খাতা বাতিল', 1, { exam_cancelled: true, force_submit: false }],
  // Who is blocked is signed out by then.
  ['আপনার আইডি ব্লক করা হয়েছে', 0, { exam_cancelled: true, account_blocked: true }],
])('the end of an attempt: %s', async (title, drafts, verdict) => {
  const at = rig({ violation: { json: verdict } });
  const sitting = await begin(at);
  answerAll(sitting, 1);
  await capture();
  expect(at.bodies('autosave')).toHaveLength(drafts);
  answerAll(sitting, 2);
  void sitting.submit({ confirmed: true });
  // Goes well past the 600 seconds, so neither the student nor the end of the time sends a paper.
  // The page stays until the verdict has been read, and the answer given after it is not recorded.
  await pass(700);
  expect([at.bodies('submit').length, at.stage.gone]).toEqual([0, '']);
  await at.answer(title, 'read');
  expect([at.stage.gone, at.record().chosen]).toEqual(['closed', { 1: 10 }]);
});

test('a paper that the backend takes goes out, also when that came before the questions', async () => {
  const at = rig({ violation: { json: { force_submit: true } } });
  let arrive = () => {};
  // Taken out before the spy is set, so the held-back call can still fetch the real questions once
  // `arrive` lets it go on.
  const { examQuestions } = at.calls;
  vi.spyOn(at.calls, 'examQuestions').mockImplementationOnce(async (id) => {
    await new Promise<void>((resolve) => (arrive = resolve));
    return examQuestions(id);
  });
  const sitting = at.sit();
  void sitting.start();
  await pass(0);
  await at.answer(RULES, 'yes');
  await capture();
  await at.answer(FORCED, 'read');
  // The verdict is known and read, but there is no paper yet to send. It has to be remembered
  // until the questions come, with its reason.
  expect(at.bodies('submit')).toEqual([]);
  arrive();
  await pass(0);
  expect(at.bodies('submit')).toMatchObject([{ auto: true, auto_reason: 'TABS' }]);
  expect(at.stage.gone).toBe('result');
});

test.each([
  ['when the time is over', 600],
  ['with the next draft', 30],
])('nobody’s answers go out under another name: %s', async (_, seconds) => {
  const at = rig();
  const sitting = await begin(at);
  // Stops one second short of the moment at which something is due, so the name changes just
  // before the sending and after the last answer.
  await pass(seconds - 1);
  answerAll(sitting, 1);
  const before = at.sent.length;
  Api.userId = 6;
  await pass(1);
  expect(at.sent).toHaveLength(before);
  expect([at.stage.gone, at.record().chosen]).toEqual(['closed', { 1: 10 }]);
});

test.each([
  ['never came has to open the exam again', null, 'closed'],
  ['came late goes on', 5, ''],
])('after a new sign-in a student whose name %s', async (_, id, gone) => {
  Api.userId = null;
  const at = rig();
  at.api.token = 'a';
  const sitting = await begin(at);
  Api.userId = id;
  answerAll(sitting, 1);
  await pass(30);
  at.api.token = 'b';
  answerAll(sitting, 2);
  await pass(30);
  // The draft at 30 seconds goes out under the first token in both cases. With the new token, a
  // student still without a name gets no second draft and the page closes; one whose name has come
  // by then gets it at 60.
  expect([at.bodies('autosave').length, at.stage.gone]).toEqual([gone ? 1 : 2, gone]);
});

test('who leaves with an ended session hands in after signing in, however long that takes', async () => {
  const at = rig({ submit: { status: 401 } });
  at.api.token = null;
  const sitting = await begin(at);
  answerAll(sitting, 1);
  openExam.id = 7;
  let signIn = () => {};
  Api.onSessionExpired = () =>
    new Promise((signedIn) => {
      signIn = () => {
        // The reply changes before the new token is set, so the repeated request finds a backend
        // that accepts it.
        at.backend.submit = { json: {} };
        void at.api.setToken('t2').then(signedIn);
      };
    });
  void sitting.askToExit();
  await at.answer(EXIT, 'exit_submit');
  await pass(300);
  expect([at.bodies('submit').length, at.stage.gone]).toEqual([1, '']);
  signIn();
  await pass(0);
  expect([at.bodies('submit').length, at.stage.gone]).toEqual([2, 'result']);
  // Nothing else puts these two back, and the tests that follow would run with them.
  openExam.id = null;
  Api.onSessionExpired = null;
});

test('who closes the sign-in page when the time is over is asked for it, and no line is blamed', async () => {
  const at = rig({ submit: { status: 401 } });
  const sitting = await begin(at);
  // Resolves at once without a new token, as when the sign-in page is closed. The 100 seconds
  // after the end would hold a full series of tries, yet only one request is made.
  Api.onSessionExpired = async () => {};
  await pass(700);
  expect(at.said).toEqual(['খাতা জমা দিতে আবার লগইন করুন।\nআপনার উত্তরগুলো সংরক্ষিত আছে।']);
  void sitting.askToExit();
  expect(at.textOf(TROUBLE)).toContain('আবার লগইন করে জমা দিতে পারবেন');
  expect(at.bodies('submit')).toHaveLength(1);
  Api.onSessionExpired = null;
});

test.each([
  ['and lets the paper go in', {}, 'result'],
  ['and may cancel it', { exam_cancelled: true }, ''],
])(
  'a capture that nobody heard of is told before the paper goes out, %s',
  async (_, json, gone) => {
    const at = rig({ violation: 'offline' });
    const first = await begin(at);
    await capture();
    expect(at.textOf('সতর্কতা')).toContain('ঘটনাটি নথিভুক্ত হচ্ছে');
    first.end();

    // A restart forgets it no more than the answers.
    const sitting = await begin(at);
    at.backend.violation = { json };
    const before = at.sent.length;
    void sitting.submit({ confirmed: true });
    await pass(0);
    const told = at.sent.slice(before).map(([path]) => path);
    // Other requests may go out as well; only the order of these two matters. Where the verdict
    // cancels the exam, the paper must not follow.
    expect(told.filter((path) => ['violation', 'submit'].includes(path))).toEqual(
      gone ? ['violation', 'submit'] : ['violation'],
    );
    const [event, again] = at.bodies('violation');
    // The report is repeated exactly as it was first sent, though another sitting sends it.
    expect(again).toEqual(event);
    expect(at.stage.gone).toBe(gone);
  },
);
