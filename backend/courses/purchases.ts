import type { Person } from '../accounts/people';
import { contactOf } from '../accounts/people';
import { HOUR } from '../labels';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import { isCounted, type Removable } from '../removal';
import { body, family, signedIn, text } from '../request';
import { sendMessage } from '../settings/text_messages';
import type { World } from '../world';
import { type Course, courseById, hasCourse } from './courses';
import { addSeat, boughtSeats, holderOf, personOf, type Seat } from './seats';

/** A payment that somebody says they have made. It opens nothing until an administrator has looked. */
export interface CoursePurchase extends Removable {
  id: number;
  courseId: number;
  personId: number;
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  method: string;
  /** What the buyer says they have sent. */
  amount: number | null;
  /** What it cost when it was sent, whatever becomes of the price. */
  expectedAmount: number;
  /** What has really arrived, as an administrator found: this is what the accounts count. */
  receivedAmount: number | null;
  senderNumber: string;
  txnId: string;
  note: string;
  /** Base64. */
  screenshot: string;
  screenshotMime: string;
  seats: number;
  at: number;
}

/** Buying a course. */
export const coursePurchases = family();

coursePurchases.post('/courses/:id/purchase', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const course = courseById(world, c.req.param('id'));
  if (!course.isActive) refuse(409, 'কোর্সটি এখন আর বিক্রি হচ্ছে না।');
  const sent = await body(c);
  const proof = {
    senderNumber: text(sent.sender_number),
    txnId: text(sent.txn_id),
    screenshot: text(sent.screenshot),
  };
  if (!proof.screenshot && !(proof.senderNumber && proof.txnId)) {
    refuse(422, 'স্ক্রিনশট দিন, অথবা প্রেরকের নম্বর ও TrxID দুটোই লিখুন।');
  }
  const tier = tiersOf(course, world.now() - PATIENCE).find(({ seats }) => seats === sent.seats);
  if (!tier) refuse(422, 'এই প্যাকেজটি আর নেই — পাতাটি আবার খুলুন।');
  const wanted = seatsFor(sent, tier.seats, person);
  const isSame = (old: CoursePurchase) =>
    (proof.txnId !== '' && old.txnId === proof.txnId) ||
    (proof.screenshot !== '' && old.screenshot === proof.screenshot);
  const used = world.coursePurchases.find(
    (old) => isCounted(old) && old.status !== 'REJECTED' && isSame(old),
  );
  if (used && (used.personId !== person.id || used.courseId !== course.id)) {
    refuse(409, 'এই পেমেন্ট দিয়ে আগেই একটি অনুরোধ পাঠানো হয়েছে।');
  }
  if (used?.status === 'APPROVED') {
    refuse(409, 'এই পেমেন্ট অনুমোদন হয়ে গেছে — আসন সাজাতে কোর্সের পাতা খুলুন।');
  }
  const now = {
    ...proof,
    method: text(sent.method),
    amount: typeof sent.amount === 'number' ? sent.amount : null,
    expectedAmount: tier.price,
    note: text(sent.note),
    screenshotMime: text(sent.screenshot_mime),
    seats: tier.seats,
  };
  // The same payment was corrected, or sent again since its answer was lost. Another one buys more seats.
  const purchase = used
    ? Object.assign(used, now)
    : add<CoursePurchase>(world.coursePurchases, {
        ...now,
        courseId: course.id,
        personId: person.id,
        status: 'PENDING',
        receivedAmount: null,
        at: world.now(),
      });
  seat(world, purchase, person, wanted);
  const own = seatsOf(world, purchase).find(({ isForBuyer }) => isForBuyer);
  return c.json({
    message: used
      ? 'আপনার অপেক্ষমাণ অনুরোধটি এখন এভাবেই আছে — অ্যাডমিন যাচাই করলেই কোর্সটি খুলে যাবে।'
      : own && own.mobile === null
        ? 'অনুরোধ পেয়েছি। আপনার নিজের আসন আগেই আছে — এবারের আসনগুলো অন্যদের দিতে পারবেন।'
        : 'অনুরোধ পেয়েছি — অ্যাডমিন যাচাই করলেই কোর্সটি খুলে যাবে।',
  });
});

/** How long an offer still counts that ended while its buyer was in the payment app. */
const PATIENCE = HOUR;

const seatsOf = (world: World, { id }: CoursePurchase): Seat[] =>
  world.seats.filter(({ purchaseId }) => purchaseId === id);

/** A seat as it was asked for: the buyer's own, or with a number where that is known. */
type Wanted = Required<Pick<Seat, 'mobile' | 'isForBuyer'>>;

/** Gives a purchase that waits its seats. Those that it had keep their keys. */
function seat(world: World, purchase: CoursePurchase, buyer: Person, wanted: Wanted[]): void {
  const { id: purchaseId, courseId } = purchase;
  const old = seatsOf(world, purchase);
  const spare = old.slice(wanted.length);
  drop(world.seats, (seat) => spare.includes(seat));
  for (const [at, one] of wanted.entries()) {
    if (old[at]) Object.assign(old[at], { ...one, personId: null });
    else {
      const seatNo = boughtSeats(world, courseId, buyer).length + 1;
      addSeat(world, { purchaseId, courseId, seatNo, ...one, status: 'PENDING' });
    }
  }
  seatBuyer(world, purchase);
}

/**
 * However many payments somebody sends for a course, they need one seat of it. It is in what was approved, else
 * in what waits; those that they don't need are free for others.
 */
function seatBuyer(world: World, { courseId, personId }: CoursePurchase): void {
  const buyer = world.people.find(({ id }) => id === personId);
  if (!buyer) return;
  const isTheirs = (seat: Seat) => personOf(world, seat) === buyer;
  const seats = boughtSeats(world, courseId, buyer).filter(
    (seat) =>
      seat.isForBuyer && seat.status !== 'REVOKED' && (seat.mobile === null || isTheirs(seat)),
  );
  const active = seats.filter(({ status }) => status === 'ACTIVE');
  const chosen =
    active.find(isTheirs) ??
    (hasCourse(world, courseById(world, courseId), buyer)
      ? undefined
      : (active[0] ?? seats.find(isTheirs) ?? seats[0]));
  for (const seat of seats) {
    const isChosen = seat === chosen;
    seat.mobile = isChosen ? buyer.mobile : null;
    seat.personId = isChosen ? buyer.id : null;
  }
}

/** What is on offer: one seat always, several until the offer ends. */
export function tiersOf({ price, groupTiers, groupOfferEndsAt }: Course, now: number) {
  const isOver = groupOfferEndsAt !== null && groupOfferEndsAt < now;
  const tiers = isOver ? groupTiers.filter(({ seats }) => seats === 1) : groupTiers;
  return tiers.some(({ seats }) => seats === 1) ? tiers : [{ seats: 1, price }, ...tiers];
}

/** The buyer's own first, then those whose numbers are known. */
function seatsFor(sent: Record<string, unknown>, seats: number, buyer: Person): Wanted[] {
  const members = (Array.isArray(sent.members) ? sent.members : []).map((one) => mobileOf(one));
  const includesSelf = sent.include_self !== false;
  const mobiles = [...(includesSelf ? [buyer.mobile] : []), ...members];
  if (new Set(mobiles).size < mobiles.length) refuse(422, 'একই নম্বর দুইবার দেওয়া হয়েছে।');
  if (mobiles.length > seats) refuse(422, 'আসনের চেয়ে নম্বর বেশি।');
  return Array.from({ length: seats }, (_, at) => {
    const isForBuyer = includesSelf && at === 0;
    return { isForBuyer, mobile: isForBuyer ? null : (mobiles[at] ?? null) };
  });
}

export function mobileOf(typed: unknown): string {
  const mobile = contactOf(text(typed));
  return /^01\d{9}$/.test(mobile) ? mobile : refuse(422, 'সঠিক মোবাইল নম্বর দিন।');
}

/** What a purchase adds to the accounts: what has arrived, or is said to be on its way. */
export const amountOf = ({ receivedAmount, amount, expectedAmount }: CoursePurchase): number =>
  receivedAmount ?? amount ?? expectedAmount;

/** What an administrator says to a payment: it opens the seats, or closes them for good. */
export function decidePurchase(world: World, purchase: CoursePurchase, approve: boolean): void {
  purchase.status = approve ? 'APPROVED' : 'REJECTED';
  settleSeats(world, purchase);
}

/** What becomes of the seats that a purchase has, or has just got. */
export function settleSeats(world: World, purchase: CoursePurchase): void {
  const status = isCounted(purchase) ? SEATS[purchase.status] : 'REVOKED';
  const seats = seatsOf(world, purchase);
  for (const seat of seats) {
    seat.status = status;
    if (isSecond(world, seat)) Object.assign(seat, { mobile: null, personId: null });
  }
  seatBuyer(world, purchase);
  for (const seat of seats) {
    if (status !== 'ACTIVE' || seat.activatedAt) continue;
    seat.activatedAt = world.now();
    tellMember(world, purchase, seat);
  }
}

/** Whose seat it is has one of the course already: this one is free for somebody else. */
function isSecond(world: World, seat: Seat): boolean {
  const holder = holderOf(world, seat);
  return (
    holder !== undefined &&
    world.seats.some(
      (other) =>
        other !== seat && other.courseId === seat.courseId && holderOf(world, other) === holder,
    )
  );
}

const SEATS = { PENDING: 'PENDING', APPROVED: 'ACTIVE', REJECTED: 'REVOKED' } as const;

/** Who was given a seat by somebody else reads of it, where the service pays for that. */
function tellMember(world: World, { personId, courseId }: CoursePurchase, { mobile }: Seat): void {
  const buyer = world.people.find(({ id }) => id === personId);
  if (!world.payment.tellsSeats || !mobile || mobile === buyer?.mobile) return;
  const title = world.courses.find(({ id }) => id === courseId)?.title;
  const message = `আপনার জন্য "${title}" কোর্সের একটি আসন চালু হয়েছে। এই নম্বর দিয়ে Kelvano-তে ঢুকুন।`;
  sendMessage(world, { mobile, type: 'seat', message });
}
