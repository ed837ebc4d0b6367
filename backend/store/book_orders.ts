/*
 * Takes orders for printed books and keeps the stock in step with them. An order is checked in
 * full, then takeCopies lowers the count, and then the order is stored with the title and price of
 * that moment. Later changes of status go through setStatus, which moves copies between order and
 * shelf when an order enters or leaves CANCELLED; assigning order.status directly would skip that.
 */
import { bn } from '../../src/util/digits';
import { add } from '../records';
import { refuse } from '../refusal';
import { body, family, signedIn, text } from '../request';
import type { World } from '../world';
import type { StoreItem } from './items';

export const ORDER_STATUSES = [
  'PENDING',
  'CONFIRMED',
  'SHIPPED',
  'DELIVERED',
  'CANCELLED',
] as const;
type OrderStatus = (typeof ORDER_STATUSES)[number];

/** Printed books on their way to somebody; they pay at the door. */
export interface BookOrder {
  id: number;
  personId: number;
  itemId: number;
  /** Both as they were when it was ordered. */
  title: string;
  /**
   * For one copy; what somebody owes is this times qty, so two at 420 come to 840.
   */
  price: number;
  name: string;
  phone: string;
  address: string;
  qty: number;
  status: OrderStatus;
  at: number;
}

/** Ordering printed books. */
export const bookOrders = family();

bookOrders.post('/book-orders', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const sent = await body(c);
  const book = world.storeItems.find(
    ({ id, type, isActive }) => type === 'BOOK' && isActive && id === sent.content_item_id,
  );
  if (!book) refuse(404, 'বইটি আর নেই।');
  const [name, phone, address] = [text(sent.name), text(sent.phone), text(sent.address)];
  if (!name || !phone || !address) refuse(422, 'নাম, মোবাইল ও ঠিকানা লিখুন।');
  // Missing, fractional or non-numeric amounts become 0 and fall under the refusal below.
  const qty = Number.isInteger(sent.qty) ? Number(sent.qty) : 0;
  if (qty < 1 || qty > 50) refuse(422, 'একবারে ১ থেকে ৫০ কপি অর্ডার করা যায়।');
  takeCopies(book, qty);
  add<BookOrder>(world.bookOrders, {
    personId: person.id,
    itemId: book.id,
    title: book.title,
    price: book.price,
    name,
    phone,
    address,
    qty,
    status: 'PENDING',
    at: world.now(),
  });
  return c.json({ message: 'অর্ডার পেয়েছি — ফোনে নিশ্চিত করে পাঠিয়ে দেব।' });
});

bookOrders.get('/book-orders/mine', (c) => {
  const { world } = c.var;
  const { id: me } = signedIn(c);
  const mine = world.bookOrders.filter(({ personId }) => personId === me);
  return c.json(
    mine
      .toReversed()
      .map(({ id, title, price, qty, status }) => ({ id, qty, status, item: { title, price } })),
  );
});

/** Nobody orders copies that aren’t there. */
function takeCopies(book: StoreItem, qty: number): void {
  if (book.stock === null) return;
  if (book.stock < qty) {
    refuse(422, book.stock > 0 ? `স্টকে আছে ${bn(book.stock)} কপি।` : 'বইটি এখন স্টকে নেই।');
  }
  book.stock -= qty;
}

/** What is cancelled can be ordered by somebody else. */
export function setStatus(world: World, order: BookOrder, status: OrderStatus): void {
  // A deleted book is not found, and then only the status changes. From PENDING to SHIPPED the
  // count stays as it is, since the copies were taken when the order was made.
  const book = world.storeItems.find(({ id }) => id === order.itemId);
  const [was, is] = [order.status === 'CANCELLED', status === 'CANCELLED'];
  // Comes before the status is written, so an order that cannot have its copies back stays
  // cancelled.
  if (book && was && !is) takeCopies(book, order.qty);
  if (book && book.stock !== null && is && !was) book.stock += order.qty;
  order.status = status;
}
