import { newcomer, type Person } from '../accounts/people';
import { chance } from '../chance';
import { DEMO_COURSES } from '../courses/demo_courses';
import { type CoursePurchase, decidePurchase } from '../courses/purchases';
import { addSeat } from '../courses/seats';
import { DAY, HOUR } from '../labels';
import { add } from '../records';
import type { SubscriptionRequest } from '../subscriptions/requests';
import type { World } from '../world';
import { NAMES, SURNAMES } from './names';
import { goneExams } from './past_papers';

const COUNT = 4200;
const OLDEST = 730 * DAY;
/** The latest payments: no administrator has looked at them yet. */
const UNDECIDED = 6;

/**
 * Everybody else: thousands of students, so that the console has something to search, sort and count.
 * A world is made for every journey, so only what is cheap is made here; what they have handed in
 * waits until somebody asks (`past_papers.ts`).
 */
export function addCrowd(world: World): void {
  const now = world.now();
  const { passwordHash } = world.people[0]!;
  const first = Math.max(...world.people.map(({ id }) => id)) + 1;
  const crowd = Array.from({ length: COUNT }, (_, index) =>
    // The service grows: more join each month.
    member(first + index, now - OLDEST * (1 - index / COUNT) ** 1.25 - HOUR / 4, now, passwordHash),
  );
  world.people.push(...crowd);
  world.crowd = { first, last: first + COUNT - 1 };
  world.goneExams = goneExams(world.exams);
  addPlanPayments(world, crowd, now);
  addGroupPurchase(world, crowd, now);
}

function member(id: number, joinedAt: number, now: number, passwordHash: string): Person {
  const [name, latin] = NAMES[Math.floor(chance(id, 1) * NAMES.length)]!;
  const surname = SURNAMES[Math.floor(chance(id, 2) * SURNAMES.length)]!;
  // Nobody has such a number; the factor spreads them, and no two are the same.
  const lastSeenAt = lastSeen(id, joinedAt, now);
  const mobile = `0102${String((id * 6_700_417) % 10_000_000).padStart(7, '0')}`;
  return {
    id,
    ...newcomer({
      name: `${name} ${surname}`,
      mobile,
      email: chance(id, 3) < 0.4 ? `${latin}${id}@example.com` : null,
      passwordHash,
      joinedAt,
      mobileVerified: chance(id, 4) < 0.9,
      targetTrackId: chance(id, 5) < 0.7 ? 1 + Math.floor(chance(id, 6) * 8) : null,
      lastSeenAt,
      block:
        chance(id, 7) < 0.008
          ? { reason: 'একই আইডি কয়েকজন মিলে ব্যবহার করছিলেন', at: lastSeenAt ?? joinedAt }
          : null,
    }),
  };
}

/** A third keeps at it, the others stop some day, and a few never come back at all. */
function lastSeen(id: number, joinedAt: number, now: number): number | null {
  const zeal = chance(id, 8);
  if (zeal < 0.05) return null;
  if (zeal > 0.65) return Math.max(joinedAt, now - chance(id, 9) ** 2 * 8 * DAY);
  return joinedAt + (now - joinedAt) * chance(id, 9);
}

/** Somebody has paid for friends: one has no account yet, the other's number nobody has told. */
function addGroupPurchase(world: World, [buyer]: readonly Person[], now: number): void {
  const course = world.courses.find(({ id }) => id === DEMO_COURSES.primary);
  if (!buyer || !course) return;
  const price = 1100;
  const purchase = add<CoursePurchase>(world.coursePurchases, {
    courseId: course.id,
    personId: buyer.id,
    status: 'PENDING',
    method: 'bkash',
    amount: price,
    expectedAmount: price,
    receivedAmount: price,
    senderNumber: buyer.mobile,
    txnId: 'CK5GRP',
    note: '',
    screenshot: '',
    screenshotMime: '',
    seats: 3,
    at: now - 4 * DAY,
  });
  for (const [at, mobile] of [buyer.mobile, '01000009999', null].entries()) {
    const seat = { purchaseId: purchase.id, courseId: course.id, seatNo: at + 1, mobile };
    addSeat(world, { ...seat, status: 'PENDING' });
  }
  decidePurchase(world, purchase, true);
}

/** One in six has paid for premium, some time after joining. */
function addPlanPayments(world: World, crowd: readonly Person[], now: number): void {
  const plans = world.plans.filter(({ isActive }) => isActive);
  const paid = crowd
    .filter(({ id }) => chance(id, 10) < 0.17)
    .map((person) => ({
      person,
      at: person.joinedAt + (now - person.joinedAt) * chance(person.id, 11) ** 2,
    }))
    .sort((a, b) => a.at - b.at);
  const next = Math.max(0, ...world.subscriptionRequests.map(({ id }) => id)) + 1;
  const requests = paid.map(({ person, at }, index): SubscriptionRequest => {
    const plan = plans[chance(person.id, 12) < 0.7 ? 0 : plans.length - 1]!;
    const isOpen = index >= paid.length - UNDECIDED;
    const status = isOpen ? 'PENDING' : chance(person.id, 13) < 0.07 ? 'REJECTED' : 'APPROVED';
    const until = status === 'APPROVED' ? at + plan.durationDays * DAY : null;
    if (until !== null && until > now) person.isPremium = true;
    return {
      id: next + index,
      personId: person.id,
      planName: plan.name,
      price: plan.price,
      durationDays: plan.durationDays,
      senderNumber: person.mobile,
      txnId: `CK${(person.id * 7_919 + 1_000_000).toString(36).toUpperCase()}`,
      status,
      at,
      until,
    };
  });
  world.subscriptionRequests.push(...requests);
}
