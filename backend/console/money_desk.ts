/*
 * Serves one ledger of course, plan and content payments, and takes single payments out of it or
 * puts them back. Removal only marks the underlying record: the payment stays listed, but the sums
 * pass over it. A payment is named by kind and id together, since the id is looked up in the list
 * of that kind. Both changes find the record through paymentAt, alter its mark and then call
 * settle, so that the seats of a course follow.
 */
import { ascii } from '../../src/util/digits';
import { searchMatch } from '../../src/util/search';
import { settleSeats } from '../courses/purchases';
import { dateLabel, dayOf } from '../labels';
import { pageOf } from '../paging';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted, type Removable } from '../removal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type Payment, paymentsOf } from './payments';
import { seatDesk } from './seat_desk';

/** All payments in one ledger. */
export const moneyDesk = adminFamily();

moneyDesk.route('/', seatDesk);

moneyDesk.get('/transactions', (c) => {
  const { world } = c.var;
  // Days are compared as text, so from and to must be written the way dayOf writes them, and both
  // ends belong to the range. Left out, from is '', which sorts before any other text, and to is
  // '9999', which sorts after days that begin with a smaller year.
  const { q = '', status, kind, from = '', to = '9999' } = c.req.query();
  const all = paymentsOf(world);
  const wanted = all.filter(
    (payment) =>
      (!status || payment.status === status) &&
      (!kind || payment.kind === kind) &&
      dayOf(payment.at) >= from &&
      dayOf(payment.at) <= to &&
      isFound(world, payment, q),
  );
  return c.json({
    ...pageOf(c, wanted, (payment) => paymentRow(world, payment)),
    summary: summaryOf(all),
  });
});

moneyDesk.post('/transactions/:kind/:id/delete', async (c) => {
  const { world, admin } = c.var;
  const payment = paymentAt(c);
  const note = text((await body(c)).note).trim();
  if (!note) refuse(422, 'কেন সরাচ্ছেন তা লিখুন।');
  // Sent again, since the answer was lost or two did it at once: the first reason stays.
  payment.removal ??= { note, adminId: admin.id, at: world.now() };
  // Comes after the mark, so that settleSeats gets the purchase in its new state. A repeated
  // request runs it again.
  settle(c);
  return c.json({});
});

// Drops the whole mark with its note, since paymentRow calls a payment deleted as long as removal
// is not undefined. For a payment that was not removed this changes nothing.
moneyDesk.post('/transactions/:kind/:id/restore', (c) => {
  delete paymentAt(c).removal;
  settle(c);
  return c.json({});
});

/**
 * What the three kinds of record share: enough to find one and to mark it.
 */
type Row = Removable & { id: number };

/** The record that a row of the ledger is made of. */
function paymentAt(c: Asked): Row {
  const { world } = c.var;
  // These are the world's own lists, not copies, so a mark set on the result lands in the stored
  // record.
  const kinds: Record<string, Row[]> = {
    COURSE: world.coursePurchases,
    PLAN: world.subscriptionRequests,
    CONTENT: world.contentPurchases,
  };
  // A kind such as 'GIFT' has no list, so an empty one is searched and the answer is the same as
  // for an unknown id.
  return recordById(kinds[c.req.param('kind') ?? ''] ?? [], c.req.param('id'), 'লেনদেনটি আর নেই।');
}

/** A payment for a course takes its seats along, and brings them back. */
function settle(c: Asked): void {
  const { world } = c.var;
  if (c.req.param('kind') !== 'COURSE') return;
  // paymentAt has already found this id in both routes, so the empty message is not expected to
  // show.
  settleSeats(world, recordById(world.coursePurchases, c.req.param('id'), ''));
}

/**
 * Undefined if no such person is left; the row then goes out without its user.
 */
const buyerOf = (world: World, { personId }: Payment) =>
  world.people.find(({ id }) => id === personId);

function isFound(world: World, payment: Payment, q: string): boolean {
  if (!q.trim()) return true;
  const buyer = buyerOf(world, payment);
  const { senderNumber, txnId, target = '' } = payment;
  // A payment without a known buyer can still be found by sender number, transaction id or target.
  return searchMatch(ascii(q), [buyer?.name, buyer?.mobile, senderNumber, txnId, target]);
}

function paymentRow(world: World, payment: Payment) {
  const buyer = buyerOf(world, payment);
  // Spreading undefined adds nothing, so the three fields about the removal are there only for a
  // removed payment.
  const { removal } = payment;
  return {
    row_id: payment.id,
    kind: payment.kind,
    kind_label: payment.kindLabel,
    target: payment.target,
    status: payment.status,
    amount: payment.amount,
    user: buyer && { id: buyer.id, name: buyer.name, mobile: buyer.mobile },
    sender_number: payment.senderNumber || null,
    txn_id: payment.txnId || null,
    date_label: dateLabel(payment.at),
    is_deleted: removal !== undefined,
    ...(removal && {
      delete_note: removal.note,
      deleted_by_name: world.people.find(({ id }) => id === removal.adminId)?.name,
      deleted_label: dateLabel(removal.at),
    }),
  };
}

const sumOf = (payments: readonly Payment[]): number =>
  payments.reduce((sum, { amount }) => sum + amount, 0);

/** Of the whole ledger, whatever is looked for in it. */
function summaryOf(all: readonly Payment[]) {
  // Removed payments drop out before the split by status. A rejected one stays in counted but
  // enters neither sum.
  const counted = all.filter(isCounted);
  const approved = counted.filter(({ status }) => status === 'APPROVED');
  const pending = counted.filter(({ status }) => status === 'PENDING');
  const courses = new Map<string | undefined, Payment[]>();
  for (const sale of approved.filter(({ kind }) => kind === 'COURSE')) {
    courses.set(sale.target, [...(courses.get(sale.target) ?? []), sale]);
  }
  // by_course counts buyers, not payments: two sales of 500 to one person give a count of 1 and an
  // amount of 1000. The course with the highest amount comes first.
  return {
    approved_amount: sumOf(approved),
    approved_count: approved.length,
    pending_amount: sumOf(pending),
    pending_count: pending.length,
    deleted_count: all.length - counted.length,
    by_course: [...courses]
      .map(([title, sales]) => ({
        title,
        count: new Set(sales.map(({ personId }) => personId)).size,
        amount: sumOf(sales),
      }))
      .sort((a, b) => b.amount - a.amount),
  };
}
