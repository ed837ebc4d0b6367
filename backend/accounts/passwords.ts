import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { refuse } from '../refusal';

const KEY_LENGTH = 32;
const SHORTEST = 6;

/** Salt and scrypt hash, in one text. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(password, salt, KEY_LENGTH).toString('hex')}`;
}

export function passwordFits(password: string, hash: string): boolean {
  const [salt = '', key = ''] = hash.split(':');
  const given = scryptSync(password, Buffer.from(salt, 'hex'), KEY_LENGTH);
  return timingSafeEqual(given, Buffer.from(key, 'hex'));
}

/** Salt and hash of a password that somebody chooses, which has to be long enough. */
export function newPasswordHash(password: string): string {
  if (password.length < SHORTEST) refuse(422, 'পাসওয়ার্ড অন্তত ৬ অক্ষরের হতে হবে।');
  return hashPassword(password);
}
