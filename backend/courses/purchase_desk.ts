/*
 * Lists the payments for courses, serves their screenshots and takes an administrator's decision
 * on each. For a decision, `decidePurchase` sets the status and settles the seats; the route then
 * records what arrived and, after a refusal, sends the buyer a notice. Only a pending purchase is
 * changed, so a repeated decision has no second effect. Purchases that no longer count are absent
 * from the list and cannot be decided.
 */
import { sendNotice } from '../home/notices';
import { momentLabel } from '../labels';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted } from '../removal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type CoursePurchase, decidePurchase } from './purchases';
import { personOf } from './seats';

/** Payments for courses, which an administrator compares with the account. */
export const purchaseDesk = adminFamily();

purchaseDesk.get('/course-purchases', (c) => {
  const { world } = c.var;
  const wanted = c.req.query('status');
  return c.json(
    world.coursePurchases
      .filter((purchase) => isCounted(purchase) && (!wanted || purchase.status === wanted))
      .map((purchase) => purchaseReply(world, purchase)),
  );
});

const purchaseAt = (c: Asked) =>
  recordById(c.var.world.coursePurchases, c.req.param('id'), 'অনুরোধটি আর নেই।');

/** What may be shown as a picture; the type comes from whoever sent it. */
const PICTURE = /^image\/(png|jpeg|jpg|webp|gif|heic)$/;

purchaseDesk.get('/course-purchases/:id/screenshot', (c) => {
  const { screenshot, screenshotMime } = purchaseAt(c);
  if (!screenshot) refuse(404, 'স্ক্রিনশট দেওয়া হয়নি।');
  // A type off the list, such as image/svg+xml, which can carry script, goes out as plain bytes,
  // so that a browser does not render it.
  const type = PICTURE.test(screenshotMime) ? screenshotMime : 'application/octet-stream';
  return new Response(Buffer.from(screenshot, 'base64'), { headers: { 'Content-Type': type } });
});

purchaseDesk.post('/course-purchases/:id/decide', async (c) => {
  const { world } = c.var;
  const purchase = purchaseAt(c);
  const sent = await body(c);
  // Anything but a literal `true` is a refusal, a missing value or the string 'true' included.
  const approve = sent.approve === true;
  // Null means that no amount was stated; the accounts then fall back on what the buyer said, and
  // after that on the expected price.
  const arrived = approve && typeof sent.amount === 'number' ? sent.amount : null;
  if (!isCounted(purchase)) refuse(409, 'পেমেন্টটি খাতা থেকে সরানো হয়েছে।');
  if (purchase.status === 'PENDING') {
    decidePurchase(world, purchase, approve);
    purchase.receivedAmount = arrived;
    if (!approve) tellRefusal(world, purchase, text(sent.admin_note).trim());
  }
  // The same may come again, since its answer was lost or two decided at once. Another answer does not
  // count any more, and neither does another amount.
  else if (
    approve !== (purchase.status === 'APPROVED') ||
    (arrived !== null && arrived !== purchase.receivedAmount)
  ) {
    // After an approval with 500, approving again with 500 or with no amount succeeds quietly,
    // while 450 or a refusal ends here. So does an amount that comes after an approval that
    // recorded none.
    refuse(409, 'এই অনুরোধে আগেই সিদ্ধান্ত নেওয়া হয়েছে।');
  }
  return c.json({});
});

const titleOf = (world: World, { courseId }: CoursePurchase) =>
  world.courses.find(({ id }) => id === courseId)?.title;

/**
 * A missing title or an empty reason is filtered out, so the body never has a dangling colon.
 */
function tellRefusal(world: World, purchase: CoursePurchase, reason: string): void {
  sendNotice(world, {
    title: 'কোর্স কেনার অনুরোধ বাতিল হয়েছে',
    body: [titleOf(world, purchase), reason].filter(Boolean).join(': '),
    personId: purchase.personId,
  });
}

/**
 * `seats` is the number bought, `seat_rows` the seats that exist now. If the buyer or the course
 * is gone, its key is absent from the JSON. Only the presence of a screenshot is told, which keeps
 * Base64 pictures out of the list.
 */
function purchaseReply(world: World, purchase: CoursePurchase) {
  const buyer = world.people.find(({ id }) => id === purchase.personId);
  const course = world.courses.find(({ id }) => id === purchase.courseId);
  // Taken whatever their status, so a pending purchase already shows who its seats are meant for.
  const seats = world.seats.filter(({ purchaseId }) => purchaseId === purchase.id);
  return {
    id: purchase.id,
    status: purchase.status,
    user: buyer && { id: buyer.id, name: buyer.name, mobile: buyer.mobile },
    course: course && { id: course.id, title: course.title, price: course.price },
    amount: purchase.receivedAmount ?? purchase.amount,
    seats: purchase.seats,
    expected_amount: purchase.expectedAmount,
    note: purchase.note || null,
    seat_rows: seats.map((seat) => ({
      seat_no: seat.seatNo,
      user_name: personOf(world, seat)?.name ?? null,
      mobile: seat.mobile,
    })),
    method: purchase.method,
    date_label: momentLabel(purchase.at),
    sender_number: purchase.senderNumber || null,
    txn_id: purchase.txnId || null,
    has_screenshot: purchase.screenshot !== '',
  };
}
