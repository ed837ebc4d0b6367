/*
 * Drives whole sittings through a rig that stands in for backend and page, and checks what is
 * sent, stored, asked and shown. `pass` moves the faked time on by seconds, and `answer` replies
 * to the open question with the given title. Tests that begin twice on one rig check what a later
 * sitting finds on the device. Question ids count from 1 while `pick` and `toggleMark` take
 * indexes from 0, and `answerAll` picks the option whose id is ten times that of the question.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../api/api';
import { examGuardCall } from '../device/exam_guard';
import { answerAll, begin, pass, questions, rig } from './sitting_rig';

const RULES = 'পরীক্ষার নিয়ম';
const EXIT = 'পরীক্ষা থেকে বের হবেন?';
const NEXT = 'পরের সেকশনে যাবেন?';

// Draft pushes and section clocks wait on timers, so the time has to be faked before a sitting is
// made.
beforeEach(() => {
  vi.useFakeTimers();
  Api.userId = 5;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * `own` is spread last and may replace any default. The fixed session id matters: a stored record
 * is found again only under the same session.
 */
const reply = (own: object) => ({ json: { questions: questions(4), session_id: 1, ...own } });

/**
 * The parts last 600, 300 and 300 seconds, less together than the 1800 that are left, so it shows
 * which of the two limits counts.
 */
const THREE_PARTS = reply({
  seconds_left: 1800,
  sections: [
    { name: 'ক', count: 1, duration_mins: 10 },
    { name: 'খ', count: 1, duration_mins: 5 },
    { name: 'গ', count: 2, duration_mins: 5 },
  ],
});

// The first case leaves before the rules are asked, hence no answers. In the second the 409 is
// read as "no questions here", and in the third an empty paper counts as written only because the
// rules told of a written part.
test.each([
  ['only written', { rules: { json: { written_only: true } } }, [], 'written'],
  ['written, told late', { questions: { status: 409 } }, ['yes'], 'written'],
  [
    'with a written part and no questions',
    { rules: { json: { has_written: true } }, questions: { json: {} } },
    ['yes'],
    'written',
  ],
])('an exam that is %s goes on there', async (_, replies, answers, where) => {
  const at = rig(replies);
  void at.sit().start();
  await pass(0);
  for (const answer of answers) await at.answer(RULES, answer);
  await vi.waitFor(() => expect(at.stage.gone).toBe(where));
});

// Rules that can't be loaded stop nobody: they are taken as empty, and the questions decide the
// reason. After the failure the guard is stopped and there is no attempt, so neither the capture
// nor `submit` adds a request.
test.each([
  ['no line', 'offline' as const, 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন'],
  ['no questions', { json: {} }, 'এই পরীক্ষায় এখনো কোনো প্রশ্ন যোগ হয়নি — একটু পরে আবার দেখুন।'],
])('a load that fails says why, and watches nobody any more: %s', async (_, answer, reason) => {
  const at = rig({ rules: 'offline', questions: answer });
  const sitting = await begin(at);
  expect(sitting.phase.now).toEqual({ is: 'failed', reason });
  window.dispatchEvent(examGuardCall('onScreenCapture'));
  await sitting.submit();
  await sitting.leave();
  expect(at.sent.map(([path]) => path)).toEqual(['rules', 'questions']);
  expect(at.stage.gone).toBe('closed');
});

// Closing the question without an answer counts as leaving here only because the load has failed
// and the device holds no earlier attempt. The guard starts after the rules are accepted, so
// nothing but the rules was requested.
test.each([
  ['by the button', 'leave'],
  ['by the phone’s back button, which closes the question', undefined],
])('who declines the rules may go %s, and nothing is sent', async (_, way) => {
  const at = rig({ rules: { json: { warning: ' ', has_written: true } } });
  const sitting = at.sit();
  void sitting.start();
  await pass(0);
  expect(at.textOf(RULES)).toMatch(/^⚠️ পরীক্ষা চলাকালীন নিয়ম\n.*\n\n📝 এই পরীক্ষায় লিখিত অংশও আছে।/s);
  await at.answer(RULES);
  expect(sitting.phase.now).toEqual({
    is: 'failed',
    reason: 'পরীক্ষার নিয়মে সম্মতি দেওয়া হয়নি।',
  });
  expect(at.textOf(EXIT)).toMatch(/^প্রশ্ন লোড হয়নি/);
  await at.answer(EXIT, way);
  expect(at.sent.map(([path]) => path)).toEqual(['rules']);
  expect(at.stage.gone).toBe('closed');
});

// The sitting closes the exit question itself. That yields no answer, and while the exam is still
// loading this must not be taken for leaving.
test('whoever wanted to leave while the exam loaded is asked no more once the rules are there', async () => {
  const at = rig();
  const sitting = at.sit();
  void sitting.start();
  void sitting.askToExit();
  expect(at.open()).toEqual([EXIT]);
  await pass(0);
  expect(at.open()).toEqual([RULES]);
  expect(at.stage.gone).toBe('');
});

// `leave` marks the sitting busy, and `#enter` checks that after its wait, before it would ask
// about the rules.
test('who leaves while the exam loads is not brought back', async () => {
  const at = rig();
  const sitting = at.sit();
  void sitting.start();
  void sitting.askToExit();
  await at.answer(EXIT, 'leave');
  await pass(0);
  expect([at.open(), at.stage.gone]).toEqual([[], 'closed']);
});

// Answering question 3 takes its mark away, so only 4 stays; marked again later, it goes to the
// end. The second pick for question 1 changes nothing. The violation names the question answered
// last, with its index counted from 1.
test('the first choice is final, and is kept at once', async () => {
  const at = rig();
  const sitting = await begin(at);
  sitting.toggleMark(2);
  sitting.toggleMark(3);
  answerAll(sitting, 3, 1);
  sitting.pick(0, { id: 11, text: 'x' });
  expect(at.record()).toMatchObject({ chosen: { 1: 10, 3: 30 }, marked: [4] });
  sitting.toggleMark(2);
  expect(at.record().marked).toEqual([4, 3]);
  window.dispatchEvent(examGuardCall('onScreenCapture'));
  expect(at.bodies('violation')[0]).toMatchObject({
    question_index: 1,
    question_id: 1,
    answered_count: 2,
  });
});

test('answers come back from the device and from the backend; the device’s win', async () => {
  const at = rig({ questions: reply({ draft_answers: [], draft_marked: [4] }) });
  const first = await begin(at);
  answerAll(first, 2);
  first.end();

  // For question 2 the device's 20 beats the backend's 21, the text '31' is read as a number, and
  // the key `x` is dropped. That makes two restored answers.
  at.backend.questions = reply({ draft_answers: { 2: 21, 3: '31', x: 1 }, draft_marked: [3, '4'] });
  const again = await begin(at);
  // The backend doesn't know them all yet.
  await pass(30);
  expect(at.bodies('autosave')).toHaveLength(1);
  answerAll(again, 1);
  await pass(30);
  expect(at.said).toEqual(['আগের বসার 2টি উত্তর ফিরিয়ে আনা হয়েছে — ঘড়ি যেখানে ছিল সেখান থেকেই চলছে।']);
  expect(at.bodies('autosave').at(-1)).toEqual({
    answers: [
      { question_id: 2, chosen_option_id: 20 },
      { question_id: 3, chosen_option_id: 31 },
      { question_id: 1, chosen_option_id: 10 },
    ],
    marked: [4],
  });
});

// The restored answer is known to the backend already, so the first half minute sends nothing. A
// failed push leaves the news unsent, and the next half minute tries again.
test('the draft goes to the backend each half minute, when there is news', async () => {
  const at = rig({ questions: reply({ seconds_left: 600, draft_answers: { 4: 40 } }) });
  const sitting = await begin(at);
  const pushes = () => at.bodies('autosave').length;
  await pass(30);
  expect(pushes()).toBe(0);

  answerAll(sitting, 1);
  at.backend.autosave = 'offline';
  await pass(30);
  at.backend.autosave = 'silence';
  await pass(30);
  expect(pushes()).toBe(2);
});

// The first push is caught by the spy and held open, so it is missing from the bodies. Its success
// may only settle what it carried: the mark on question 2, set meanwhile, must still count as
// news.
test('a mark that is set while a draft is on its way goes with the next', async () => {
  const at = rig();
  const sitting = await begin(at);
  answerAll(sitting, 1);
  let arrive = () => {};
  vi.spyOn(at.calls, 'autosaveExam').mockImplementationOnce(
    () => new Promise((resolve) => (arrive = () => resolve(true))),
  );
  await pass(30);
  sitting.toggleMark(1);
  arrive();
  await pass(30);
  expect(at.bodies('autosave')).toEqual([
    { answers: [{ question_id: 1, chosen_option_id: 10 }], marked: [2] },
  ]);
  await pass(30);
  expect(at.bodies('autosave')).toHaveLength(1);
});

test('each section has its own time and takes no other answers', async () => {
  const at = rig({ questions: THREE_PARTS });
  const sitting = await begin(at);
  const { remaining, section } = sitting.timer;
  expect(remaining.now).toBe(600);
  answerAll(sitting, 1, 2);
  await pass(599);
  // It runs out while the student is asked whether to leave it.
  void sitting.askForNextSection();
  // The first section ends by itself while the question is open. The late "yes" was meant for that
  // section and must not skip the second one too.
  await pass(1);
  expect([section.now, remaining.now]).toEqual([1, 300]);
  await at.answer(NEXT, 'yes');
  expect(section.now).toBe(1);

  // Only question 2 belongs to the running section. Question 1 keeps its answer, 3 is not open
  // yet, and the mark on index 0 is refused.
  answerAll(sitting, 1, 2, 3);
  sitting.toggleMark(0);
  expect(at.record()).toMatchObject({ chosen: { 1: 10, 2: 20 }, marked: [] });
  // Going on early gives the last section its own 300 seconds and not the 200 left over. The time
  // spent is thus 600 + 100 + 300 = 1000.
  await pass(100);
  void sitting.askForNextSection();
  await at.answer(NEXT, 'yes');
  expect([section.now, remaining.now]).toEqual([2, 300]);
  await pass(300);
  expect(at.bodies('submit')).toMatchObject([{ auto: true, time_spent_sec: 1000 }]);
  expect(at.stage.gone).toBe('result');
});

// A duration of 0 counts like a missing one: 600 - 100 - 10 leaves 490 across both sections.
test('a section without a time of its own goes on with what is left', async () => {
  const sections = [
    { name: 'ক', count: 2 },
    { name: 'খ', count: 2, duration_mins: 0 },
  ];
  const at = rig({ questions: reply({ seconds_left: 600, sections }) });
  const sitting = await begin(at);
  await pass(100);
  void sitting.askForNextSection();
  await at.answer(NEXT, 'yes');
  await pass(10);
  answerAll(sitting, 3);
  expect([sitting.timer.remaining.now, at.record().chosen]).toEqual([490, { 3: 30 }]);
});

test('an exam without a length is not over at once', async () => {
  const sitting = await begin(rig({ questions: reply({ duration_mins: 0, seconds_left: 0 }) }));
  expect(sitting.timer.remaining.now).toBe(1200);
});

// The time comes from the device's record, as the backend's reply is the same both times: 600 -
// 400 = 200.
test('a section that is interrupted goes on with the time that was left', async () => {
  const at = rig({ questions: THREE_PARTS });
  const first = await begin(at);
  await pass(400);
  first.end();
  const again = await begin(at);
  expect(again.timer.remaining.now).toBe(200);
});

test('a page that nobody saw tells the right time at once', async () => {
  const at = rig();
  const sitting = await begin(at);
  const page = document as { visibilityState: string };
  page.visibilityState = 'hidden';
  window.dispatchEvent(new Event('visibilitychange'));
  // The system slept: time went by without a tick.
  const now = performance.now();
  // The clock jumps by 100 seconds while no timer fires, so only the return to view can bring the
  // time from 600 to 500.
  vi.spyOn(performance, 'now').mockReturnValue(now + 100_000);
  page.visibilityState = 'visible';
  window.dispatchEvent(new Event('visibilitychange'));
  expect(sitting.timer.remaining.now).toBe(500);
  // `afterEach` does not restore spies, so the frozen clock is taken back here.
  vi.restoreAllMocks();
});
