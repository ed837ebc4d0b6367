/*
 * Runs the store through its HTTP routes: listing and paying, unlocking with points, switching
 * items off, and ordering printed books. Each test has a freshly started backend, so purchases,
 * points and stock of one do not reach the next. Requests go through asker for a numbered person,
 * with 4 as the administrator, while backend.world is looked at directly to check what was stored.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';
import { decideContent } from './items';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

type Item = Record<string, unknown>;

it('gives the address of a file only to who may read it, and takes a payment once', async () => {
  const [student, other] = [asker<Item>(backend, 1), asker(backend, 2)];
  const ebooks = async () => {
    // Rows come back under the keys 0, 1 and so on beside status, so status is taken out before
    // the values are read.
    const { status, ...list } = await student('GET /store/ebook');
    return Object.values(list) as Item[];
  };
  expect(await ebooks()).toMatchObject([
    { id: 3, owned: false, pending: false, file_url: null, linked: { id: 5, price: 420 } },
    { id: 4, file_url: null, linked: null },
  ]);
  const payment = { sender_number: '01', txn_id: 'T1' };
  expect(await student('POST /content/3/purchase', { txn_id: 'T1' })).toMatchObject({
    status: 422,
  });
  // The second round stands for a request sent again after a lost answer; it must find the first
  // payment and not add one, as the list of T1 and T2 shows below.
  for (let times = 0; times < 2; times++) {
    expect(await student('POST /content/3/purchase', payment)).toMatchObject({ status: 200 });
  }
  // T1 belongs to person 1 by now, so nobody else may claim it.
  expect(await other('POST /content/3/purchase', payment)).toMatchObject({ status: 409 });
  // Sent from another phone: both are to be found again.
  await student('POST /content/3/purchase', { ...payment, txn_id: 'T2' });
  const mine = backend.world.contentPurchases.filter(({ personId }) => personId === 1);
  expect(mine.map(({ txnId }) => txnId)).toEqual(['T1', 'T2']);
  expect((await ebooks())[0]).toMatchObject({ pending: true, owned: false, file_url: null });

  decideContent(mine[0]!, true);
  const [bought] = await ebooks();
  expect(bought).toMatchObject({ owned: true });
  const address = String(bought!.file_url);
  expect(await (await fetch(address)).text()).toMatch(/^%PDF/);
  // Replaces the last part of the address, the key, to show that an id alone opens nothing.
  expect((await fetch(address.replace(/[^/]+$/, 'x'))).status).toBe(404);
});

it('unlocks for points while there are enough', async () => {
  const student = asker(backend, 1);
  // The price is 120 and 10 points are left at the end, so the student starts with 130; item 2 at
  // 60 is then out of reach.
  expect(await student('POST /content/4/redeem')).toMatchObject({ status: 200 });
  expect(await student('POST /content/4/redeem')).toMatchObject({ status: 409 });
  expect(await student('POST /content/2/redeem')).toMatchObject({ status: 422 });
  expect(backend.world.points.get(1)).toBe(10);
});

it('takes from the shelf what is switched off or for others, and nothing from who has bought it', async () => {
  const [student, buyer, admin] = [
    asker<Item>(backend, 1),
    asker<Item>(backend, 2),
    asker<Item>(backend, 4),
  ];
  const rows = ({ status, ...list }: Item) => Object.values(list) as Item[];
  const shown = async () => rows(await student('GET /store/ebook')).map(({ id }) => id);
  // Taken while the item is still on sale, to compare addresses and to restore it later.
  const [before] = rows(await admin('GET /admin/content')).filter(({ id }) => id === 4);

  await admin('PUT /admin/content/4', { is_active: false });
  expect(await shown()).toEqual([3]);
  expect(await student('POST /content/4/redeem')).toMatchObject({ status: 404 });
  const [owned] = rows(await buyer('GET /library'));
  expect(owned).toMatchObject({ id: 4, file_url: before!.file_url });
  expect(await admin('DELETE /admin/content/4')).toMatchObject({ status: 409 });
  // Saved as it came, it is as it was.
  expect(await admin('PUT /admin/content/4', before)).toEqual({ status: 200, ...before });
  expect(await shown()).toEqual([3, 4]);
  await admin('PUT /admin/content/4', { exam_track_id: 2 });
  expect(await shown()).toEqual([3]);
});

it('sends no more copies than there are, and what was paid stays what it was', async () => {
  const [student, admin] = [asker<Item>(backend, 1), asker<Item>(backend, 4)];
  const order = { content_item_id: 5, name: 'ক', phone: '01', address: 'ঢাকা' };
  const book = backend.world.storeItems.find(({ id }) => id === 5)!;
  await admin('PUT /admin/content/5', { stock: 3 });
  expect(await student('POST /book-orders', { ...order, qty: 4 })).toMatchObject({ status: 422 });
  expect(await student('POST /book-orders', { ...order, qty: 2 })).toMatchObject({ status: 200 });
  await admin('PUT /admin/content/5', { price: 1 });
  // Two copies at the old price of 420, not at 1.
  expect(await student('GET /transactions')).toMatchObject({ 0: { type: 'book', amount: 840 } });
  const { id } = backend.world.bookOrders.at(-1)!;
  const stocks = [];
  // Three on the shelf less two ordered leaves 1. Cancelling returns them, a second cancelling
  // adds nothing, and shipping takes them again.
  for (const status of ['CANCELLED', 'CANCELLED', 'SHIPPED']) {
    await admin(`POST /admin/book-orders/${id}/status`, { status });
    stocks.push(book.stock);
  }
  expect(stocks).toEqual([3, 3, 1]);
});
