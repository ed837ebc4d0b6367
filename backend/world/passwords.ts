/*
 * Hashes passwords with scrypt, and checks one by deriving its key again with the salt stored
 * beside the hash.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const KEY_LENGTH = 32;

/** Salt and scrypt hash, in one text. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(password, salt, KEY_LENGTH).toString('hex')}`;
}

export function passwordFits(password: string, hash: string): boolean {
  const [salt = '', key = ''] = hash.split(':');
  const given = scryptSync(password, Buffer.from(salt, 'hex'), KEY_LENGTH);
  // Throws on unequal lengths, so the stored key must have KEY_LENGTH bytes.
  return timingSafeEqual(given, Buffer.from(key, 'hex'));
}
