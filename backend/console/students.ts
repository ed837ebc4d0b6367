/*
 * Serves a searchable list of everybody with an account, a lookup by mobile number and a page
 * about one person. List and page take spending and last activity from the same kind of row, which
 * is worked out from papers and payments at the first request for it and then kept for the rest of
 * that call. Filter, order and reply therefore see the same figures.
 */
import { ascii } from '../../src/util/digits';
import { searchMatch } from '../../src/util/search';
import { contactOf, isBlocked, type Person } from '../accounts/people';
import { userReply } from '../accounts/user_reply';
import { DAY, dateLabel } from '../labels';
import { pageOf } from '../paging';
import { average } from '../progress/papers';
import { summaryOf } from '../progress/report';
import { recordById } from '../records';
import { isCounted } from '../removal';
import { adminFamily } from '../request';
import type { World } from '../world';
import { activeLabel } from './accounts';
import { allPapers } from './past_papers';
import { type Payment, paymentsOf, spentByPerson } from './payments';

/** Everybody with an account, for who looks somebody up. */
export const studentDesk = adminFamily();

studentDesk.get('/students', (c) => {
  const { world } = c.var;
  const { q = '', filter = '', sort = '' } = c.req.query();
  const row = rowsOf(world);
  // `filter` makes a new array, so the sorts in place leave `world.people` as it is. The text
  // search comes before the filter, which spares working out rows for people who do not match.
  // Without a filter, `?? true` keeps everybody.
  const picked = world.people
    .filter((person) => isFound(person, q) && (FILTERS[filter]?.(row(person), world) ?? true))
    .sort((a, b) => b.joinedAt - a.joinedAt || b.id - a.id);
  const order = SORTS[sort];
  // Sorting is stable, so equal rows keep the order by joining date from the step before. That is
  // why the three sorts must run in this sequence.
  if (order) picked.sort((a, b) => order(row(a), row(b)));
  // Who types a number as it stands on somebody's page wants that one.
  const id = Number(ascii(q.trim()));
  // For the query 12, person 12 counts as 1 and everybody else as 0, which moves that person to
  // the front and leaves the rest alone. Words give NaN, which equals no id, so nothing moves.
  picked.sort((a, b) => Number(b.id === id) - Number(a.id === id));
  return c.json(pageOf(c, picked, (person) => rowReply(world, row(person))));
});

studentDesk.get('/students/by-mobile/:mobile', (c) => {
  const asked = contactOf(c.req.param('mobile'));
  const found = c.var.world.people.filter(({ mobile }) => mobile === asked);
  return c.json({ user_ids: found.map(({ id }) => id) });
});

studentDesk.get('/students/:id', (c) => {
  const { world } = c.var;
  const person = recordById(world.people, c.req.param('id'), 'এই শিক্ষার্থীকে পাওয়া যায়নি।');
  // The list counts these same papers, past ones included, so the figures of both agree.
  const { report } = summaryOf(world, person, allPapers(world, person));
  const payments = paymentsOf(world, person);
  // Even for one person this first adds up everybody's payments.
  const { lastActiveAt, spent } = rowsOf(world)(person);
  return c.json({
    user: {
      ...userReply(world, person),
      target_track: userReply(world, person).target_track || null,
      blocked: isBlocked(person),
      blocked_reason: person.block?.reason ?? null,
      last_active_label: lastActiveAt && activeLabel(world, lastActiveAt),
    },
    stats: { ...report.stats, spent },
    growth: report.growth,
    payments: payments.map(paymentReply),
    attempts: report.attempts,
  });
});

/** One person with the figures of the desk; each is worked out when it is asked for. */
interface Row {
  person: Person;
  exams: number;
  average: number | undefined;
  /**
   * Approved payments that have not been removed.
   */
  spent: number;
  lastActiveAt: number | null;
}

function rowsOf(world: World): (person: Person) => Row {
  // Summed once, outside the returned function, so that a row needs only a lookup and not a walk
  // through all payments.
  const spent = spentByPerson(world);
  // Sorting asks for the same row many times. The map lives as long as the returned function, so a
  // new call of `rowsOf` starts with fresh figures.
  const rows = new Map<Person, Row>();
  return (person) => {
    const known = rows.get(person);
    if (known) return known;
    const papers = allPapers(world, person);
    // Hidden papers and those without an exam stay out of the average, yet they still count in
    // `exams` if their kind fits.
    const marked = papers.filter(({ exam, isHidden }) => exam !== null && !isHidden);
    // The first paper is the latest. Somebody with neither date gets null below, since `Math.max`
    // of nothing would be -Infinity.
    const seen = [person.lastSeenAt, papers[0]?.at].filter((at) => at != null);
    const row = {
      person,
      exams: papers.filter(({ kind }) => kind === 'EXAM').length,
      average: average(marked.map(({ percent }) => percent)),
      spent: spent.get(person.id) ?? 0,
      lastActiveAt: seen.length > 0 ? Math.max(...seen) : null,
    };
    rows.set(person, row);
    return row;
  };
}

/**
 * An id has to match whole, so 12 does not find person 123 by id. Bengali digits work as well.
 */
const isFound = ({ id, name, mobile, email }: Person, q: string): boolean =>
  searchMatch(q, [name, mobile, email]) || ascii(q.trim()) === String(id);

const FILTERS: Record<string, (row: Row, world: World) => boolean> = {
  paid: ({ spent }) => spent > 0,
  // Somebody without any activity counts as 0 and is thus inactive. Whoever was last active ten
  // days ago is neither active nor inactive.
  active: ({ lastActiveAt }, world) => (lastActiveAt ?? 0) > world.now() - 7 * DAY,
  inactive: ({ lastActiveAt }, world) => (lastActiveAt ?? 0) < world.now() - 30 * DAY,
  premium: ({ person }) => person.isPremium,
  blocked: ({ person }) => isBlocked(person),
};

const byName = new Intl.Collator('bn');

/** Of equal ones the newest first, as without any order. */
const SORTS: Record<string, (a: Row, b: Row) => number> = {
  exams: (a, b) => b.exams - a.exams,
  // With -1, people without an average come after those whose average is 0.
  score: (a, b) => (b.average ?? -1) - (a.average ?? -1),
  spent: (a, b) => b.spent - a.spent,
  active: (a, b) => (b.lastActiveAt ?? 0) - (a.lastActiveAt ?? 0),
  name: (a, b) => byName.compare(a.person.name, b.person.name),
};

const rowReply = (world: World, { person, exams, average, spent, lastActiveAt }: Row) => ({
  id: person.id,
  name: person.name,
  mobile: person.mobile,
  email: person.email,
  blocked: isBlocked(person),
  is_premium: person.isPremium,
  exams,
  avg_percent: average ?? null,
  spent,
  last_active_label: lastActiveAt && activeLabel(world, lastActiveAt),
});

/**
 * Removed payments are sent too, marked as deleted and with their note.
 */
const paymentReply = (payment: Payment) => ({
  status: payment.status,
  is_deleted: !isCounted(payment),
  delete_note: payment.removal?.note ?? null,
  kind_label: payment.kindLabel,
  target: payment.target,
  sender_number: payment.senderNumber || null,
  txn_id: payment.txnId || null,
  date_label: dateLabel(payment.at),
  raw_amount: payment.amount,
});
