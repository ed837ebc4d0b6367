/*
 * Runs the client's own purchase code against the backend within one process, while replies get
 * lost, and checks what the backend has stored in the end. The tests share one world, one student,
 * one draft counter and one seeded row of random figures, so adding a roll or reordering tests
 * changes the cases that later rounds meet. Pages load on a good line; only the presses happen on
 * the bad one.
 */
import { expect, test } from 'vitest';
import { Api } from '../src/api/api';
import { courseCalls } from '../src/api/course_calls';
import { storeCalls } from '../src/api/store_calls';
import type { Outgoing } from '../src/api/transport';
import { courseRequest } from '../src/courses/purchase/course_request';
import { itemPurchase } from '../src/store/buy_item';
import { bookOrder } from '../src/store/order_book';
import { planRequest } from '../src/store/subscribe';
import { asMap } from '../src/util/parse';
import { startSession } from './accounts/people';
import { api } from './api';
import { DEMO_COURSES } from './courses/demo_courses';
import { decidePurchase } from './courses/purchases';
import { Faults } from './faults';
import { decideContent } from './store/items';
import { makeWorld } from './world';

/** The same figures in every run. */
function dice(seed: number) {
  let state = seed;
  return () => {
    // ">>> 0" keeps the state within 32 unsigned bits, so the quotient is at least 0 and below 1.
    // Seed 7 gives 1025555898 first, a roll of about 0.239.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

const world = makeWorld();
const tania = world.people.find(({ id }) => id === 1)!;
const roll = dice(7);
/** A quarter of all replies never comes; half of those requests did not arrive either. */
let isLineGood = true;

function student(): Api {
  const app = api(world, new Faults());
  const client = new Api(async ({ method, url, headers, body }: Outgoing) => {
    // On a good line no figure is used up. On a bad one, a roll of 0.1 fails before the backend
    // hears of it, while 0.2 fails after it has done the work. The client sees the same error for
    // both, and the second case is the one that could make a payment double.
    const luck = isLineGood ? 1 : roll();
    if (luck < 1 / 8) return { failed: 'connectionError' };
    const reply = await app.request(url, { method, headers, body: body as string });
    if (luck < 1 / 4) return { failed: 'connectionError' };
    return { status: reply.status, body: await reply.text() };
  }, '');
  client.token = startSession(world, tania).token;
  return client;
}

/**
 * Presses until the student reads that it has arrived, and corrects something now and then. Gives all
 * that they have sent, the last thing last.
 */
async function buy<Sent>(
  request: { send(sent: Sent): Promise<unknown> },
  draft: () => Sent,
): Promise<Sent[]> {
  // The last entry is the one whose reply came through, since a new draft is added only after a
  // failed press. Earlier entries may have reached the backend or not.
  const sent = [draft()];
  for (let press = 0; press < 100; press++) {
    const hasArrived = await request.send(sent.at(-1)!).then(
      () => true,
      () => false,
    );
    if (hasArrived) return sent;
    // Three times in ten the student changes the draft before pressing again; otherwise the very
    // same one is sent once more.
    if (roll() < 0.3) sent.push(draft());
  }
  throw new Error('nobody presses so often');
}

/**
 * Counts on through all tests, so each draft has a number of its own (T1, T2 and so on) by which
 * it can be found in the world.
 */
let drafts = 0;
const payment = () => {
  drafts += 1;
  return { sender: '01000000001', txnId: `T${drafts}` };
};

const client = student();
const [courses, store] = [courseCalls(client), storeCalls(client)];

/** Runs it on a bad line, after the page has loaded on a good one. */
async function onBadLine<T>(work: () => Promise<T>): Promise<T> {
  isLineGood = false;
  try {
    return await work();
  } finally {
    // Also when the work throws, or the next page would load on the bad line.
    isLineGood = true;
  }
}

test('with a quarter of all replies cut, a course is paid once, with what was sent last', async () => {
  for (let round = 0; round < 100; round++) {
    const id = DEMO_COURSES.bank;
    const course = { ...(await courses.courseDetail(id)), id };
    const draft = () => {
      const { sender, txnId } = payment();
      const seats = 1 + Math.floor(roll() * 3);
      // One seat is the student's own, so a member is named only where there are at least two.
      const members = roll() < 0.5 && seats > 1 ? ['01700000001'] : [];
      return { senderNumber: sender, txnId, method: 'bkash', seats, members, includeSelf: true };
    };
    const sent = (await onBadLine(() => buy(courseRequest(course, courses), draft))).at(-1)!;
    const waiting = world.coursePurchases.filter(({ status }) => status === 'PENDING');
    expect(waiting, `round ${round}`).toMatchObject([{ txnId: sent.txnId, seats: sent.seats }]);
    const seats = world.seats.filter(({ purchaseId }) => purchaseId === waiting[0]!.id);
    // Three seats with one member give the student, that member and null for a seat without a
    // name; one seat gives the student alone. Two nulls are enough for the largest order of three.
    const mobiles = [tania.mobile, ...sent.members, null, null].slice(0, sent.seats);
    expect(seats.map(({ mobile }) => mobile)).toEqual(mobiles);
    // The round must leave nothing pending, as the next one expects to find exactly one purchase
    // waiting.
    decidePurchase(world, waiting[0]!, false);
  }
});

test('so is an item of the store', async () => {
  for (let round = 0; round < 100; round++) {
    const item = asMap((await store.store('ebook'))[0]) as { id: number };
    const sent = await onBadLine(() => buy(itemPurchase(item, store), payment));
    const waiting = world.contentPurchases.filter(
      ({ personId, status }) => personId === tania.id && status === 'PENDING',
    );
    expect(waiting, `round ${round}`).toMatchObject([{ txnId: sent.at(-1)!.txnId }]);
    decideContent(waiting[0]!, false);
  }
});

test('each payment for a plan, and each order of a book, is there once at most', async () => {
  for (let round = 0; round < 100; round++) {
    const status = await store.mySubscription();
    const paid = await onBadLine(() => buy(planRequest({ id: 1 }, status, store), payment));
    const count = (txnId: string) =>
      world.subscriptionRequests.filter((request) => request.txnId === txnId).length;
    // The last draft was confirmed, so it must be there. Those before it may have been lost on the
    // way, hence at most once for them.
    expect(count(paid.at(-1)!.txnId), `round ${round}`).toBe(1);
    expect(paid.every(({ txnId }) => count(txnId) <= 1)).toBe(true);

    const book = asMap((await store.store('book'))[0]) as { id: number };
    const order = () => {
      // The address takes the draft's unique number, so that copies of one order can be counted.
      const { txnId: address } = payment();
      return { itemId: book.id, name: 'ক', phone: '01', address, qty: 1 + Math.floor(roll() * 2) };
    };
    const ordered = await onBadLine(() => buy(bookOrder(book, store), order));
    const copies = (address: string) =>
      world.bookOrders.filter((order) => order.address === address).length;
    expect(copies(ordered.at(-1)!.address), `round ${round}`).toBe(1);
    expect(ordered.every(({ address }) => copies(address) <= 1)).toBe(true);
  }
});
