import { add } from '../records';
import { refuse } from '../refusal';
import { body, family, signedIn, text } from '../request';

/** Printed books on their way to somebody; they pay at the door. */
export interface BookOrder {
  id: number;
  personId: number;
  itemId: number;
  name: string;
  phone: string;
  address: string;
  qty: number;
  status: 'PENDING' | 'CONFIRMED' | 'SHIPPED' | 'DELIVERED' | 'CANCELLED';
  at: number;
}

/** Ordering printed books. */
export const bookOrders = family();

bookOrders.post('/book-orders', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const sent = await body(c);
  const book = world.storeItems.find(
    ({ id, type }) => type === 'BOOK' && id === sent.content_item_id,
  );
  if (!book) refuse(404, 'বইটি আর নেই।');
  const [name, phone, address] = [text(sent.name), text(sent.phone), text(sent.address)];
  if (!name || !phone || !address) refuse(422, 'নাম, মোবাইল ও ঠিকানা লিখুন।');
  const qty = Number.isInteger(sent.qty) ? Number(sent.qty) : 0;
  if (qty < 1 || qty > 50) refuse(422, 'একবারে ১ থেকে ৫০ কপি অর্ডার করা যায়।');
  add<BookOrder>(world.bookOrders, {
    personId: person.id,
    itemId: book.id,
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
    mine.toReversed().map(({ id, itemId, qty, status }) => {
      const item = world.storeItems.find((item) => item.id === itemId);
      return { id, qty, status, item: item ? { title: item.title, price: item.price } : null };
    }),
  );
});
