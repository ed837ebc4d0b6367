/*
 * Checks contact and password and answers with a welcome or, where an administrator's device is
 * not trusted, a challenge for a code.
 */
import { refuse } from '../refusal';
import { body, family, signedIn, text } from '../request';
import { adminChallenge, isTrustedDevice } from './admin_code';
import { passwordFits } from './passwords';
import { contactOf, endSessions, personByContact } from './people';
import { userReply, welcome } from './user_reply';

/** Signing in, signing out everywhere, and who one is. */
export const account = family();

account.post('/auth/login', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const person = personByContact(world, contactOf(text(sent.identifier)));
  // An unknown contact and a wrong password share one answer, which does not tell whether the
  // account exists.
  if (!person || !passwordFits(text(sent.password), person.passwordHash)) {
    refuse(401, 'নম্বর/ইমেইল বা পাসওয়ার্ড মেলেনি।');
  }
  if (person.needsAdminCode && !isTrustedDevice(world, person, text(sent.device_token))) {
    return c.json(adminChallenge(world, person));
  }
  return c.json(welcome(world, person));
});

account.get('/me', (c) => c.json(userReply(c.var.world, signedIn(c))));

account.post('/auth/logout-all', (c) => {
  // This ends the session that the request came with, too.
  endSessions(c.var.world, signedIn(c));
  return c.json({});
});
