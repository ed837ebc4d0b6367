/*
 * Follows the flow from contact to password as plain values, without drawing a screen. Each
 * function takes a flow and answers the next one, so the tests chain them and compare results. The
 * clock is faked, which makes the time of a sending exact, and `send` only counts its calls.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import {
  askForCode,
  type CodeFlow,
  codeAtHand,
  codeResent,
  codeVerified,
  flowStart,
  readApplicant,
  stepBack,
} from './code_flow';

const START = 1_000_000;
const SECOND = 1000;
const mitu = readApplicant({ name: ' মিতু ', contact: ' ০১৭০০০০০০০১ ', email: '' });
const send = vi.fn(async () => {});

beforeEach(() => {
  vi.useFakeTimers({ now: START });
  send.mockClear();
});

/** Somebody who was sent a code at the start, as the code step sees it. */
const withCode = () => askForCode(flowStart, mitu, send) as Promise<CodeFlow & { step: 'code' }>;

test('what is typed is sent trimmed, with the digits that the backend reads', () => {
  expect(mitu).toEqual({ name: 'মিতু', contact: '01700000001', email: '' });
});

// `codes` includes the one that withCode sends, so 1 means that nothing new went out. After 60
// seconds the second sending is stamped 1,000,000 + 60 × 1000 = 1,060,000; going forward at once
// keeps 1,000,000.
test.each([
  { when: 'back and forward at once', after: 0, codes: 1 },
  { when: 'after the phone has slept for a minute', after: 60, codes: 2 },
  { when: 'with another name', after: 5, to: { ...mitu, name: 'মিতুল' }, codes: 2 },
  { when: 'with another number', after: 5, to: { ...mitu, contact: '01700000002' }, codes: 2 },
  { when: 'while a reply was due, which may have spent it', after: 5, busy: true, codes: 2 },
])('a code is sent again only when needed: $when', async ({ after, to = mitu, busy, codes }) => {
  const flow = stepBack(await withCode(), busy);
  vi.setSystemTime(START + after * SECOND);
  const now = await askForCode(flow, to, send);
  expect(send).toHaveBeenCalledTimes(codes);
  expect(now).toEqual({
    step: 'code',
    sent: { to, at: codes === 1 ? START : START + after * SECOND },
  });
});

test('a code that is there already needs no sending, and leaves the time of the last one alone', async () => {
  expect(codeAtHand(flowStart, mitu)).toEqual({ step: 'code', sent: { to: mitu, at: null } });
  const back = stepBack(await withCode());
  // With the same contact the earlier applicant is kept, name included, although an empty name is
  // passed here.
  expect(codeAtHand(back, { ...mitu, name: '' }).sent).toEqual({ to: mitu, at: START });
  expect(codeAtHand(back, { ...mitu, contact: 'a@b.c' }).sent?.at).toBeNull();
});

test('a late reply moves nobody who has gone back, and a spent code is never used again', async () => {
  const flow = await withCode();
  const back = stepBack(flow, true);
  // toBe asks for the very same object: a late reply must leave the state untouched, not merely
  // equal.
  expect(codeVerified(back, flow.sent, 's')).toBe(back);
  expect(codeResent(back, flow.sent)).toBe(back);

  const verified = codeVerified(flow, flow.sent, 's');
  expect(verified).toMatchObject({ step: 'password', setupToken: 's' });
  // Back from the password leads to the very start, without `sent`, so the next request has to
  // send a new code.
  expect(stepBack(verified)).toEqual(flowStart);
});
