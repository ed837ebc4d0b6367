import { mkdir, mkdtemp, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type Backend, startBackend } from './backend';
import { notice } from './world/notices';
import { DEMO_MOBILES, DEMO_PASSWORD } from './world/people';
import { release } from './world/releases';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

/** A reply's status, and the keys that the tests carry on with. */
interface Reply {
  status: number;
  token: string;
  user: { id: number };
  challenge: string;
  device_token: string;
  setup_token: string;
  unread: number;
}

/** One request as the client sends it. */
async function ask(call: string, body?: unknown, token?: string): Promise<Reply> {
  const [method, path] = call.split(' ');
  const reply = await fetch(`${backend.url}/api${path}`, {
    method,
    headers: {
      ...(body !== undefined && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
    },
    body: JSON.stringify(body),
  });
  return { status: reply.status, ...((await reply.json()) as Omit<Reply, 'status'>) };
}

const signIn = (identifier: string = DEMO_MOBILES.student, password = DEMO_PASSWORD) =>
  ask('POST /auth/login', { identifier, password });

describe('signing in', () => {
  it('takes the number, however it is typed, or the e-mail address', async () => {
    for (const identifier of [
      '01000000001',
      '০১০০০০০০০০১',
      '+88 01000-000001',
      'Tania@example.com',
    ]) {
      expect(await signIn(identifier)).toMatchObject({ status: 200, user: { id: 1 } });
    }
    for (const wrong of [
      await signIn(DEMO_MOBILES.student, 'porikkhA'),
      await signIn('01999999999'),
      await ask('POST /auth/login'),
    ]) {
      expect(wrong).toMatchObject({ status: 401, message: expect.any(String) });
    }
  });

  it('holds until signed out on all devices, and tells a dead token from none', async () => {
    const { token } = await signIn();
    const other = await signIn(DEMO_MOBILES['second student']);
    expect(await ask('GET /me', undefined, token)).toMatchObject({ name: 'তানিয়া রহমান' });
    await ask('POST /auth/logout-all', undefined, token);
    expect(await ask('GET /me', undefined, token)).toMatchObject({
      status: 401,
      code: 'SESSION_EXPIRED',
    });
    expect(await ask('GET /me')).not.toHaveProperty('code');
    expect(await ask('GET /me', undefined, other.token)).toMatchObject({ status: 200, id: 2 });
  });

  it('asks an administrator for a code once per device', async () => {
    for (const person of backend.world.people) person.needsAdminCode = person.isAdmin;
    const { challenge, ...asked } = await signIn(DEMO_MOBILES.administrator);
    expect(asked).toMatchObject({ admin_otp_required: true, default_channel: 'sms' });
    expect(asked).not.toHaveProperty('token');

    const code = backend.world.oneTimeCode;
    const verify = () => ask('POST /auth/admin/otp/verify', { challenge, code });
    expect(await verify(), 'no code was sent').toMatchObject({ status: 422 });
    await ask('POST /auth/admin/otp/send', { challenge, channel: 'email' });
    const { device_token, user } = await verify();
    expect(user).toMatchObject({ is_admin: true });
    expect(await verify(), 'used up').toMatchObject({ status: 422 });

    const again = { identifier: DEMO_MOBILES.administrator, password: DEMO_PASSWORD, device_token };
    expect(await ask('POST /auth/login', again)).toHaveProperty('token');
    expect(await ask('POST /auth/login', { ...again, device_token: 'another' })).not.toHaveProperty(
      'token',
    );
  });
});

describe('a one-time code', () => {
  const contact = '01000000099';
  const start = () =>
    ask('POST /auth/register/start', { name: 'মিতু', contact, email: 'mitu@example.com' });
  const verify = (changed: object = {}, road = 'register') =>
    ask(`POST /auth/${road}/verify`, { contact, code: backend.world.oneTimeCode, ...changed });

  it('leads to an account with an acceptable password', async () => {
    await start();
    const { setup_token } = await verify();
    const setPassword = (password: string, password_confirmation = password) =>
      ask('POST /auth/register/set-password', {
        contact,
        setup_token,
        password,
        password_confirmation,
      });
    expect(await setPassword('abcde')).toMatchObject({ status: 422, message: expect.any(String) });
    expect(await setPassword('abcdef', 'abcdeg')).toMatchObject({ status: 422 });
    const { user, token } = await setPassword('abcdef');
    expect(await ask('GET /me', undefined, token)).toMatchObject({ name: 'মিতু', id: user.id });
    expect(await setPassword('ghijkl'), 'the pass is used up').toMatchObject({ status: 422 });
    expect(await signIn('mitu@example.com', 'abcdef')).toMatchObject({ status: 200 });
    expect(await start(), 'the number is taken').toMatchObject({ status: 422 });
  });

  it('is good only for whom and what it was sent, once, in time, and not by guessing', async () => {
    expect(await verify(), 'never sent').toMatchObject({ status: 422 });
    await start();
    expect(await verify({ contact: '01000000098' })).toMatchObject({ status: 422 });
    expect(await verify({}, 'password')).toMatchObject({ status: 422 });

    backend.world.now = () => Date.now() + 11 * 60_000;
    expect(await verify(), 'too late').toMatchObject({ status: 422 });

    await ask('POST /auth/resend', { contact, purpose: 'register' });
    for (let tries = 0; tries < 5; tries++) await verify({ code: '000000' });
    expect(await verify(), 'right after five wrong ones').toMatchObject({ status: 422 });

    await ask('POST /auth/resend', { contact, purpose: 'register' });
    expect(await verify()).toHaveProperty('setup_token');
    expect(await verify(), 'used up').toMatchObject({ status: 422 });
  });

  it('replaces a forgotten password', async () => {
    const contact = DEMO_MOBILES.student;
    const unknown = await ask('POST /auth/password/forgot', { contact: '01000000098' });
    expect(unknown).toMatchObject({ status: 422, message: expect.any(String) });
    await ask('POST /auth/password/forgot', { contact });
    const { setup_token } = await verify({ contact }, 'password');
    const password = 'notun-chabi';
    const passwords = { password, password_confirmation: password };
    const elsewhere = { contact: DEMO_MOBILES.administrator, setup_token, ...passwords };
    expect(await ask('POST /auth/password/reset', elsewhere)).toMatchObject({ status: 422 });
    const reset = await ask('POST /auth/password/reset', { contact, setup_token, ...passwords });
    expect(reset).toMatchObject({ status: 200, user: { id: 1 } });
    expect(await signIn(contact, password)).toMatchObject({ status: 200 });
    expect(await signIn(contact)).toMatchObject({ status: 401 });
  });
});

it('changes what people may change about themselves, and nobody else’s', async () => {
  const { token } = await signIn();
  const change = (path: string, sent: object) => ask(path, sent, token);
  const taken = DEMO_MOBILES.teacher;
  for (const [path, sent] of [
    ['PUT /profile', { name: ' ', target_track_id: 1 }],
    ['PUT /profile', { name: 'ক', email: 'kamrul@example.com', target_track_id: 1 }],
    ['PUT /profile', { name: 'ক', target_track_id: 999 }],
    ['POST /profile/mobile/start', { mobile: taken }],
    ['POST /profile/password', { current_password: 'wrong', new_password: 'abcdef' }],
    ['POST /profile/password', { current_password: DEMO_PASSWORD, new_password: 'abcde' }],
  ] as const) {
    expect(await change(path, sent), path).toMatchObject({ status: 422 });
  }
  await change('PUT /profile', { name: 'ক', target_track_id: null });
  expect(await ask('GET /me', undefined, token)).toMatchObject({
    name: 'ক',
    email: 'tania@example.com',
    target_track_id: null,
  });

  const mobile = '01000000098';
  await change('POST /profile/mobile/start', { mobile });
  const code = backend.world.oneTimeCode;
  expect(await change('POST /profile/mobile/verify', { mobile, code })).toMatchObject({
    status: 200,
  });
  expect(await signIn(mobile)).toMatchObject({ user: { id: 1 } });
});

it('claims an offer, and signs in only where a link may', async () => {
  const signup = (id: number, personId: number) => ({
    id,
    code: `link-${personId}`,
    personId,
    examEventId: 7,
  });
  backend.world.offerSignups.push(signup(1, 2), signup(2, 4));
  const claim = (code: string, want_token = true) =>
    ask('POST /exam-offers/claim', { code, want_token });
  const { token, ...reply } = await claim('link-2');
  expect(reply).toMatchObject({ login: true, exam_event_id: 7, user: { id: 2 } });
  expect(await ask('GET /me', undefined, token)).toMatchObject({ id: 2 });
  expect(await claim('link-2', false)).not.toHaveProperty('token');
  expect(await claim('link-4'), 'an administrator').not.toHaveProperty('token');
  expect(await claim('unknown')).toMatchObject({ status: 404, message: expect.any(String) });
});

it('takes failure reports with a dead token too', async () => {
  const { token } = await signIn();
  await ask('POST /client-errors', { message: 'one' }, token);
  await ask('POST /client-errors', { message: 'two' }, 'dead');
  expect(backend.world.failureReports).toMatchObject([
    { personId: 1, report: { message: 'one' } },
    { personId: null, report: { message: 'two' } },
  ]);
});

it('counts unread notices for each person alone', async () => {
  const [tania, rakib] = [await signIn(), await signIn(DEMO_MOBILES['second student'])];
  const unread = async (token: string) =>
    (await ask('GET /notifications/unread-count', undefined, token)).unread;
  backend.world.notices = [
    notice(1, { title: 'for all', body: '', createdAt: 0 }),
    notice(2, { title: 'for one', body: '', createdAt: 0, personId: 1 }),
  ];
  expect([await unread(tania.token), await unread(rakib.token)]).toEqual([2, 1]);
  await ask('POST /notifications/read', undefined, tania.token);
  expect([await unread(tania.token), await unread(rakib.token)]).toEqual([0, 1]);
});

it('bars every build before a mandatory release', async () => {
  backend.world.releases.push(release(5, { isMandatory: true }), release(6));
  const check = (code: number) => ask(`GET /app-version?code=${code}&platform=android`);
  expect(await check(4)).toMatchObject({ latest_code: 6, mandatory: true });
  expect(await check(5)).toMatchObject({ latest_code: 6, mandatory: false });
  expect(await check(6)).toMatchObject({ update_available: false });
});

it('answers callers of any origin, refusals included', async () => {
  const preflight = await fetch(`${backend.url}/api/tickets/7`, {
    method: 'OPTIONS',
    headers: {
      Origin: 'https://localhost',
      'Access-Control-Request-Method': 'PATCH',
      'Access-Control-Request-Headers': 'authorization,content-type',
    },
  });
  expect(preflight.ok).toBe(true);
  expect(preflight.headers.get('Access-Control-Allow-Methods')).toMatch(/PUT.*DELETE.*PATCH/);
  expect(preflight.headers.get('Access-Control-Allow-Headers')).toMatch(/authorization/);
  const refused = await fetch(`${backend.url}/api/me`, {
    headers: { Origin: 'https://localhost' },
  });
  expect(refused.headers.get('Access-Control-Allow-Origin')).toBe('*');
});

describe('an ordered fault', () => {
  it('strikes as often as told, only where told', async () => {
    const { token } = await signIn();
    const me = () => ask('GET /me', undefined, token);
    backend.faults.next('/me', { status: 500, times: 2 });
    backend.faults.next('/me', { reply: { id: 'x' } });
    expect(await ask('GET /promos')).toMatchObject({ status: 200 });
    expect([await me(), await me(), await me(), await me()]).toMatchObject([
      { status: 500 },
      { status: 500 },
      { id: 'x' },
      { id: 1 },
    ]);
  });

  it('keeps a caller waiting, but not the backend from stopping', async () => {
    backend.faults.next('/promos', { stallMs: 60 });
    const asked = performance.now();
    expect(await ask('GET /promos')).toMatchObject({ status: 200 });
    expect(performance.now() - asked).toBeGreaterThan(50);
    backend.faults.next('/promos', { stallMs: Infinity });
    const never = expect(ask('GET /promos')).rejects.toThrow('fetch failed');
    await new Promise((resolve) => setTimeout(resolve, 50));
    await backend.stop();
    await never;
    backend = await startBackend();
  });
});

it('serves the built client: hashed files for good, pages always fresh', async () => {
  const clientDir = await mkdtemp(join(tmpdir(), 'client-'));
  await mkdir(join(clientDir, 'assets'));
  await writeFile(join(clientDir, 'index.html'), '<title>Kelvano</title>');
  await writeFile(join(clientDir, 'assets/entry-1a2b.js'), 'start()');
  await backend.stop();
  backend = await startBackend({ clientDir });
  const get = async (path: string) => {
    const reply = await fetch(backend.url + path);
    return [reply.status, reply.headers.get('Cache-Control'), await reply.text()];
  };
  const page = [200, 'no-cache', '<title>Kelvano</title>'];
  for (const path of ['/', '/app', '/app/', '/app/index.html', '/app/some/page?exam=4']) {
    expect(await get(path), path).toEqual(page);
  }
  expect(await get('/app/assets/entry-1a2b.js')).toEqual([
    200,
    expect.stringContaining('immutable'),
    'start()',
  ]);
  for (const path of ['/app/assets/gone.js', '/app/..%2f..%2fpackage.json', '/package.json']) {
    expect((await get(path))[0], path).toBe(404);
  }
});
