import { ascii } from '../../src/util/digits';
import { newEmail, newMobile } from '../accounts/new_contacts';
import { newPasswordHash, passwordFits } from '../accounts/passwords';
import { contactOf, newcomer, type Person, personByContact } from '../accounts/people';
import { isBlocked } from '../exams/integrity';
import { dateLabel } from '../labels';
import { add, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import { activeLabel } from './students';

/** Who may do everything here. */
export const adminDesk = adminFamily();

adminDesk.get('/admins', (c) => {
  const { world, admin } = c.var;
  const admins = world.people.filter(({ isAdmin }) => isAdmin);
  return c.json({
    admins: admins.map((person) => ({
      ...foundReply(world, person),
      is_me: person === admin,
      joined_label: dateLabel(person.joinedAt),
      last_seen_label: person.lastSeenAt && activeLabel(world, person.lastSeenAt),
    })),
  });
});

adminDesk.post('/admins/lookup', async (c) =>
  c.json(lookup(c.var.world, text((await body(c)).contact))),
);

/** Who has this mobile number or e-mail address, and what a new account would start with. */
export function lookup(world: World, typed: string) {
  const contact = contactOf(ascii(typed));
  const person = personByContact(world, contact);
  const isEmail = contact.includes('@');
  return {
    user: person ? foundReply(world, person) : null,
    mobile: isEmail ? null : contact,
    email: isEmail ? contact : null,
  };
}

const foundReply = (world: World, person: Person) => ({
  id: person.id,
  name: person.name,
  mobile: person.mobile || null,
  email: person.email,
  is_admin: person.isAdmin,
  is_checker: person.isChecker,
  blocked: isBlocked(world, person),
});

/** The account that a body or path names, unless it is shut out. */
export function openAccount(world: World, id: unknown): Person {
  const person = recordById(world.people, id, 'অ্যাকাউন্টটি আর নেই।');
  return isBlocked(world, person) ? refuse(422, 'অ্যাকাউন্টটি ব্লক করা।') : person;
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

adminDesk.post('/admins', async (c) => {
  const { world, admin } = c.var;
  const sent = await body(c);
  needOwnPassword(admin, sent);
  Object.assign(openAccount(world, sent.user_id), { isAdmin: true, needsAdminCode: true });
  return c.json({});
});

adminDesk.post('/admins/create', async (c) => {
  const { world, admin } = c.var;
  const sent = await body(c);
  needOwnPassword(admin, sent);
  const account = openedAccount(world, { mobile: '', ...sent });
  const added = add(world.people, { ...account, isAdmin: true, needsAdminCode: true });
  return c.json({ admin: foundReply(world, added) });
});

adminDesk.delete('/admins/:id', async (c) => {
  const { world, admin } = c.var;
  needOwnPassword(admin, await body(c));
  const person = recordById(world.people, c.req.param('id'), 'অ্যাকাউন্টটি আর নেই।');
  // There is always one left who can let others in.
  if (person === admin) refuse(422, 'নিজেকে অ্যাডমিন থেকে বাদ দেওয়া যায় না।');
  Object.assign(person, { isAdmin: false, needsAdminCode: false, trustedDevices: [] });
  return c.json({});
});

function needOwnPassword(admin: Person, sent: Record<string, unknown>): void {
  if (passwordFits(text(sent.current_password), admin.passwordHash)) return;
  refuse(422, 'আপনার পাসওয়ার্ড মেলেনি।');
}
