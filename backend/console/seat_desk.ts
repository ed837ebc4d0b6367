/*
 * Lists the active seats that have no holder, changes or clears the mobile number on a seat, and
 * adds seats to a course purchase. Both routes that write run the same check for numbers already
 * in use before they change anything. New seats start as pending, and the purchase goes to
 * `settleSeats` only once they are all added and its own count is raised.
 */
import { bn } from '../../src/util/digits';
import { asList } from '../../src/util/parse';
import { keyMessage } from '../courses/group_seats';
import { mobileOf, settleSeats } from '../courses/purchases';
import { addSeat, boughtSeats, holderOf, type Seat } from '../courses/seats';
import { dateLabel } from '../labels';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted } from '../removal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';

/** How many seats one payment may be owed. */
const MOST = 100;

/** Seats that were paid for and that nobody has, and the way to whoever they are for. */
export const seatDesk = adminFamily();

seatDesk.get('/seats/stranded', (c) => {
  const { world } = c.var;
  const stranded = world.seats.filter(
    (seat) => seat.status === 'ACTIVE' && holderOf(world, seat) === undefined,
  );
  return c.json({ items: stranded.map((seat) => strandedReply(world, seat)) });
});

seatDesk.post('/course-seats/:id', async (c) => {
  const { world } = c.var;
  const seat = recordById(world.seats, c.req.param('id'), 'আসনটি আর নেই।');
  if (seat.status === 'REVOKED') refuse(409, 'আসনটি বাতিল হয়ে গেছে।');
  const sent = await body(c);
  // Only a literal `true` releases the seat outright, but an empty number comes out as null as
  // well and has the same effect.
  const mobile = sent.release === true ? null : numberOf(sent.mobile);
  // The seat is passed along as `own`, so that sending the number it already has is not refused.
  refuseTaken(world, seat.courseId, [mobile], seat);
  // The person is cleared together with the number, or the seat would stay tied to the account it
  // had before.
  Object.assign(seat, { mobile, personId: null });
  return c.json({});
});

seatDesk.post('/course-purchases/:id/seats', async (c) => {
  const { world } = c.var;
  const purchase = recordById(
    world.coursePurchases,
    c.req.param('id'),
    'এই নম্বরে কোনো কোর্স-পেমেন্ট নেই।',
  );
  if (purchase.status === 'REJECTED' || !isCounted(purchase)) {
    refuse(409, 'এই পেমেন্ট বাতিল বা খাতা থেকে সরানো — আসন যোগ করা যাবে না।');
  }
  const sent = await body(c);
  // A missing count becomes NaN and null becomes 0, and the test below refuses both.
  const count = Number(sent.count);
  if (!Number.isInteger(count) || count < 1 || count > MOST) {
    refuse(422, `একবারে ১ থেকে ${bn(MOST)}টি আসন যোগ করা যায়।`);
  }
  // Empty fields drop out and the rest close up, so a number typed in the second field after an
  // empty first one lands on the first new seat.
  const mobiles = asList(sent.mobiles)
    .map(numberOf)
    .filter((mobile) => mobile !== null);
  // The loop below stops at `count`, so any numbers beyond it would be lost without a word.
  if (mobiles.length > count) refuse(422, 'আসনের চেয়ে নম্বর বেশি।');
  const { id: purchaseId, courseId } = purchase;
  refuseTaken(world, courseId, mobiles);
  // Looked up before the loop, so that a missing buyer is refused while no seat has been added
  // yet.
  const buyer = recordById(world.people, purchase.personId, 'ক্রেতার অ্যাকাউন্ট আর নেই।');
  for (let at = 0; at < count; at++) {
    // Counted in each round and not once before the loop, which would give all the new seats the
    // same number.
    const seatNo = boughtSeats(world, courseId, buyer).length + 1;
    const mobile = mobiles[at] ?? null;
    addSeat(world, { purchaseId, courseId, seatNo, mobile, status: 'PENDING' });
  }
  purchase.seats += count;
  settleSeats(world, purchase);
  return c.json({ message: `${bn(count)}টি আসন যোগ হয়েছে` });
});

/** Nothing where the field was left empty. */
const numberOf = (sent: unknown): string | null => (text(sent).trim() ? mobileOf(sent) : null);

/** A second seat of one course would be of no use to anybody. */
function refuseTaken(
  world: World,
  courseId: number,
  mobiles: readonly (string | null)[],
  own?: Seat,
): void {
  // Seats without a number are no duplicates of each other, so nulls go first.
  const numbers = mobiles.filter((mobile) => mobile !== null);
  // A revoked seat does not keep its number from being used again, nor does a seat in another
  // course.
  const others = world.seats.filter(
    (seat) => seat !== own && seat.courseId === courseId && seat.status !== 'REVOKED',
  );
  if (new Set(numbers).size < numbers.length) refuse(422, 'একই নম্বর দুইবার দেওয়া হয়েছে।');
  const taken = numbers.find((number) => others.some(({ mobile }) => mobile === number));
  if (taken) refuse(422, `${taken} নম্বরটি এই কোর্সের আরেকটি আসনে বসানো আছে।`);
}

function strandedReply(world: World, seat: Seat) {
  // If the purchase is not found, no buyer is either, and the reply goes out without those fields
  // instead of failing.
  const purchase = world.coursePurchases.find(({ id }) => id === seat.purchaseId);
  const buyer = world.people.find(({ id }) => id === purchase?.personId);
  return {
    id: seat.id,
    seat_no: seat.seatNo,
    course: world.courses.find(({ id }) => id === seat.courseId)?.title,
    no_mobile: seat.mobile === null,
    mobile: seat.mobile,
    buyer: buyer?.name,
    buyer_mobile: buyer?.mobile,
    ...(seat.activatedAt && { activated_label: dateLabel(seat.activatedAt) }),
    share_text: keyMessage(world, seat),
    code: seat.code,
  };
}
