import type { CoursePurchase } from '../../api/course_calls';
import { ascii, isSameMobile } from '../../util/digits';
import { Refusal } from '../../util/failure';
import { pictureType } from '../../util/file_type';
import { asFlag, asInt, asList, asMap, type JsonMap } from '../../util/parse';
import { readTier } from '../../widgets/plans/group_tiers';

/** What somebody is about to buy: how many seats, and for whom. */
export interface Order {
  readonly course: JsonMap;
  /** Those on offer to this person; never empty. */
  readonly tiers: readonly JsonMap[];
  readonly seats: number;
  /** One of the seats is the buyer's own. */
  readonly includeSelf: boolean;
  /** A number for each seat that is somebody else's, as far as it is known. */
  readonly members: readonly string[];
  /** What was sent, as typed; the price again whenever another tier is picked. */
  readonly amount: string;
}

const isOwned = ({ course }: Pick<Order, 'course'>): boolean => asFlag(course.unlocked);

/** The first tier, or that of `initialSeats`. Who has the course already buys for a group. */
export function startOrder(course: JsonMap, initialSeats?: number): Order {
  const price = asInt(course.price) ?? 0;
  const offered = asList(course.group_tiers).map(asMap);
  const all = offered.length > 0 ? offered : [{ seats: 1, price, per_head: price, saves: 0 }];
  const forGroups = isOwned({ course }) ? all.filter((tier) => readTier(tier).seats > 1) : [];
  const tiers = forGroups.length > 0 ? forGroups : all;
  const isOffered = tiers.some((tier) => asInt(tier.seats) === initialSeats);
  const order = { course, tiers, includeSelf: !isOwned({ course }), members: [], amount: '' };
  return pickTier(order, isOffered ? initialSeats! : readTier(tiers[0]!).seats);
}

export function tierPrice({
  course,
  tiers,
  seats,
}: Omit<Order, 'includeSelf' | 'members'>): number {
  const tier = tiers.find((tier) => asInt(tier.seats) === seats) ?? tiers[0];
  return asInt(tier?.price) ?? asInt(course.price) ?? 0;
}

/** Somebody who buys one seat of a course that they don't have buys it for themselves. */
export function pickTier(order: Omit<Order, 'seats'>, seats: number): Order {
  const includeSelf = order.includeSelf || (seats === 1 && !isOwned(order));
  const picked = withSelf({ ...order, seats }, includeSelf);
  return { ...picked, amount: String(tierPrice(picked)) };
}

/** Numbers that are typed already stay where they are; fields come and go at the end. */
export function withSelf(order: Order, includeSelf: boolean): Order {
  const others = Math.max(0, order.seats - (includeSelf ? 1 : 0));
  const members = Array.from({ length: others }, (_, at) => order.members[at] ?? '');
  return { ...order, includeSelf, members };
}

export const withMember = (order: Order, at: number, mobile: string): Order => ({
  ...order,
  members: order.members.with(at, mobile),
});

/** With a single tier there is nothing to choose, and nobody is asked about others. */
export const hasChoice = ({ tiers }: Order): boolean => tiers.length > 1;
export const asksForMembers = (order: Order): boolean => hasChoice(order) && order.seats > 1;
export const asksForSelf = (order: Order): boolean => asksForMembers(order) && !isOwned(order);

/** A member's number that can't be one, or stands there already: the form marks its field. */
export function needNumbers({ members }: Order): void {
  const wrong = members.findIndex((typed) => typed.trim() && !isMobile(typed));
  if (wrong >= 0) throw new Refusal('সঠিক মোবাইল নম্বর দিন।', memberKey(wrong));
  const again = members.findIndex((typed, at) =>
    members.slice(0, at).some((other) => isSameMobile(other, typed)),
  );
  if (again >= 0) throw new Refusal('একই নম্বর দুইবার দেওয়া হয়েছে।', memberKey(again));
}

const isMobile = (typed: string): boolean =>
  /^(\+?88)?01\d{9}$/.test(ascii(typed).replace(/[\s-]/g, ''));

export const memberKey = (at: number): string => `member-${at}`;

/** How the payment is proved. */
export interface Payment {
  method: string;
  sender: string;
  txnId: string;
  note: string;
  screenshot: { name: string; base64: string } | null;
}

/** Without a picture it takes both the sender's number and the transaction's. */
export const isProved = (payment: Omit<Payment, 'screenshot'> & { screenshot: unknown }): boolean =>
  Boolean(payment.screenshot || (payment.sender.trim() && payment.txnId.trim()));

/** The request: what is blank is left out. */
export function purchaseOf(order: Order, { screenshot, ...payment }: Payment): CoursePurchase {
  const amount = ascii(order.amount.trim());
  return {
    senderNumber: payment.sender.trim() || null,
    txnId: payment.txnId.trim() || null,
    amount: /^[+-]?[0-9]{1,15}$/.test(amount) ? Number(amount) : null,
    method: payment.method,
    screenshot: screenshot?.base64,
    screenshotMime: screenshot && pictureType(screenshot.name),
    note: payment.note.trim() || null,
    seats: order.seats,
    members: order.members.map((mobile) => mobile.trim()).filter(Boolean),
    includeSelf: order.includeSelf,
  };
}
