/*
 * Checks what a buyer is told when the answer to a purchase, an unlock, a book order or a premium
 * request is lost. Most cases script three answers in order: the state before, the loss, and the
 * state after. The request counts as arrived only when the second state shows a change that this
 * request would make; otherwise the connection failure comes through. The last test covers how a
 * typed quantity is read.
 */
import { expect, it } from 'vitest';
import { scripted } from '../api/scripted';
import { storeCalls } from '../api/store_calls';
import { Unheard } from '../util/failure';
import type { JsonMap } from '../util/parse';
import type { Arrived } from '../util/sure_request';
import { itemPurchase, itemUnlock } from './buy_item';
import { bookOrder, readQuantity } from './order_book';
import { told } from './request_dialog';
import { planRequest } from './subscribe';

const payment = { sender: '01', txnId: 'T' };
const order = { itemId: 5, name: 'n', phone: '01', address: 'a', qty: 1 };
const item = { id: 3, type: 'EBOOK' };
const lost = { failed: 'connectionError' } as const;
const refused = { status: 422, json: { message: 'না' } };

/** What the buyer is told when the answer to what they sent is lost. */
async function end(
  send: (api: ReturnType<typeof storeCalls>) => Promise<Arrived<JsonMap, unknown>>,
  ...answers: Parameters<typeof scripted>
) {
  const { api, sent } = scripted(...answers);
  const said = await send(storeCalls(api)).then(
    (how) => told(how, 'arrived'),
    (failure) => (failure instanceof Unheard ? failure.trace : failure.kind),
  );
  // The limit of 2 keeps the method and the path of each request and drops whatever follows them
  // on the line.
  return [said, sent.map((line) => line.split(' ', 2).join(' '))];
}

it('finds a lost purchase in the store', async () => {
  const buy = (api: ReturnType<typeof storeCalls>) => itemPurchase(item, api).send(payment);
  // The same list is read before and after the purchase, since a flag proves something only if it
  // was not set earlier.
  const asked = ['GET /store/ebook', 'POST /content/3/purchase', 'GET /store/ebook'];
  const list = (flags: object) => ({
    json: [
      { id: 4, pending: true },
      { id: 3, ...flags },
    ],
  });
  expect(await end(buy, list({}), lost, list({ pending: true }))).toEqual(['arrived', asked]);
  expect(await end(buy, list({}), lost, list({ owned: true }))).toEqual(['arrived', asked]);
  // Neither flag has appeared, so the buyer gets the failure of the purchase itself.
  expect(await end(buy, list({}), lost, list({}))).toEqual(['connectionError', asked]);
  // A refusal is an answer, not a loss, so the list isn't read a second time and only the first
  // two calls are made.
  expect(await end(buy, list({}), refused)).toEqual(['badResponse', asked.slice(0, 2)]);
  const unlock = (api: ReturnType<typeof storeCalls>) => itemUnlock(item, api).send(undefined);
  expect((await end(unlock, list({}), lost, list({ owned: true })))[0]).toBe('arrived');
  // An unlock watches `owned` alone, so a pending item is no proof that it arrived.
  expect((await end(unlock, list({}), lost, list({ pending: true })))[0]).toBe('connectionError');
});

it('finds a lost order among those of the same book', async () => {
  const book = { id: 5, title: 'ক' };
  const send = (api: ReturnType<typeof storeCalls>) => bookOrder(book, api).send(order);
  const orders = (...titles: string[]) => ({
    json: titles.map((title) => ({ item: { title }, qty: 1 })),
  });
  // `other` also grows from one order to two, but the added one is for another title. The count
  // for this book stays at 1, so the order is not taken as arrived.
  const [one, two, other] = [orders('ক'), orders('ক', 'ক'), orders('খ', 'ক')];
  expect((await end(send, one, lost, two))[0]).toBe('arrived');
  expect((await end(send, one, lost, one))[0]).toBe('connectionError');
  expect((await end(send, one, lost, other))[0]).toBe('connectionError');
  // Here the reading beforehand is what gets lost, and the order is never sent.
  expect(await end(send, lost)).toEqual(['connectionError', ['GET /book-orders/mine']]);
});

it('takes an earlier request for premium for no answer to this one', async () => {
  const waiting = (id: number) => ({ json: { latest_request: { id, status: 'PENDING' } } });
  const ask = (api: ReturnType<typeof storeCalls>) => planRequest({ id: 2 }, api).send(payment);
  const said = async (...[before, now]: Parameters<typeof scripted>) =>
    (await end(ask, before!, lost, now!))[0];
  // A waiting request that was not there before must be this one, whether there was none or number
  // 6. Number 7 on both sides was waiting already and proves nothing.
  expect(await said({ json: { latest_request: null } }, waiting(7))).toBe('arrived');
  expect(await said(waiting(6), waiting(7))).toBe('arrived');
  expect(await said(waiting(7), waiting(7))).toBe('connectionError');
});

// Bengali digits, blanks around the number and a plus sign are accepted; words, fractions and an
// empty field fall back to 1 copy.
it.each([
  [' ৩ ', 3],
  ['+12', 12],
  ['', 1],
  ['দুই', 1],
  ['2.5', 1],
])('reads “%s” as %i copies', (typed, copies) => {
  expect(readQuantity(typed)).toBe(copies);
});
