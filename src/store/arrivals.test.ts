import { expect, it } from 'vitest';
import { scripted } from '../api/scripted';
import { storeCalls } from '../api/store_calls';
import { itemPurchase, itemUnlock } from './buy_item';
import { bookOrder, readQuantity } from './order_book';
import { planRequest } from './subscribe';

const payment = { sender: '01', txnId: 'T' };
const order = { itemId: 5, name: 'n', phone: '01', address: 'a', qty: 1 };
const item = { id: 3, type: 'EBOOK' };
const lost = { failed: 'connectionError' } as const;
const refused = { status: 422, json: { message: 'না' } };

/** What the buyer is told when the answer to what they sent is lost. */
async function told(
  send: (api: ReturnType<typeof storeCalls>) => Promise<string>,
  ...answers: Parameters<typeof scripted>
) {
  const { api, sent } = scripted(...answers);
  const said = await send(storeCalls(api)).catch(({ kind }) => kind);
  return [said, sent.map((line) => line.split(' ', 2).join(' '))];
}

it('finds a lost purchase in the store', async () => {
  const buy = (api: ReturnType<typeof storeCalls>) => itemPurchase(item, api).send(payment);
  const asked = ['POST /content/3/purchase', 'GET /store/ebook'];
  const list = (flags: object) => ({
    json: [
      { id: 4, pending: true },
      { id: 3, ...flags },
    ],
  });
  expect(await told(buy, lost, list({ pending: true }))).toEqual(['পাঠানো হয়েছে', asked]);
  expect(await told(buy, lost, list({ owned: true }))).toEqual(['পাঠানো হয়েছে', asked]);
  expect(await told(buy, lost, list({}))).toEqual(['connectionError', asked]);
  expect(await told(buy, refused)).toEqual(['badResponse', asked.slice(0, 1)]);
  const unlock = (api: ReturnType<typeof storeCalls>) => itemUnlock(item, api).send();
  expect((await told(unlock, lost, list({ owned: true })))[0]).toBe('হয়েছে');
  expect((await told(unlock, lost, list({ pending: true })))[0]).toBe('connectionError');
});

it('finds a lost order by the number of orders', async () => {
  const send = (api: ReturnType<typeof storeCalls>) => bookOrder(api).send(order);
  const [one, two] = [{ json: [{}] }, { json: [{}, {}] }];
  expect((await told(send, one, lost, two))[0]).toBe('অর্ডার হয়েছে');
  expect((await told(send, one, lost, one))[0]).toBe('connectionError');
  // Whether there were any before is not known.
  expect((await told(send, lost, lost, two))[0]).toBe('connectionError');
});

it('takes an earlier request for premium for no answer to this one', async () => {
  const waiting = (id: number) => ({ latest_request: { id, status: 'PENDING' } });
  const ask = (before: object | null) => (api: ReturnType<typeof storeCalls>) =>
    planRequest({ id: 2 }, before && { ...before }, api).send(payment);
  const now = { json: waiting(7) };
  expect((await told(ask({ latest_request: null }), lost, now))[0]).toBe('অনুরোধ পাঠানো হয়েছে');
  expect((await told(ask(waiting(6)), lost, now))[0]).toBe('অনুরোধ পাঠানো হয়েছে');
  expect((await told(ask(waiting(7)), lost, now))[0]).toBe('connectionError');
  expect((await told(ask(null), lost, now))[0]).toBe('connectionError');
});

it.each([
  [' ৩ ', 3],
  ['+12', 12],
  ['', 1],
  ['দুই', 1],
  ['2.5', 1],
])('reads “%s” as %i copies', (typed, copies) => {
  expect(readQuantity(typed)).toBe(copies);
});
