/*
 * Answers a single request with figures on people, money, open work and the last two weeks, worked
 * out from the world's lists each time. Four helpers return one part each, and the parts are
 * spread into one flat reply, so a key used in two of them would keep only the later value. Ages
 * are calendar days in Dhaka, with 0 for today. Money counts approved payments that are still in
 * the ledger.
 */
import { DAY, HOUR } from '../labels';
import { isCounted } from '../removal';
import { adminFamily } from '../request';
import { errorFigures } from '../support/error_desk';
import type { World } from '../world';
import { eachHandedIn } from './past_papers';
import { paymentsOf } from './payments';

/** How many days are drawn. */
const DAYS = 14;

/** What administrators see first: how the service does, and what waits for them. */
export const overviewDesk = adminFamily();

overviewDesk.get('/overview', (c) => {
  const { world } = c.var;
  return c.json({
    ...peopleFigures(world),
    ...moneyFigures(world),
    ...openWork(world),
    ...growth(world),
  });
});

/** Days as they pass in Dhaka, which knows no summer time. */
const dayNumber = (at: number): number => Math.floor((at + 6 * HOUR) / DAY);

/** How many calendar days ago that was, counted from today. */
const daysAgo = (world: World) => {
  const today = dayNumber(world.now());
  // At 01:00 in Dhaka, a payment from 23:00 the evening before is 1 day ago, though only two hours
  // have passed. Null gives Infinity, which is below no limit, so somebody never seen does not
  // count as active.
  return ({ at }: { at: number | null }) => (at === null ? Infinity : today - dayNumber(at));
};

const count = <R>(records: readonly R[], is: (record: R) => boolean): number =>
  records.reduce((sum, record) => sum + Number(is(record)), 0);

/**
 * A week here is today and the six days before it, not the last 168 hours.
 */
function peopleFigures(world: World) {
  const ago = daysAgo(world);
  const { people } = world;
  return {
    users: people.length,
    new_users_today: count(people, ({ joinedAt }) => ago({ at: joinedAt }) < 1),
    new_users_week: count(people, ({ joinedAt }) => ago({ at: joinedAt }) < 7),
    active_today: count(people, ({ lastSeenAt }) => ago({ at: lastSeenAt }) < 1),
    active_week: count(people, ({ lastSeenAt }) => ago({ at: lastSeenAt }) < 7),
    premium_users: count(people, ({ isPremium }) => isPremium),
    questions: world.questions.length,
    plans: world.plans.length,
  };
}

/** Everything that was paid and accepted, for whatever it was. */
const salesOf = (world: World) =>
  paymentsOf(world)
    .filter(isCounted)
    .filter(({ status }) => status === 'APPROVED');

const revenueOf = (sales: readonly { amount: number }[]): number =>
  sales.reduce((sum, { amount }) => sum + amount, 0);

function moneyFigures(world: World) {
  const ago = daysAgo(world);
  // Sales of whatever kind, so subscriptions_total below counts course payments as well as plans.
  const sales = salesOf(world);
  // On the 5th the limit is 5, which lets in 0 to 4 days ago: the 5th back to the 1st.
  const month = sales.filter((sale) => ago(sale) < dayOfMonth(world.now()));
  return {
    payers: new Set(sales.map(({ personId }) => personId)).size,
    subscriptions_total: sales.length,
    subscriptions_month: month.length,
    revenue_total: revenueOf(sales),
    revenue_month: revenueOf(month),
    revenue_today: revenueOf(sales.filter((sale) => ago(sale) < 1)),
  };
}

/**
 * Shifted by six hours and then read as UTC, so the server's own time zone has no say. 20:00 UTC
 * on the 31st is 02:00 on the 1st in Dhaka and gives 1.
 */
const dayOfMonth = (at: number): number => new Date(at + 6 * HOUR).getUTCDate();

function openWork(world: World) {
  const { tickets, problemReports, subscriptionRequests } = world;
  const openTickets = tickets.filter(({ status }) => status === 'OPEN');
  // The new reports and those about questions are counted within these, so a resolved report is in
  // none of the three figures.
  const reports = problemReports.filter(({ status }) => status !== 'RESOLVED');
  const errors = errorFigures(world);
  return {
    pending_requests: count(
      subscriptionRequests.filter(isCounted),
      ({ status }) => status === 'PENDING',
    ),
    open_tickets: openTickets.length,
    unanswered_tickets: count(
      openTickets,
      ({ messages }) => !messages.some(({ byTeam }) => byTeam),
    ),
    open_reports: reports.length,
    new_reports: count(reports, ({ status }) => status === 'NEW'),
    question_reports: count(reports, ({ report }) => report.question_id !== undefined),
    unresolved_errors: errors.unresolved_count,
    errors_24h: errors.last_24h,
  };
}

/** What was handed in, and the last days beside each other. */
function growth(world: World) {
  const ago = daysAgo(world);
  // Exams handed in, keyed by how many days ago. One pass fills it for all days, not just the ones
  // drawn, because attempts adds up every entry.
  const exams = new Map<number, number>();
  eachHandedIn(world, (at) => {
    const day = ago({ at });
    exams.set(day, (exams.get(day) ?? 0) + 1);
  });
  const sales = salesOf(world);
  return {
    attempts: [...exams.values()].reduce((sum, some) => sum + some, 0),
    attempts_today: exams.get(0) ?? 0,
    growth: Array.from({ length: DAYS }, (_, at) => {
      // Turns the position into an age: 0 becomes 13 days ago and 13 becomes today, so the list
      // runs forward in time. A day on which nothing happened still gets its entry, with zeros.
      const day = DAYS - 1 - at;
      return {
        date: String(dayOfMonth(world.now() - day * DAY)),
        revenue: revenueOf(sales.filter((sale) => ago(sale) === day)),
        exams: exams.get(day) ?? 0,
        users: count(world.people, ({ joinedAt }) => ago({ at: joinedAt }) === day),
      };
    }),
  };
}
