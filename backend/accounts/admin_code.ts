/*
 * Puts a one-time code between an administrator's password and the session. The sign-in stores a
 * challenge and returns its token; with that, the client asks for a code and then trades both for
 * a welcome and a device token. Codes are filed under the challenge's token, so a code fits no
 * other challenge. Until the device token expires, sign-ins that send it skip all this.
 */
import { DAY, MINUTE } from '../labels';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import { body, family, text } from '../request';
import type { World } from '../world';
import { sendCode, spendCode } from './codes';
import { DEMO_MOBILES, newcomer, newToken, type Person } from './people';
import { welcome } from './user_reply';

/** The one-time code that an administrator needs after the password. */
export const adminCode = family();

const CHALLENGE_LASTS = 15 * MINUTE;
const TRUST_DAYS = 3;

adminCode.post('/auth/admin/otp/send', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const { challenge, person } = openChallenge(world, text(sent.challenge));
  const channel = text(sent.channel);
  const address = addresses(person)[channel];
  if (!address) refuse(422, 'এই পথে কোড পাঠানো যায় না।');
  // A challenge's token is no mobile number, so sendCode stores the code without sending a text
  // message.
  sendCode(world, 'admin', challenge.token);
  // Keeps the first two and last four characters: `01000000006` becomes `01••••0006`.
  return c.json({ channel, masked: address.replace(/(?<=^..).+(?=....$)/, '••••') });
});

adminCode.post('/auth/admin/otp/verify', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const { challenge, person } = openChallenge(world, text(sent.challenge));
  // A wrong code ends the request here, before the challenge is dropped, so it can be tried again.
  spendCode(world, 'admin', challenge.token, text(sent.code));
  drop(world.adminChallenges, (one) => one === challenge);
  const device = { token: newToken(), until: world.now() + TRUST_DAYS * DAY };
  person.trustedDevices.push(device);
  return c.json({ ...welcome(world, person), device_token: device.token });
});

export const isTrustedDevice = (world: World, person: Person, token: string) =>
  person.trustedDevices.some((device) => device.token === token && device.until > world.now());

/** What the sign-in answers in place of a token. */
export function adminChallenge(world: World, person: Person) {
  const until = world.now() + CHALLENGE_LASTS;
  const challenge = add(world.adminChallenges, { token: newToken(), personId: person.id, until });
  // Mobile comes before e-mail in addresses, so SMS is the default for whoever has a number.
  const channels = Object.keys(addresses(person)).map((channel) => ({ channel }));
  return {
    admin_otp_required: true,
    challenge: challenge.token,
    name: person.name,
    default_channel: channels[0]?.channel,
    channels,
    trust_days: TRUST_DAYS,
  };
}

export function addAdministratorWithCode(world: World): void {
  // Shares the first person's password, so the world must already have people.
  const { passwordHash, joinedAt } = world.people[0]!;
  const known = { passwordHash, joinedAt, isAdmin: true, needsAdminCode: true };
  const mobile = DEMO_MOBILES['administrator with code'];
  const own = { name: 'নাজমা বেগম', mobile, email: 'najma@example.com' };
  add(world.people, newcomer({ ...known, ...own }));
}

/**
 * An empty number or missing address adds no key, so the keys are the usable channels.
 */
const addresses = (person: Person): Record<string, string> => ({
  ...(person.mobile && { sms: person.mobile }),
  ...(person.email && { email: person.email }),
});

function openChallenge(world: World, token: string) {
  const challenge = world.adminChallenges.find((one) => one.token === token);
  const person = world.people.find(({ id }) => id === challenge?.personId);
  if (!challenge || !person || challenge.until < world.now()) {
    // The client returns to the sign-in page on the words "সময় শেষ".
    refuse(422, 'যাচাইয়ের সময় শেষ — আবার লগইন করুন।');
  }
  return { challenge, person };
}
