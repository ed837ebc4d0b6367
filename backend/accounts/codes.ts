import { MINUTE } from '../labels';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import { CODE_MESSAGE, sendMessage } from '../settings/text_messages';
import type { World } from '../world';
import { newToken } from './people';

const CODE_LASTS = 10 * MINUTE;
const SETUP_LASTS = 30 * MINUTE;
const WRONG_TRIES = 5;

/** A code on its way to somebody: good once, for one purpose. */
export interface OneTimeCode {
  id: number;
  purpose: string;
  /** Whom it was sent to; the administrator's code hangs on the challenge instead. */
  contact: string;
  sentAt: number;
  wrongTries: number;
}

/** The right to set a password, earned with a code. */
export interface SetupPass {
  id: number;
  purpose: string;
  contact: string;
  token: string;
  until: number;
}

/** What a newcomer told before the number was confirmed. */
export interface Registration {
  id: number;
  contact: string;
  name: string;
  email: string | null;
}

/** Sends a new code; the one before it is void. */
export function sendCode(world: World, purpose: string, contact: string): void {
  drop(world.codes, (code) => code.purpose === purpose && code.contact === contact);
  add(world.codes, { purpose, contact, sentAt: world.now(), wrongTries: 0 });
  if (!/^01\d{9}$/.test(contact)) return;
  const type = purpose === 'reset' ? 'password' : 'otp';
  sendMessage(world, { mobile: contact, type, message: CODE_MESSAGE });
}

/** Uses up the code that was sent to this contact for this purpose, or refuses. */
export function spendCode(world: World, purpose: string, contact: string, typed: string): void {
  const sent = world.codes.find((code) => code.purpose === purpose && code.contact === contact);
  if (!sent || world.now() - sent.sentAt > CODE_LASTS) {
    refuse(422, 'কোডের মেয়াদ নেই — নতুন কোড নিন।');
  }
  if (sent.wrongTries >= WRONG_TRIES) refuse(422, 'অনেকবার ভুল হয়েছে — নতুন কোড নিন।');
  if (typed !== world.oneTimeCode) {
    sent.wrongTries += 1;
    refuse(422, 'কোডটি ঠিক নয় — মিলিয়ে আবার লিখুন।');
  }
  drop(world.codes, (code) => code === sent);
}

export function grantSetup(world: World, purpose: string, contact: string): string {
  const token = newToken();
  add(world.setupPasses, { purpose, contact, token, until: world.now() + SETUP_LASTS });
  return token;
}

/** The pass stays good until a password was accepted, so that a refused one can be mended. */
export function setupPass(world: World, purpose: string, contact: string, token: string) {
  const pass = world.setupPasses.find(
    (pass) => pass.token === token && pass.purpose === purpose && pass.contact === contact,
  );
  if (!pass || pass.until < world.now()) refuse(422, 'সময় পেরিয়ে গেছে — আবার কোড নিয়ে শুরু করুন।');
  return pass;
}
