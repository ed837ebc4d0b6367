/*
 * Checks what the account calls send and what they do to the sign-in, which is spread over the
 * client's token, the static `Api.userId` and the storage. The table takes one request a line,
 * with the answer and the result where they matter. The tests after it run calls against a client
 * with scripted answers and then look at all that was kept. Storage and user id outlive a single
 * client, so they are renewed before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { accountCalls, needsAdminOtp } from './account_calls';
import { Api } from './api';
import { fakeStorage, scripted, testCalls } from './scripted';

const user = { id: 8, name: 'রিতা' };
const welcome = { token: 't2', user };
/**
 * Both password fields carry the one password that the caller gives. The expected bodies are JSON
 * text, so the order of the keys counts.
 */
const twice = '"password":"p","password_confirmation":"p"';

let storage: ReturnType<typeof fakeStorage>;

beforeEach(() => {
  // The tests count the entries of this store and read "secure:token" from it, so nothing may be
  // left over from the test before.
  storage = fakeStorage();
  vi.stubGlobal('localStorage', storage);
  // A new client doesn't clear a static field. Without this line, an id from an earlier test could
  // reach the checks for null below.
  Api.userId = null;
});

// biome-ignore format: one call a line
testCalls(accountCalls, [
  ['POST /auth/login {"identifier":"a","password":"p"}', (api) => api.login('a', 'p'), welcome, user],
  ['POST /auth/admin/otp/send {"challenge":"c","channel":"sms"}', (api) => api.adminOtpSend('c', 'sms')],
  ['POST /auth/admin/otp/verify {"challenge":"c","code":"1"}', (api) => api.adminOtpVerify('c', '1'), welcome, user],
  ['POST /auth/register/start {"name":"n","contact":"a"}', (api) => api.registerStart('n', 'a', ' ')],
  ['POST /auth/register/start {"name":"n","contact":"a","email":"e"}', (api) => api.registerStart('n', 'a', ' e ')],
  ['POST /auth/register/verify {"contact":"a","code":"1"}', (api) => api.registerVerify('a', '1'), { setup_token: 's' }, 's'],
  [`POST /auth/register/set-password {"contact":"a","setup_token":"s",${twice}}`, (api) => api.registerSetPassword('a', 's', 'p'), welcome, user],
  ['POST /auth/password/forgot {"contact":"a"}', (api) => api.forgotStart('a')],
  ['POST /auth/password/verify {"contact":"a","code":"1"}', (api) => api.forgotVerify('a', '1'), {}, TypeError],
  [`POST /auth/password/reset {"contact":"a","setup_token":"s",${twice}}`, (api) => api.resetPassword('a', 's', 'p'), welcome, user],
  ['POST /auth/resend {"contact":"a","purpose":"reset"}', (api) => api.resendOtp('a', 'reset')],
  ['POST /auth/logout-all', (api) => api.logoutAllDevices(), {}, undefined],
  ['GET /me', (api) => api.me(), user, user],
]);

test('an administrator gives a code once; the device then signs in without', async () => {
  // The challenge carries a token as well, to show that it is not taken while the code is still
  // owed: token and storage stay empty after this reply.
  const challenge = { admin_otp_required: true, challenge: 'c', token: 'x' };
  const { api, sent } = scripted({ json: challenge }, { json: { ...welcome, device_token: 'd' } });
  const reply = await accountCalls(api).login('a', 'p');
  expect(needsAdminOtp(reply)).toBe(true);
  expect([api.token, storage.held.size]).toEqual([null, 0]);

  expect(needsAdminOtp(await accountCalls(api).adminOtpVerify('c', '1'))).toBe(false);
  expect([api.token, Api.userId]).toEqual(['t2', 8]);
  // The device token "d" from the verified code has to outlive signing out, since the next sign-in
  // sends it along.
  await api.logout();
  await accountCalls(api).login('a', 'p');
  expect(sent.at(-1)).toBe('POST /auth/login {"identifier":"a","password":"p","device_token":"d"}');
});

test('odd users: a text id is not remembered, a missing user fails the sign-in', async () => {
  // The first answer has the id as the text "8": the sign-in works, but `Api.userId` stays null.
  // The second has no user at all and makes the sign-in reject.
  const { api } = scripted({ json: { token: 't', user: { id: '8' } } }, { json: { token: 't' } });
  await accountCalls(api).login('a', 'p');
  expect(Api.userId).toBeNull();
  await expect(accountCalls(api).login('a', 'p')).rejects.toThrow(TypeError);
  expect(storage.held.get('secure:token')).toBe('t');
});

test('a late reply about an earlier user does not take the place of the present one', async () => {
  const { api } = scripted({ json: user });
  // Not awaited yet, so that the token changes while the reply is under way. Awaited here, user 8
  // would still be the present one.
  const late = accountCalls(api).me();
  await api.setToken('other');
  await late;
  expect(Api.userId).toBeNull();
});

test('signing out everywhere leaves the client signed in when it fails', async () => {
  // The request gets no answer, so nothing shows that the other devices were signed out; the call
  // rejects and the token is kept.
  const { api } = scripted({ failed: 'connectionError' });
  await api.setToken('t');
  await expect(accountCalls(api).logoutAllDevices()).rejects.toThrow();
  expect(api.token).toBe('t');
});

test('signing out everywhere with a dead session signs out here', async () => {
  // Unlike a lost connection, this answer says that the session is over already, so the call
  // resolves and both the token and the storage are emptied.
  const { api } = scripted({ status: 401, json: { code: 'SESSION_EXPIRED' } });
  await api.setToken('t');
  await accountCalls(api).logoutAllDevices();
  expect([api.token, storage.held.size]).toEqual([null, 0]);
});

// Each line has the answer, the exam's id and the reason. The text "7" is read as 7, while "x"
// gives null. A `login` whose token is the number 5 signs nobody in, and a list in place of an
// object gives null with some reason that isn't empty.
test.each([
  [{ exam_event_id: 7 }, 7, null],
  [{ exam_event_id: '7', reason: 'r' }, 7, 'r'],
  [{ exam_event_id: 'x' }, null, null],
  [{ exam_event_id: 7, login: true, token: 5 }, 7, null],
  [[], null, expect.stringMatching(/./)],
])('an offer answered with %j', async (json, examId, reason) => {
  const { api, sent } = scripted({ json });
  const claim = await accountCalls(api).claimOfferLink('k');
  expect(claim).toEqual({ examId, reason, isAnswered: true });
  expect(sent).toEqual(['POST /exam-offers/claim {"code":"k","want_token":true}']);
  expect(api.token).toBeNull();
});

// A 404 is an answer about the offer itself. A 502 or a broken connection leaves open what became
// of the claim, so it doesn't count as answered.
test.each([
  [{ status: 404, json: {} }, true],
  [{ status: 502, json: {} }, false],
  [{ failed: 'connectionError' } as const, false],
])('an offer that came back with %j', async (answer, isAnswered) => {
  const claim = await accountCalls(scripted(answer).api).claimOfferLink('k');
  expect(claim).toMatchObject({ examId: null, isAnswered });
});

test('an offer signs in, but a claim given up on never over somebody else', async () => {
  // The claims below all meet this answer; they differ in who is signed in and in whether the
  // claim was given up, which the second argument tells.
  const { api } = scripted({ json: { ...welcome, login: true } });
  // Given up on, but nobody is signed in, so the offer may still sign in.
  await accountCalls(api).claimOfferLink('k', () => true);
  expect([api.token, Api.userId]).toEqual(['t2', 8]);

  // Now somebody else is there: the claim that was given up must leave the token, the id and the
  // stored token as they are.
  await api.setToken('mine');
  Api.userId = 5;
  await accountCalls(api).claimOfferLink('k', () => true);
  expect([api.token, Api.userId, storage.held.get('secure:token')]).toEqual(['mine', 5, 'mine']);
  // Without the second argument the claim still stands, and the same answer takes the place of the
  // account that was signed in.
  await accountCalls(api).claimOfferLink('k');
  expect([api.token, Api.userId]).toEqual(['t2', 8]);
});
