/*
 * Shows administrators the payments and book orders of the store and takes their decisions. A
 * payment is decided once, though the same decision may be repeated, while a book order can move
 * between the known statuses, with setStatus adjusting the stock.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted } from '../removal';
import { adminFamily, body } from '../request';
import { ORDER_STATUSES, setStatus } from './book_orders';
import { decideContent } from './items';

/** Purchases and orders of the store that wait for an administrator. */
export const orderDesk = adminFamily();

orderDesk.get('/content-purchases', (c) => {
  const { world } = c.var;
  const wanted = c.req.query('status');
  // Purchases in points are approved the moment they are made, so they are left out; without a
  // status in the query, decided payments are listed too.
  const found = world.contentPurchases
    .filter(isCounted)
    .filter(({ status, inPoints }) => !inPoints && (!wanted || status === wanted));
  return c.json(
    found.map(({ id, personId, title, price, senderNumber, txnId }) => {
      const buyer = world.people.find((person) => person.id === personId);
      return {
        id,
        user: buyer && { name: buyer.name, mobile: buyer.mobile },
        item: { title, price },
        sender_number: senderNumber,
        txn_id: txnId,
      };
    }),
  );
});

orderDesk.post('/content-purchases/:id/decide', async (c) => {
  const { contentPurchases } = c.var.world;
  const purchase = recordById(contentPurchases, c.req.param('id'), 'অনুরোধটি আর নেই।');
  const approve = (await body(c)).approve === true;
  if (!isCounted(purchase)) refuse(409, 'পেমেন্টটি খাতা থেকে সরানো হয়েছে।');
  // Approving an approved payment changes nothing and answers like the first time; rejecting it
  // then is a conflict, and the first decision stands.
  if (purchase.status === 'PENDING') decideContent(purchase, approve);
  // Sent again, since the answer was lost on the way or two decided at once.
  else if (approve !== (purchase.status === 'APPROVED')) {
    refuse(409, 'এই অনুরোধে আগেই সিদ্ধান্ত নেওয়া হয়েছে।');
  }
  return c.json({});
});

orderDesk.get('/book-orders', (c) =>
  c.json(
    c.var.world.bookOrders.toReversed().map(({ id, title, qty, name, phone, address, status }) => ({
      id,
      item: { title },
      qty,
      name,
      phone,
      address,
      status,
    })),
  ),
);

orderDesk.post('/book-orders/:id/status', async (c) => {
  const { world } = c.var;
  const order = recordById(world.bookOrders, c.req.param('id'), 'অর্ডারটি আর নেই।');
  const { status } = await body(c);
  const known = ORDER_STATUSES.find((one) => one === status);
  if (!known) refuse(422, 'এই স্ট্যাটাস নেই।');
  // Refuses when a cancelled order is taken up again and too few copies are left.
  setStatus(world, order, known);
  return c.json({});
});
