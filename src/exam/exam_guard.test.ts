/*
 * Drives the guard as a device would, with events on a stubbed `window`, and checks both what goes
 * to the backend and which verdicts come back. `scripted` stands in for the network and records
 * the requests, `phone` plays the native calls, and `look` hides or shows the page. Time is fake,
 * so the pause between reports can be stepped through exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { examCalls } from '../api/exam_calls';
import { scripted } from '../api/scripted';
import { examGuardCall } from '../device/exam_guard';
import { ExamGuard, type ExamVerdict } from './exam_guard';

const screen = { visibilityState: 'visible' };

beforeEach(() => {
  // Built from local parts, month 2 being March, so that the expected `client_time` holds in
  // whatever time zone the tests run.
  vi.useFakeTimers({ now: new Date(2025, 2, 1, 10, 0, 0) });
  // A new target for each test: guards that an earlier test never stopped listen on the old one
  // and hear nothing.
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', screen);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The async variant also lets pending promises settle, so even `pass(0)` is enough for a verdict
 * to arrive.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const phone = (method: string) => void window.dispatchEvent(examGuardCall(method));

function look(state: 'visible' | 'hidden') {
  screen.visibilityState = state;
  window.dispatchEvent(new Event('visibilitychange'));
}

function watched(reply: Parameters<typeof scripted>[0], guestToken: string | null = null) {
  const { api, sent, requests } = scripted(reply);
  const verdicts: ExamVerdict[] = [];
  const guard = new ExamGuard(examCalls(api), 7, guestToken, (verdict) => verdicts.push(verdict));
  guard.start();
  const events = () => requests.map(({ body }) => JSON.parse(String(body)));
  return { guard, sent, events, verdicts };
}

// The 61.9 seconds are cut to 61, and index 0 is told as question 1. `question_id` is left out
// while no question has one.
test('an event is told with everything around it, and survives the page', async () => {
  const { api, sent, requests } = scripted({ json: {} });
  const guard = new ExamGuard(examCalls(api), 7, null, () => {});
  guard.start();
  guard.answeredCount = 2;
  await pass(61_900);
  phone('onScreenCapture');
  expect(sent).toEqual([
    'POST /exam-events/7/violation {"kind":"SCREENSHOT","detail":"সিস্টেম স্ক্রিন-ক্যাপচার শনাক্ত",' +
      '"question_index":1,"answered_count":2,"seconds_into_exam":61,' +
      '"client_time":"2025-03-01T10:01:01.900","platform":"android"}',
  ]);
  expect(requests[0]?.keepalive).toBe(true);
});

test('a guest is known by the token', () => {
  const { guard, sent, events } = watched({ json: {} }, 'g-1');
  Object.assign(guard, { questionIndex: 4, questionId: 50 });
  phone('onExternalDisplay');
  expect(sent[0]).toMatch(/^POST \/share\/exam\/7\/violation .*"guest_token":"g-1"}$/);
  expect(events()[0]).toMatchObject({ question_index: 5, question_id: 50 });
});

// A report that was dropped doesn't renew the pause. The capture at 1500 ms is ignored, and the
// one at 3200 ms counts because it is measured from 0, not from 1500. A method without an entry in
// the guard's table sends nothing.
test('the same kind counts again only after three seconds; other kinds at once', async () => {
  const { events } = watched({ json: {} });
  phone('onScreenCapture');
  phone('onScreenRecord');
  await pass(1500);
  phone('onScreenCapture');
  phone('onSomethingElse');
  await pass(1700);
  phone('onScreenCapture');
  expect(events().map(({ kind }) => kind)).toEqual(['SCREENSHOT', 'SCREEN_RECORD', 'SCREENSHOT']);
});

// The second leave comes 1000 ms after the first and is not sent, but still raises the count, so
// the next text says 3. After `stop` nothing is heard.
test('leaving the client is counted, also when it is not told', async () => {
  const { guard, events } = watched({ json: {} });
  const leave = async (ms: number) => {
    look('hidden');
    look('visible');
    await pass(ms);
  };
  await leave(1000);
  await leave(10_000);
  await leave(10_000);
  guard.stop();
  await leave(0);
  expect(events().map(({ detail }) => detail)).toEqual([
    'পরীক্ষা চলাকালীন অ্যাপ থেকে বেরিয়ে গেছে (1 বার)',
    'পরীক্ষা চলাকালীন অ্যাপ থেকে বেরিয়ে গেছে (3 বার)',
  ]);
});

// The number 1 is not taken for true, so `accountBlocked` stays false. The missing message gets
// the default text, and `offence_no` isn't passed on.
test('the verdict is the backend’s', async () => {
  const { verdicts } = watched({
    json: { exam_cancelled: true, account_blocked: 1, contact_note: 'ফোন', offence_no: 2 },
  });
  phone('onScreenRecord');
  await pass(0);
  expect(verdicts).toEqual([
    {
      message: 'পরীক্ষার নিয়ম ভঙ্গ ধরা পড়েছে।',
      examCancelled: true,
      accountBlocked: false,
      contactNote: 'ফোন',
      silent: false,
      forceSubmit: false,
    },
  ]);
});

test('without an answer a capture is warned of, and leaving the client is not', async () => {
  const { verdicts } = watched({ failed: 'connectionError' });
  phone('onScreenCapture');
  look('hidden');
  await pass(0);
  expect(verdicts.map(({ silent }) => silent)).toEqual([false, true]);
  expect(verdicts[0]?.message).toMatch(/^স্ক্রিনশট\/রেকর্ড করা নিষিদ্ধ/);
});
