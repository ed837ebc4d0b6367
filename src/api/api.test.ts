/*
 * Checks the session rules of `Api` and the way its client builds requests and reads replies, with
 * a scripted backend and a fake storage in place of the real ones. Most tests sign in through
 * `signedIn`, make calls whose failures `caught` turns into values, and then look at the token,
 * the storage, the requests sent and how often the sign-in was asked for. The user, the sign-in
 * callback and the student view are static state shared by all clients, so they are set afresh
 * before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HttpFailure } from '../util/failure';
import { accountCalls } from './account_calls';
import { Api } from './api';
import { examCalls } from './exam_calls';
import { get, post } from './http_client';
import { notificationCalls } from './notification_calls';
import { openExam } from './open_exam';
import { PreviewMode } from './preview_mode';
import { fakeStorage, scripted } from './scripted';

/**
 * A bare 401 only adds to the count of refusals, while one with the code SESSION_EXPIRED ends the
 * session at once.
 */
const refused = { status: 401, json: {} };
const expired = { status: 401, json: { code: 'SESSION_EXPIRED' } };
const fine = { json: {} };
/**
 * Gives the failure as a value, or null on success, so a test can go on after a refused call.
 */
const caught = (call: Promise<unknown>) => call.then(() => null).catch((e) => e);

let storage: ReturnType<typeof fakeStorage>;
const onSessionExpired = vi.fn();

// `Api.stillHolds` and `openExam.id` are not reset here: a test that sets them puts them back to
// null itself.
beforeEach(() => {
  storage = fakeStorage({ 'secure:token': 't1' });
  vi.stubGlobal('localStorage', storage);
  PreviewMode.end();
  Api.userId = 5;
  Api.onSessionExpired = onSessionExpired.mockReset();
});

/**
 * The token 't1' reaches the client only through `loadToken`; without it the requests would go out
 * as a guest's.
 */
async function signedIn(...answers: Parameters<typeof scripted>) {
  const backend = scripted(...answers);
  await backend.api.loadToken();
  return backend;
}

test('the third 401 in a row ends the session once, although each is reported', async () => {
  const { api, reports } = await signedIn(refused);
  await caught(accountCalls(api).me());
  await caught(notificationCalls(api).notifications());
  expect(api.token).toBe('t1');
  // The third refusal reaches the limit and clears the token, here and in the storage. The fourth
  // call then has no token, so it is not counted and asks for no second sign-in. `Api.userId`
  // stays, since expiry does not forget the user.
  await caught(notificationCalls(api).notificationUnread());
  await caught(accountCalls(api).me());
  expect(reports).toHaveLength(3);
  expect(api.token).toBeNull();
  expect(storage.held.size).toBe(0);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
  expect(Api.userId).toBe(5);
});

test('a success starts the count of 401 replies again', async () => {
  // The count runs 1, 2, 0, 1, 2, 0 and so never reaches three.
  const { api } = await signedIn(refused, refused, fine, refused, refused, fine);
  for (let i = 0; i < 6; i++) await caught(accountCalls(api).me());
  expect(api.token).toBe('t1');
});

test('an expired session ends at the first reply that says so', async () => {
  const { api } = await signedIn(expired);
  // Both requests leave with the same token. The first reply clears it, and the second then finds
  // none and does nothing more.
  await Promise.all([
    caught(accountCalls(api).me()),
    caught(notificationCalls(api).notifications()),
  ]);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
  expect(api.authHeaders).toEqual({});
});

test('an old tab forgets its own session, never the one that another tab has kept since', async () => {
  const { api } = await signedIn(expired);
  // Another tab has replaced the stored token. Deleting passes along the token this client held,
  // so a newer one stays in place, on expiry as on signing out.
  storage.held.set('secure:token', 'of a new tab');
  await caught(accountCalls(api).me());
  expect([api.token, storage.held.get('secure:token')]).toEqual([null, 'of a new tab']);
  await api.setToken('t2');
  storage.held.set('secure:token', 'of a new tab');
  await api.logout();
  expect([api.token, storage.held.get('secure:token')]).toEqual([null, 'of a new tab']);
});

test('a wrong password and a late 401 to an older sign-in end nothing', async () => {
  const { api } = await signedIn(expired);
  await caught(accountCalls(api).login('a', 'b'));
  // Not awaited, so that its request carries 't1' while the client moves on to 't2'. The refusal
  // is ignored because the two Authorization headers differ. The login before it is ignored for
  // its `/auth/` path.
  const late = caught(accountCalls(api).me());
  await api.setToken('t2');
  await late;
  expect(api.token).toBe('t2');
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test.each([
  ['the same person signs in again', 5, 'paper'],
  ['somebody else does', 6, HttpFailure],
  ['nobody does', null, HttpFailure],
])('a call whose session ended over it is made once more when %s', async (_, id, result) => {
  const { api, sent } = await signedIn(expired, { json: { is: 'paper' } });
  // Plays the sign-in page. `throughSignIn` waits for this promise before it compares token and
  // person: 5 again repeats the call, 6 is somebody else, and null leaves no new token.
  onSessionExpired.mockImplementation(async () => {
    if (id !== null) await api.setToken('t2');
    Api.userId = id;
  });
  const asked = api.throughSignIn(() => api.client.map(get('/exam-events/3/questions')));
  expect(await asked.then(({ is }) => is).catch((e) => e.constructor)).toBe(result);
  expect(sent).toHaveLength(result === 'paper' ? 2 : 1);
});

test('handing in an open exam without a session offers the sign-in again; a guest needs none', async () => {
  const { api } = await signedIn(refused);
  const handIn = () => caught(api.client.map(post('/exam-events/3/submit', {})));
  api.token = null;
  await handIn();
  // Any open exam will do: its id 7 need not match the 3 in the path. Only a path of the form
  // `/exam-events/<number>/submit` asks for the sign-in, so the guest's submit and `/me` stay
  // quiet.
  openExam.id = 7;
  await caught(api.client.map(post('/share/exam/3/guest-submit', {})));
  await caught(accountCalls(api).me());
  expect(onSessionExpired).not.toHaveBeenCalled();
  await handIn();
  openExam.id = null;
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('who has closed the sign-in page reads on as long as what they had typed is there', async () => {
  const { api } = await signedIn(refused);
  api.token = null;
  let holds = true;
  Api.stillHolds = () => holds;
  await caught(accountCalls(api).me());
  expect(onSessionExpired).not.toHaveBeenCalled();
  // Sending asks for the sign-in although the typed text is still there; the read before it did
  // not. Once `holds` is false, a read asks too, which makes two.
  await caught(api.client.map(post('/tickets', {})));
  holds = false;
  await caught(accountCalls(api).me());
  Api.stillHolds = null;
  expect(onSessionExpired).toHaveBeenCalledTimes(2);
});

test('the student view reads as a guest and sends nothing', async () => {
  const { api, sent } = await signedIn(fine);
  const { map, nothing } = api.client;
  PreviewMode.asGuest.now = true;
  await map(get('/courses'));
  await map(get('/courses/12', { a: 1 }));
  await map(get('/courses/12/files'));
  await accountCalls(api).resendOtp('a', 'reset');
  const begin = () => examCalls(api).examQuestions(3);
  // HEAD is among the refused because just GET passes as a read.
  const changes = ['POST', 'PUT', 'DELETE', 'HEAD'].map(
    (method) => () => nothing({ method, path: '/courses' }),
  );
  for (const change of [begin, ...changes]) {
    const failure = await caught(change());
    expect(failure.kind).toBe('cancel');
    expect(Api.errorMessage(failure)).toBe(
      'প্রিভিউ চালু আছে — শিক্ষার্থীর দৃশ্য থেকে কিছু পাঠানো বা জমা দেওয়া যাবে না।',
    );
  }
  // The five refused calls are missing here, as they fail before anything is sent. `as_guest`
  // follows the call's own query, is left off a path that the student view does not support, and
  // `/auth/` requests still go out.
  expect(sent).toEqual([
    'GET /courses?as_guest=1',
    'GET /courses/12?a=1&as_guest=1',
    'GET /courses/12/files',
    'POST /auth/resend {"contact":"a","purpose":"reset"}',
  ]);
});

test('signing out ends the student view, also when the store fails', async () => {
  const { api } = await signedIn(fine);
  const seen: unknown[] = [];
  PreviewMode.asGuest.now = true;
  PreviewMode.fromCourse = true;
  // The watcher runs in the middle of `PreviewMode.end()`: the token is already gone, but
  // `fromCourse` is still true, hence `[null, true]` below.
  PreviewMode.asGuest.watch(() => seen.push(api.token, PreviewMode.fromCourse));
  storage.removeItem = () => {
    throw new Error('locked');
  };
  await expect(api.logout()).rejects.toThrow('locked');
  expect([api.token, Api.userId, PreviewMode.on, PreviewMode.fromCourse]).toEqual([
    null,
    null,
    false,
    false,
  ]);
  expect(seen).toEqual([null, true]);
});

test('no body, an empty one and a full one are three things; null clears a value, but asks for none', async () => {
  const { api, sent, requests } = await signedIn(fine);
  const { nothing } = api.client;
  await nothing(post('/a'));
  await nothing(post('/a', {}));
  // JSON drops the undefined `c` but keeps null and 0. In a query null is left out, and half an
  // emoji, which has no valid encoding, becomes U+FFFD.
  await nothing(post('/a', { b: null, c: undefined, d: [null], e: 0 }));
  await nothing(get('/a', { b: null, c: 'ক খ&\ud83d', d: 0 }));
  expect(sent).toEqual([
    'POST /a',
    'POST /a {}',
    'POST /a {"b":null,"d":[null],"e":0}',
    'GET /a?c=ক খ&\ufffd&d=0',
  ]);
  // Without a body there is no Content-Type; even an empty object brings one.
  expect(requests[0]?.headers).toEqual({ Accept: 'application/json', Authorization: 'Bearer t1' });
  expect(requests[1]?.headers['Content-Type']).toBe('application/json');
});

test('a reply of another shape fails the call, except where nothing is expected', async () => {
  const empty = { status: 204, body: '' };
  // `map` refuses a list and also an empty 204 reply, `list` refuses an object, and `nothing`
  // accepts the empty reply.
  const { api } = await signedIn({ json: [] }, { json: {} }, empty, empty);
  const { map, list, nothing } = api.client;
  await expect(map(get('/a'))).rejects.toThrow(TypeError);
  await expect(list(get('/a'))).rejects.toThrow(TypeError);
  await expect(map(get('/a'))).rejects.toThrow(TypeError);
  await expect(nothing(get('/a'))).resolves.toBeUndefined();
});

test('bytes come as bytes, and their failure still tells its message', async () => {
  // The error body arrives as bytes too and has to be decoded before its message can be read.
  const bytes = (text: string) => new TextEncoder().encode(text).buffer;
  const { api } = await signedIn(
    { status: 200, body: bytes('a,b') },
    { status: 404, body: bytes('{"message":"নেই"}') },
  );
  expect(await api.client.bytes(get('/a'))).toEqual(new Uint8Array([97, 44, 98]));
  expect(Api.errorMessage(await caught(api.client.bytes(get('/a'))))).toBe('নেই');
});

test('what breaks before a request is sent is a failure like any other', async () => {
  const { api } = await signedIn(fine);
  const circle: Record<string, unknown> = {};
  // An object that holds itself can't be turned into JSON, so the error arises while the body is
  // built.
  circle.a = circle;
  const failure = await caught(api.client.map(post('/a', circle)));
  expect(failure).toBeInstanceOf(HttpFailure);
  expect(failure.kind).toBe('unknown');
});

test('addresses of files', () => {
  const { api } = scripted();
  expect([
    api.promoImageUrl(3, '2 b'),
    // Cut in the middle of an emoji.
    api.promoImageUrl(3, '2\ud83d'),
    api.courseAssetUrl(3, 'routine'),
    api.courseMaterialUrl(3, 4),
    api.docFileUrl(7),
    api.docFileUrl(7, { download: true }),
    api.purchaseScreenshotUrl(9),
  ]).toEqual([
    'http://backend/promos/3/image?v=2%20b',
    'http://backend/promos/3/image?v=2%EF%BF%BD',
    'http://backend/courses/3/asset/routine',
    'http://backend/courses/3/materials/4/file',
    'http://backend/doc-files/7',
    'http://backend/doc-files/7?dl=1',
    'http://backend/admin/course-purchases/9/screenshot',
  ]);
});
