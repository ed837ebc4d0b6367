/*
 * Works out who a campaign goes to from the sources and exclusions that the client sends. Each
 * source becomes a list of contacts, the lists are merged by mobile number, then the exclusions
 * are taken out, and last those who were written to recently. That order decides under which
 * heading a person is counted, so the figures of the preview depend on it. The number is the
 * identity throughout: accounts, guests and pasted numbers meet on it, and a name is looked up
 * where a source has none.
 */
import { asList, asMap, asText } from '../../../src/util/parse';
import type { Person } from '../../accounts/people';
import { examById } from '../../exams/exams';
import { DAY } from '../../labels';
import { refuse } from '../../refusal';
import { text } from '../../request';
import type { World } from '../../world';
import { numbersOf } from './number_file';

/** Somebody with a phone, as a campaign needs to know them. */
export interface Contact {
  mobile: string;
  name: string;
}

/**
 * Serves both lists below. The members are worked out from the world at each call, so a count
 * follows the people as they change.
 */
interface Group {
  key: string;
  label: string;
  members: (world: World) => Contact[];
}

/**
 * People without a number are left out here, so the groups built on this need no check of their
 * own.
 */
const people = (world: World, is: (person: Person) => boolean = () => true): Contact[] =>
  world.people.filter((person) => person.mobile && is(person));

/** Whom a campaign can go to by their kind. */
export const GROUPS: readonly Group[] = [
  { key: 'all', label: 'সব ব্যবহারকারী', members: (world) => people(world) },
  { key: 'premium', label: 'প্রিমিয়াম', members: (world) => people(world, (one) => one.isPremium) },
  { key: 'free', label: 'ফ্রি', members: (world) => people(world, (one) => !one.isPremium) },
  {
    key: 'recent',
    label: 'নতুন (৩০ দিন)',
    members: (world) => people(world, ({ joinedAt }) => joinedAt > world.now() - 30 * DAY),
  },
  { key: 'guests', label: 'গেস্ট পরীক্ষার্থী', members: ({ guests }) => guests },
];

/** Who paid, who was given a seat, and the numbers that the money came from. */
export function buyers(world: World): Contact[] {
  // Only approved purchases and active seats count. If somebody with an account on one number paid
  // from another, both numbers are in the result, so excluding buyers catches either phone.
  const paid = world.coursePurchases.filter(({ status }) => status === 'APPROVED');
  const seats = world.seats.filter(({ status }) => status === 'ACTIVE');
  const ids = new Set([...paid, ...seats].map(({ personId }) => personId));
  const numbers = new Set([
    ...paid.map(({ senderNumber }) => senderNumber),
    ...seats.flatMap(({ mobile }) => mobile ?? []),
    ...people(world, ({ id }) => ids.has(id)).map(({ mobile }) => mobile),
  ]);
  // Empty numbers are dropped after the merge, as a purchase may have no sender's number to give.
  return [...numbers].filter(Boolean).map((mobile) => ({ mobile, name: nameOf(world, mobile) }));
}

/** Whom it can leave out by their kind. */
export const EXCLUDES: readonly Group[] = [
  { key: 'bought', label: 'কোর্স কিনেছেন', members: buyers },
  {
    key: 'staff',
    label: 'শিক্ষক ও অ্যাডমিন',
    members: (world) => people(world, ({ isAdmin, isChecker }) => isAdmin || isChecker),
  },
];

/**
 * Accounts come before guests, so a number in both gets the account's name. An unknown number
 * gives an empty name.
 */
export function nameOf({ people, guests }: World, mobile: string): string {
  const isTheirs = (one: Contact) => one.mobile === mobile;
  return (people.find(isTheirs) ?? guests.find(isTheirs))?.name ?? '';
}

/** Who has sat an exam, with an account or without one. */
export function participants(world: World, examId: unknown): Contact[] {
  const exam = examById(world, examId);
  // Compared with the id of the exam that was found, not with the client's value, whose type is
  // unknown. The sets below make one contact of a person with several attempts.
  const takers = world.attempts.filter((attempt) => attempt.examId === exam.id);
  const [persons, guests] = [
    new Set(takers.map(({ personId }) => personId)),
    new Set(takers.map(({ guestId }) => guestId)),
  ];
  return [
    ...people(world, ({ id }) => persons.has(id)),
    ...world.guests.filter(({ id }) => guests.has(id)),
  ];
}

/**
 * The last two are filled for pasted numbers alone. For an uploaded file the invalid ones were
 * already told when it was read.
 */
interface Source {
  label: string;
  contacts: Contact[];
  invalid?: string[];
  duplicate?: number;
}

/** One source of those that the client sends. */
function sourceOf(world: World, sent: unknown): Source {
  const { type, source, meta, text: pasted, token } = asMap(sent);
  const named = (numbers: string[]) =>
    numbers.map((mobile) => ({ mobile, name: nameOf(world, mobile) }));
  // Has to stand before the general case: 'exam' is no key in GROUPS and would be refused there.
  if (type === 'users' && source === 'exam') {
    const { exam_event_id: id } = asMap(meta);
    return { label: examById(world, id).title, contacts: participants(world, id) };
  }
  if (type === 'users') {
    const group = GROUPS.find(({ key }) => key === source) ?? refuse(422, 'দলটি চেনা যায়নি।');
    return { label: group.label, contacts: group.members(world) };
  }
  if (type === 'paste') {
    // The rest of the result carries the duplicates and the invalid entries into the source, so
    // audienceOf can add them up.
    const { numbers, ...more } = numbersOf(text(pasted).split(/[\n,;]/));
    return { ...more, label: 'পেস্ট করা', contacts: named(numbers) };
  }
  // Whatever is neither users nor paste is taken for a file and must have a known token.
  const file = world.numberFiles.find((one) => one.token === token);
  if (!file) refuse(422, 'ফাইলটি আর নেই — আবার বেছে নিন।');
  return { label: file.name, contacts: named(file.numbers) };
}

/** What keeps people out, each with the words for it. */
function exclusionsOf(world: World, sent: unknown): { label: string; mobiles: Set<string> }[] {
  // What remains after the two named fields are the switches by kind, such as bought or staff, and
  // just a plain true turns one on.
  const { user_ids, text: typed, ...groups } = asMap(sent);
  const ids = asList(user_ids);
  const of = (label: string, contacts: Contact[]) => ({
    label,
    mobiles: new Set(contacts.map(({ mobile }) => mobile)),
  });
  // The order counts: audienceOf credits a person to the first of these that holds them.
  return [
    ...EXCLUDES.filter(({ key }) => groups[key] === true).map(({ label, members }) =>
      of(label, members(world)),
    ),
    ...(ids.length > 0
      ? [
          of(
            'বেছে বাদ',
            people(world, ({ id }) => ids.includes(id)),
          ),
        ]
      : []),
    ...(asText(typed).trim()
      ? [
          of(
            'নম্বর দিয়ে বাদ',
            numbersOf([asText(typed)]).numbers.map((mobile) => ({ mobile, name: '' })),
          ),
        ]
      : []),
  ];
}

/** Everybody once whom the sources name, without those who are to be left out. */
export function audienceOf(world: World, sent: Record<string, unknown>) {
  const sources = asList(sent.sources).map((one) => sourceOf(world, one));
  if (sources.length === 0) refuse(422, 'কাকে পাঠাবেন সেটা বাছুন।');
  const exclusions = exclusionsOf(world, sent.exclude);
  const all = new Map<string, Contact>();
  for (const { mobile, name } of sources.flatMap(({ contacts }) => contacts)) {
    // The first name found stays, and a later source can only fill an empty one. Fresh objects are
    // stored, so nothing else of a person's account gets into the preview's sample.
    if (!all.get(mobile)?.name) all.set(mobile, { mobile, name });
  }
  const named = sources.reduce((sum, { contacts }) => sum + contacts.length, 0);
  const excludedBy = exclusions.map(({ label, mobiles }) => {
    // delete answers true only if the number was still there. A buyer who is also on the staff
    // therefore counts once, under the buyers, and people whom no source named do not count.
    const count = [...mobiles].filter((mobile) => all.delete(mobile)).length;
    return { label, count };
  });
  // Taken between the two removals, so that the recently written to are counted apart from the
  // excluded.
  const before = all.size;
  const excluded = excludedBy.reduce((sum, { count }) => sum + count, 0);
  for (const mobile of writtenTo(world, sent.skip_recent_days)) all.delete(mobile);
  // Say two sources name 10 and 5 people and share 3: the map holds 12. With 2 excluded, before is
  // 10, and 15 - 10 - 2 gives the 3 duplicates. Repeats within a pasted text are added, as
  // numbersOf has already merged them. The rules keep every exclusion asked for, even one that
  // caught nobody.
  return {
    contacts: [...all.values()],
    duplicate:
      named - before - excluded + sources.reduce((sum, { duplicate = 0 }) => sum + duplicate, 0),
    suppressed: before - all.size,
    excluded,
    excludedBy: excludedBy.filter(({ count }) => count > 0),
    invalid: sources.flatMap(({ invalid = [] }) => invalid),
    breakdown: sources.map(({ label, contacts }) => ({ label, count: contacts.length })),
    name: sources.map(({ label }) => label).join(' + '),
    rules: exclusions.map(({ label }) => label),
  };
}

/** Who has had an advertisement in the last days, by whatever way. */
function writtenTo(world: World, days: unknown): string[] {
  // Without a number of days nobody is held back.
  if (typeof days !== 'number') return [];
  const since = world.now() - days * DAY;
  // Texts are looked up in the log and WhatsApp messages in the campaigns' recipients. A number
  // may come up in both, which does no harm, as deleting it twice counts once.
  return [
    ...world.textMessages.filter(
      ({ type, status, at }) => type === 'marketing' && status === 'sent' && at > since,
    ),
    ...world.campaigns
      .flatMap(({ recipients }) => recipients)
      .filter(({ status, sentAt }) => status === 'sent' && (sentAt ?? 0) > since),
  ].map(({ mobile }) => mobile);
}
