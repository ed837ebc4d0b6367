import { refuse, refuseField } from '../refusal';
import { text } from '../request';
import type { World } from '../world';
import { contactOf, type Person, personByContact } from './people';

/** The number in the form in which it is kept; refused when it is none, or somebody else's. */
export function newMobile(world: World, sent: unknown, owner?: Person): string {
  const mobile = contactOf(text(sent));
  if (!/^01\d{9}$/.test(mobile)) refuse(422, 'সঠিক মোবাইল নম্বর দিন।');
  if (isTaken(world, mobile, owner)) refuse(422, 'এই নম্বরে অ্যাকাউন্ট আছে।');
  return mobile;
}

/**
 * The e-mail address in the form in which it is kept, which may be missing; refused when it is none, or
 * somebody else's.
 */
export function newEmail(world: World, sent: unknown, owner?: Person): string | null {
  const email = contactOf(text(sent));
  if (!email) return null;
  if (!/^\S+@\S+\.\S+$/.test(email)) refuseField('email', 'সঠিক ইমেইল দিন।');
  if (isTaken(world, email, owner)) refuseField('email', 'এই ইমেইলে অ্যাকাউন্ট আছে।');
  return email;
}

const isTaken = (world: World, contact: string, owner: Person | undefined) =>
  ![undefined, owner].includes(personByContact(world, contact));
