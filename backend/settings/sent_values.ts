import { mobileIn } from '../../src/util/mobile_numbers';
import { refuse } from '../refusal';
import { text } from '../request';

/** All that is kept of a key: enough to know it again. */
export const hintOf = (key: string): string => `••••${key.slice(-4)}`;

/** A price as it was sent, or the one that stands where none was. */
export function sentRate(sent: unknown, stored: number): number {
  if (sent === undefined) return stored;
  return typeof sent === 'number' && sent >= 0 ? sent : refuse(422, 'দামটি ঠিক নয়।');
}

/** A number as people type it, as eleven plain digits. */
export const sentMobile = (sent: unknown): string =>
  mobileIn(text(sent)) ?? refuse(422, 'সঠিক মোবাইল নম্বর দিন।');
