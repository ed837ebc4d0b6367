/*
 * Drives the account routes of a running backend and checks the replies, whose status and fields
 * arrive in one object. Each test gets a backend of its own, so changed passwords, codes and
 * sessions do not reach the next. Within a test the order matters: tokens, challenges and setup
 * passes from one reply feed the next call. The tests read the one-time code from the backend's
 * world, and one of them moves its clock to let a code run out.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { ask as send } from '../testing';
import { DEMO_MOBILES, DEMO_PASSWORD } from './people';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

/** The keys that the tests carry on with. */
interface Reply {
  /**
   * Typed as present in every reply, though a call fills only some of them; the others are
   * undefined.
   */
  token: string;
  user: { id: number };
  challenge: string;
  device_token: string;
  setup_token: string;
}

const ask = (call: string, body?: unknown, token?: string) =>
  send<Reply>(backend, call, body, token);

const signIn = (identifier: string = DEMO_MOBILES.student, password = DEMO_PASSWORD) =>
  ask('POST /auth/login', { identifier, password });

describe('signing in', () => {
  it('takes the number, however it is typed, or the e-mail address', async () => {
    // contactOf strips blanks, dashes and the prefix, so `+88 01000-000001` becomes `01000000001`;
    // an address is put in lower case.
    for (const identifier of ['01000000001', '+88 01000-000001', 'Tania@example.com']) {
      expect(await signIn(identifier)).toMatchObject({ status: 200, user: { id: 1 } });
    }
    // A wrong password, an unknown number and a request without a body must all end in the same
    // kind of refusal.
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
    // A second person's session shows that signing out everywhere ends just the sessions of the
    // one who asked.
    const other = await signIn(DEMO_MOBILES['second student']);
    expect(await ask('GET /me', undefined, token)).toMatchObject({ name: 'তানিয়া রহমান' });
    await ask('POST /auth/logout-all', undefined, token);
    expect(await ask('GET /me', undefined, token)).toMatchObject({
      status: 401,
      code: 'SESSION_EXPIRED',
    });
    // Without a token there was no session to expire, so the reply must not claim one.
    expect(await ask('GET /me')).not.toHaveProperty('code');
    expect(await ask('GET /me', undefined, other.token)).toMatchObject({ status: 200, id: 2 });
  });

  it('asks an administrator for a code once per device', async () => {
    const identifier = DEMO_MOBILES['administrator with code'];
    const { challenge, ...asked } = await signIn(identifier);
    expect(asked).toMatchObject({ admin_otp_required: true, default_channel: 'sms' });
    expect(asked).not.toHaveProperty('token');

    const code = backend.world.oneTimeCode;
    const verify = () => ask('POST /auth/admin/otp/verify', { challenge, code });
    // The typed code is right, but nothing was sent for this challenge yet, so there is no code to
    // spend.
    expect(await verify(), 'no code was sent').toMatchObject({ status: 422 });
    await ask('POST /auth/admin/otp/send', { challenge, channel: 'email' });
    const { device_token, user } = await verify();
    expect(user).toMatchObject({ is_admin: true });
    // The first success dropped the challenge, so the same request finds nothing to open.
    expect(await verify(), 'used up').toMatchObject({ status: 422 });

    // The device token spares the second code. With an unknown one the password is still right,
    // but a challenge comes back instead of a token.
    const again = { identifier, password: DEMO_PASSWORD, device_token };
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
  // Sends the right code for the newcomer unless a field is overridden; road chooses between
  // registering and the forgotten password.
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
    // Five characters are one short of the least length, six. The refusals leave the setup pass
    // good, which the accepted try below relies on.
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
    // The code itself is right both times, but first the contact and then the purpose is not the
    // one it was sent for.
    expect(await verify({ contact: '01000000098' })).toMatchObject({ status: 422 });
    expect(await verify({}, 'password')).toMatchObject({ status: 422 });

    // Codes last ten minutes, so eleven is too late. The clock stays ahead for the rest of the
    // test, and later codes are both sent and checked by it.
    backend.world.now = () => Date.now() + 11 * 60_000;
    expect(await verify(), 'too late').toMatchObject({ status: 422 });

    await ask('POST /auth/resend', { contact, purpose: 'register' });
    // Five wrong tries reach the limit, so the sixth is refused although its code is right. This
    // needs a one-time code other than `000000`.
    for (let tries = 0; tries < 5; tries++) await verify({ code: '000000' });
    expect(await verify(), 'right after five wrong ones').toMatchObject({ status: 422 });

    // Sending again replaces the code and starts its count of wrong tries at zero.
    await ask('POST /auth/resend', { contact, purpose: 'register' });
    expect(await verify()).toHaveProperty('setup_token');
    expect(await verify(), 'used up').toMatchObject({ status: 422 });
  });

  it('replaces a forgotten password', async () => {
    // Hides the newcomer's number from above, which verify still uses by default, so it must be
    // given the contact here.
    const contact = DEMO_MOBILES.student;
    const unknown = await ask('POST /auth/password/forgot', { contact: '01000000098' });
    expect(unknown).toMatchObject({ status: 422, message: expect.any(String) });
    await ask('POST /auth/password/forgot', { contact });
    const { setup_token } = await verify({ contact }, 'password');
    const password = 'notun-chabi';
    const passwords = { password, password_confirmation: password };
    // The pass was granted to the student, so it must not reset the administrator's password. This
    // refusal leaves it good for the real reset that follows.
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
  // Each entry breaks one rule: a blank name, a taken address, an unknown track, a taken number, a
  // wrong current password and a new one that is too short.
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
  // Leaving the address out keeps the old one, while null for the track clears it.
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
  // Once confirmed, the new number must lead to the same person, not to a new account.
  expect(await signIn(mobile)).toMatchObject({ user: { id: 1 } });
});
