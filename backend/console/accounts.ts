import { ago } from '../../src/util/dates';
import { ascii } from '../../src/util/digits';
import { newEmail, newMobile } from '../accounts/new_contacts';
import { newPasswordHash } from '../accounts/passwords';
import { contactOf, isBlocked, newcomer, type Person, personByContact } from '../accounts/people';
import { DAY, dateLabel } from '../labels';
import { recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { text } from '../request';
import type { World } from '../world';

/** Who has this mobile number or e-mail address, and what a new account would start with. */
export function lookup(world: World, typed: string) {
  const contact = contactOf(ascii(typed));
  const person = personByContact(world, contact);
  const isEmail = contact.includes('@');
  return {
    user: person ? foundReply(person) : null,
    mobile: isEmail ? null : contact,
    email: isEmail ? contact : null,
  };
}

export const foundReply = (person: Person) => ({
  id: person.id,
  name: person.name,
  mobile: person.mobile || null,
  email: person.email,
  is_admin: person.isAdmin,
  is_checker: person.isChecker,
  blocked: isBlocked(person),
});

/** The account that a body or path names, unless it is shut out. */
export function openAccount(world: World, id: unknown): Person {
  const person = recordById(world.people, id, 'অ্যাকাউন্টটি আর নেই।');
  return isBlocked(person) ? refuse(422, 'অ্যাকাউন্টটি ব্লক করা।') : person;
}

/** An account that somebody else opens, with the password that they will tell. */
export function openedAccount(world: World, sent: Record<string, unknown>): Omit<Person, 'id'> {
  const name = text(sent.name).trim();
  if (!name) refuseField('name', 'নাম লিখুন।');
  return newcomer({
    name,
    mobile: sent.mobile === undefined ? '' : newMobile(world, sent.mobile),
    email: newEmail(world, sent.email),
    passwordHash: newPasswordHash(text(sent.password)),
    joinedAt: world.now(),
  });
}

/** ‘৫ মিনিট আগে’, and the day itself once that was a month. */
export const activeLabel = (world: World, at: number): string =>
  world.now() - at < 30 * DAY ? ago(new Date(at), new Date(world.now())) : dateLabel(at);
