/*
 * Creates accounts and replaces forgotten passwords, both in three steps. The first call sends a
 * code to the contact, verify trades that code for a setup token, and the last call takes the
 * token with the new password and signs the person in. Between the calls the world's lists hold
 * the state: registrations keeps the name and email of who is joining, setupPasses what the last
 * step needs. A person is added only in that last step, so a newcomer who gives up leaves no
 * account.
 */
import { add, drop } from '../records';
import { refuse, refuseField } from '../refusal';
import { type Asked, body, family, text } from '../request';
import { grantSetup, sendCode, setupPass, spendCode } from './codes';
import { newEmail, newMobile } from './new_contacts';
import { newPasswordHash } from './passwords';
import { contactOf, newcomer, personByContact } from './people';
import { welcome } from './user_reply';

/** Joining, and a forgotten password: both go by contact, code, new password. */
export const registration = family();

registration.post('/auth/register/start', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const name = text(sent.name).trim();
  if (!name) refuseField('name', 'নাম লিখুন।');
  const contact = newMobile(world, sent.contact);
  const email = newEmail(world, sent.email);
  // Starting again replaces the earlier entry, so a contact has at most one here, and the name and
  // email sent last are the ones used.
  drop(world.registrations, (earlier) => earlier.contact === contact);
  add(world.registrations, { contact, name, email });
  sendCode(world, 'register', contact);
  return c.json({ message: 'কোড পাঠানো হয়েছে।' });
});

registration.post('/auth/password/forgot', async (c) => {
  const { world } = c.var;
  const contact = contactOf(text((await body(c)).contact));
  if (!personByContact(world, contact)) refuse(422, 'এই নম্বর বা ইমেইলে কোনো অ্যাকাউন্ট নেই।');
  sendCode(world, 'reset', contact);
  return c.json({ message: 'কোড পাঠানো হয়েছে।' });
});

registration.post('/auth/resend', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const contact = contactOf(text(sent.contact));
  const purpose = text(sent.purpose);
  // The purpose is whatever text the client sent. Anything but these two names, such as 'mobile',
  // gives false and is refused below, so sendCode gets only a purpose that has something to go on
  // with.
  const isUnderWay =
    purpose === 'register'
      ? world.registrations.some((one) => one.contact === contact)
      : purpose === 'reset' && personByContact(world, contact);
  if (!isUnderWay) refuse(422, 'শুরু থেকে আবার চেষ্টা করুন।');
  sendCode(world, purpose, contact);
  return c.json({ message: 'কোড পাঠানো হয়েছে।' });
});

registration.post('/auth/register/verify', (c) => verify(c, 'register'));
registration.post('/auth/password/verify', (c) => verify(c, 'reset'));

async function verify(c: Asked, purpose: 'register' | 'reset') {
  const { world } = c.var;
  const sent = await body(c);
  const contact = contactOf(text(sent.contact));
  spendCode(world, purpose, contact, text(sent.code));
  return c.json({ setup_token: grantSetup(world, purpose, contact) });
}

registration.post('/auth/register/set-password', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const contact = contactOf(text(sent.contact));
  const pass = setupPass(world, 'register', contact, text(sent.setup_token));
  // Comes before anything is added or dropped here: if the two passwords differ, the registration
  // stays in its list and the client can send the form again.
  const passwordHash = newPassword(sent);
  const told = world.registrations.find((one) => one.contact === contact);
  if (!told) refuse(422, 'শুরু থেকে আবার চেষ্টা করুন।');
  // Somebody may have been faster with either.
  const mobile = newMobile(world, contact);
  const email = newEmail(world, told.email);
  const joined = { name: told.name, email, mobile, passwordHash, joinedAt: world.now() };
  const person = add(world.people, newcomer(joined));
  drop(world.registrations, (one) => one === told);
  drop(world.setupPasses, (one) => one === pass);
  return c.json(welcome(world, person));
});

registration.post('/auth/password/reset', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const contact = contactOf(text(sent.contact));
  const pass = setupPass(world, 'reset', contact, text(sent.setup_token));
  const person = personByContact(world, contact);
  if (!person) refuse(422, 'শুরু থেকে আবার চেষ্টা করুন।');
  person.passwordHash = newPassword(sent);
  drop(world.setupPasses, (one) => one === pass);
  return c.json(welcome(world, person));
});

/** The hash of the new password, typed the same twice. */
function newPassword(sent: Record<string, unknown>): string {
  const password = text(sent.password);
  const hash = newPasswordHash(password);
  // Compared as it was sent, without text(): a confirmation that is missing is undefined, equals
  // no string and is refused.
  if (sent.password_confirmation !== password) refuse(422, 'দুইবার লেখা পাসওয়ার্ড এক নয়।');
  return hash;
}
