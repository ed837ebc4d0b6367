/*
 * Shows buyers the seats they bought for a course, lets them put a mobile number on a free one,
 * and lets somebody signed in take a seat with its key. A seat thus reaches its person by number
 * or by key, and holderOf tells whether somebody is on it. That one answer closes both ways and
 * hides the key, so editing, redeeming and seatReply all have to go by it.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { body, family, signedIn, text } from '../request';
import type { World } from '../world';
import { courseById, hasCourse } from './courses';
import { mobileOf } from './purchases';
import { boughtSeats, holderOf, type Seat } from './seats';

/** The seats that somebody has bought for a group, and their keys. */
export const groupSeats = family();

groupSeats.get('/courses/:id/group', (c) => {
  const { world } = c.var;
  const { id } = courseById(world, c.req.param('id'));
  return c.json({
    seats: boughtSeats(world, id, signedIn(c)).map((seat) => seatReply(world, seat)),
  });
});

groupSeats.post('/courses/:id/seats/:seatId', async (c) => {
  const { world } = c.var;
  const course = courseById(world, c.req.param('id'));
  const seats = boughtSeats(world, course.id, signedIn(c));
  const seat = recordById(seats, c.req.param('seatId'), 'আসনটি পাওয়া যায়নি।');
  if (!canEdit(world, seat)) refuse(409, 'এই আসনের নম্বর আর বদলানো যাবে না।');
  const mobile = mobileOf((await body(c)).mobile);
  // Leaving out the seat itself lets the same number be sent for it again.
  if (seats.some((other) => other !== seat && other.mobile === mobile)) {
    refuse(422, 'এই নম্বর আরেকটি আসনে বসানো আছে।');
  }
  Object.assign(seat, { mobile, personId: null });
  return c.json({ message: 'নম্বর বসানো হয়েছে — এই নম্বরে কোর্সটি চালু হবে।' });
});

groupSeats.post('/seats/redeem', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const code = lettersOf(text((await body(c)).code));
  // Both sides are reduced to capitals and digits, so "ab-12" finds "AB-12". A revoked seat is
  // passed over, and its key is answered as unknown.
  const seat =
    world.seats.find((seat) => lettersOf(seat.code) === code && seat.status !== 'REVOKED') ??
    refuse(404, 'কী মেলেনি — আবার দেখে লিখুন।');
  if (seat.status === 'PENDING') {
    refuse(409, 'পেমেন্ট এখনো যাচাই হয়নি — অনুমোদনের পর আবার চেষ্টা করুন।');
  }
  if (holderOf(world, seat)) refuse(409, 'এই কী আগেই ব্যবহার হয়েছে।');
  const course = courseById(world, seat.courseId);
  // Checked before the seat changes hands, so somebody who has the course can't use up the key.
  if (hasCourse(world, course, person)) refuse(409, 'কোর্সটি আপনার আগে থেকেই আছে।');
  Object.assign(seat, { personId: person.id, mobile: person.mobile });
  return c.json({ message: `“${course.title}” চালু হয়েছে।` });
});

/** Of a key as people type it, with or without its dashes. */
const lettersOf = (code: string) => code.toUpperCase().replace(/[^A-Z0-9]/g, '');

/**
 * A pending seat passes, so numbers can be set before the payment is approved.
 */
const canEdit = (world: World, seat: Seat): boolean =>
  seat.status !== 'REVOKED' && !holderOf(world, seat);

/** What whoever the seat is for gets to read. */
export const keyMessage = (world: World, { courseId, code }: Seat): string =>
  `আপনার জন্য “${courseById(world, courseId).title}” কোর্সের একটি আসন কেনা হয়েছে। নিজের অ্যাকাউন্ট থেকে এই কী দিন: ${code}`;

function seatReply(world: World, seat: Seat) {
  const { id, seatNo, status, mobile, code } = seat;
  const holder = holderOf(world, seat);
  const message = keyMessage(world, seat);
  // The key and the ready message go out only while the seat can be edited. The number gets 88 in
  // front, 01700000000 becoming 8801700000000; with none, the address names nobody.
  return {
    id,
    seat_no: seatNo,
    status,
    is_taken: holder !== undefined,
    user_name: holder?.name ?? null,
    mobile,
    can_edit: canEdit(world, seat),
    ...(canEdit(world, seat) && {
      code,
      share_text: message,
      share_url: `https://wa.me/${mobile ? `88${mobile}` : ''}?text=${encodeURIComponent(message)}`,
    }),
  };
}
