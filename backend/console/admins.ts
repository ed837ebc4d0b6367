/*
 * Lists the administrators, finds accounts by contact, and grants or takes away the admin right.
 * The right is a flag on the person, so the changes here act on the same records that the list
 * filters. Granting, creating and removing each check the caller's own password before they touch
 * a record.
 */
import { passwordFits } from '../accounts/passwords';
import type { Person } from '../accounts/people';
import { dateLabel } from '../labels';
import { add, recordById } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';
import { activeLabel, foundReply, lookup, openAccount, openedAccount } from './accounts';

/** Who may do everything here. */
export const adminDesk = adminFamily();

adminDesk.get('/admins', (c) => {
  const { world, admin } = c.var;
  const admins = world.people.filter(({ isAdmin }) => isAdmin);
  // Somebody never seen keeps null as last_seen_label, because && passes it through.
  return c.json({
    admins: admins.map((person) => ({
      ...foundReply(person),
      is_me: person === admin,
      joined_label: dateLabel(person.joinedAt),
      last_seen_label: person.lastSeenAt && activeLabel(world, person.lastSeenAt),
    })),
  });
});

adminDesk.post('/admins/lookup', async (c) =>
  c.json(lookup(c.var.world, text((await body(c)).contact))),
);

adminDesk.post('/admins', async (c) => {
  const { world, admin } = c.var;
  const sent = await body(c);
  needOwnPassword(admin, sent);
  // openAccount refuses a blocked account before either flag is set.
  Object.assign(openAccount(world, sent.user_id), { isAdmin: true, needsAdminCode: true });
  return c.json({});
});

adminDesk.post('/admins/create', async (c) => {
  const { world, admin } = c.var;
  const sent = await body(c);
  needOwnPassword(admin, sent);
  // With the empty default a missing mobile still goes through newMobile, which openedAccount
  // skips for undefined. A mobile that was sent overrides the default.
  const account = openedAccount(world, { mobile: '', ...sent });
  const added = add(world.people, { ...account, isAdmin: true, needsAdminCode: true });
  return c.json({ admin: foundReply(added) });
});

adminDesk.delete('/admins/:id', async (c) => {
  const { world, admin } = c.var;
  needOwnPassword(admin, await body(c));
  // Looked up without openAccount, so a blocked administrator can be removed too.
  const person = recordById(world.people, c.req.param('id'), 'অ্যাকাউন্টটি আর নেই।');
  // There is always one left who can let others in.
  if (person === admin) refuse(422, 'নিজেকে অ্যাডমিন থেকে বাদ দেওয়া যায় না।');
  // The account itself stays in the list of people.
  Object.assign(person, { isAdmin: false, needsAdminCode: false, trustedDevices: [] });
  return c.json({});
});

/**
 * Returns nothing on a match and leaves through refuse otherwise, so it has to run before the
 * first change.
 */
function needOwnPassword(admin: Person, sent: Record<string, unknown>): void {
  if (passwordFits(text(sent.current_password), admin.passwordHash)) return;
  refuse(422, 'আপনার পাসওয়ার্ড মেলেনি।');
}
