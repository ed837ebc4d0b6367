/*
 * Walks through buying, sharing and opening courses by sending requests as numbered people to a
 * running backend and matching the replies. Requests go through asker, while approvals, ends of
 * offers and changes of number are made straight on backend.world. The variable backend is filled
 * before each test and stopped after it, so whatever reads it has to be called inside a test.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { DEMO_MOBILES, newcomer } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
import { MINUTE } from '../labels';
import { add } from '../records';
import { asker as askerOf } from '../testing';
import { DEMO_COURSES } from './demo_courses';
import { decidePurchase } from './purchases';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  seats: { id: number; code: string }[];
  materials: { file_path: string }[];
}
const asker = (personId: number) => askerOf<Reply>(backend, personId);

const { bank, bankMcq, bcs, primary } = DEMO_COURSES;
/**
 * Shared by the purchases below; a test that needs a second payment overrides txn_id, because the
 * same one counts as the same payment.
 */
const paid = { sender_number: '01000000001', txn_id: 'ABC', method: 'bkash', include_self: true };

it('opens a package for the buyer and a friend once the payment is approved', async () => {
  const { world } = backend;
  const [tania, rakib] = [asker(1), asker(2)];
  const exam = addExam(world, { courseId: bankMcq });
  // The exam hangs on the MCQ member and not on the package, so reading its questions proves that
  // buying the package opens its members.
  const paper = `GET /exam-events/${exam.id}/questions`;
  const sent = { ...paid, seats: 2, members: [] };
  // This package has tiers for 1, 2 and 3 seats, so 4 is refused.
  expect(await tania(`POST /courses/${bank}/purchase`, { ...sent, seats: 4 })).toMatchObject({
    status: 422,
  });
  // Sent again, and with another number of seats until it is right.
  for (const seats of [2, 2, 3, 2]) {
    const again = await tania(`POST /courses/${bank}/purchase`, { ...sent, seats });
    expect(again).toMatchObject({ status: 200 });
    // The waiting request is changed in place: its seats go 2, 2, 3 and back to 2, and one
    // purchase is left at the end.
    expect((await tania(`GET /courses/${bank}/group`)).seats).toHaveLength(seats);
  }
  expect(world.coursePurchases.filter(({ courseId }) => courseId === bank)).toHaveLength(1);
  expect(
    await rakib(`POST /courses/${bank}/purchase`, sent),
    'one payment buys one thing',
  ).toMatchObject({ status: 409 });

  const page = `GET /courses/${bank}`;
  expect(await tania(page)).toMatchObject({ unlocked: false, purchase_pending: true });
  expect(await tania(paper)).toMatchObject({ status: 403 });
  const waiting = await tania(`GET /courses/${bank}/group`);
  // include_self puts the buyer on the first seat; the second has no number yet, and its key is
  // the one for the friend.
  expect(waiting.seats).toMatchObject([{ status: 'PENDING' }, { status: 'PENDING', mobile: null }]);
  const { code, id } = waiting.seats[1]!;
  expect(await rakib('POST /seats/redeem', { code })).toMatchObject({ status: 409 });

  // Tania's purchase has to be the last in the list here, which holds because Rakib's was refused.
  decidePurchase(world, world.coursePurchases.at(-1)!, true);
  expect(await tania(page)).toMatchObject({
    unlocked: true,
    purchase_pending: false,
    my_seat_count: 2,
    on_group_seat: false,
  });
  expect(await tania(paper), 'a member opens with its package').toMatchObject({ status: 200 });
  expect(await rakib('POST /seats/redeem', { code: code.toLowerCase() })).toMatchObject({
    status: 200,
  });
  expect(await rakib(page)).toMatchObject({ unlocked: true, on_group_seat: true });
  expect(await rakib('POST /seats/redeem', { code })).toMatchObject({ status: 409 });
  expect(
    await tania(`POST /courses/${bank}/seats/${id}`, { mobile: '01700000000' }),
    'the seat is taken',
  ).toMatchObject({ status: 409 });
});

it('opens a seat for whoever has its number', async () => {
  const [tania, rakib] = [asker(1), asker(2)];
  const sent = { ...paid, seats: 2, members: [], include_self: false };
  await tania(`POST /courses/${bcs}/purchase`, sent);
  decidePurchase(backend.world, backend.world.coursePurchases.at(-1)!, true);
  // With include_self off both seats are for others, so two seats bought still leave the course
  // locked for the buyer.
  expect(await tania(`GET /courses/${bcs}`)).toMatchObject({ unlocked: false, my_seat_count: 2 });
  const { seats } = await tania(`GET /courses/${bcs}/group`);
  const assign = (at: number, mobile: string) =>
    tania(`POST /courses/${bcs}/seats/${seats[at]!.id}`, { mobile });
  expect(await assign(0, '')).toMatchObject({ status: 422 });
  expect(await assign(0, '+8801000000002')).toMatchObject({ status: 200 });
  // The same number as on the first seat, without its country prefix; both forms are compared as
  // one number, so this is a duplicate.
  expect(await assign(1, '01000000002')).toMatchObject({ status: 422 });
  // Rakib redeemed nothing: an active seat with his number is enough.
  expect(await rakib(`GET /courses/${bcs}`)).toMatchObject({ unlocked: true });
});

it('takes another payment as another request, and gives its buyer one seat of their own', async () => {
  const { world } = backend;
  const tania = asker(1);
  const pay = (txn_id: string, seats: number, more = {}) =>
    tania(`POST /courses/${bcs}/purchase`, { ...paid, txn_id, seats, members: [], ...more });
  const sent = () => world.coursePurchases.filter(({ courseId }) => courseId === bcs);
  const seats = async () =>
    (await tania(`GET /courses/${bcs}/group`)).seats.map((seat) => {
      const { status, mobile } = seat as unknown as Record<string, string | null>;
      return `${status} ${mobile}`;
    });
  await pay('A1', 5, { screenshot: 'aGk=' });
  await pay('B1', 1);
  expect(sent()).toMatchObject([
    { txnId: 'A1', seats: 5, expectedAmount: 4500 },
    { txnId: 'B1', seats: 1, expectedAmount: 1200 },
  ]);
  // The same picture is the same payment, whatever number is typed beside it.
  await pay('A2', 2, { screenshot: 'aGk=' });
  // The first purchase keeps its place and takes the new txn_id and seat count, 5 becoming 2; the
  // second is untouched.
  expect(sent()).toMatchObject([{ txnId: 'A2', seats: 2 }, { txnId: 'B1' }]);
  const { student } = DEMO_MOBILES;
  expect(await seats()).toEqual([`PENDING ${student}`, 'PENDING null', 'PENDING null']);

  // Whichever payment is good has the buyer's seat.
  const [first, second] = sent();
  decidePurchase(world, second!, true);
  expect(await tania(`GET /courses/${bcs}`)).toMatchObject({ unlocked: true });
  // Approving B1 moves the buyer's number from the waiting seat to the active one.
  expect(await seats()).toEqual(['PENDING null', 'PENDING null', `ACTIVE ${student}`]);
  decidePurchase(world, first!, true);
  // Approving A2 later opens its seats but leaves the buyer where they are.
  expect(await seats()).toEqual(['ACTIVE null', 'ACTIVE null', `ACTIVE ${student}`]);
  decidePurchase(world, second!, false);
  // Once B1 is rejected its seat is revoked, still with the number on it, and the buyer moves to
  // the first active seat of A2.
  expect(await seats()).toEqual([`ACTIVE ${student}`, 'ACTIVE null', `REVOKED ${student}`]);
});

it('counts an offer for an hour after its end, though nobody is shown it any more', async () => {
  const { world } = backend;
  const tania = asker(1);
  const course = world.courses.find(({ id }) => id === bcs)!;
  const buy = (txn_id: string) =>
    tania(`POST /courses/${bcs}/purchase`, { ...paid, txn_id, seats: 5, members: [] });
  course.groupOfferEndsAt = world.now() - 59 * MINUTE;
  // Arrays must match in length here, so exactly one tier is left in view, while the purchase of 5
  // seats below still goes through 59 minutes after the end.
  expect(await tania(`GET /courses/${bcs}`)).toMatchObject({ group_tiers: [{ seats: 1 }] });
  expect(await buy('A')).toMatchObject({ status: 200 });
  course.groupOfferEndsAt = world.now() - 61 * MINUTE;
  expect(await buy('B')).toMatchObject({ status: 422 });
});

it('leaves a seat with its person when the number changes hands, and takes a key without dashes', async () => {
  const { world } = backend;
  const [tania, rakib] = [asker(1), asker(2)];
  const { student } = DEMO_MOBILES;
  await tania(`POST /courses/${bcs}/purchase`, { ...paid, seats: 2, members: [] });
  const [buyer] = world.people;
  // Between the payment and its approval, too.
  await tania('GET /me');
  // The seats were bought under the old number, which the heir below then takes over.
  buyer!.mobile = '01755555555';
  decidePurchase(world, world.coursePurchases.at(-1)!, true);
  const heir = newcomer({ name: 'ক', mobile: student, passwordHash: '', joinedAt: 0 });
  const { id } = add(world.people, heir);
  expect(await tania(`GET /courses/${bcs}`)).toMatchObject({ unlocked: true });
  // This seat comes from the demo data, where it is added with a number and no person.
  expect(await tania(`GET /courses/${primary}`)).toMatchObject({ unlocked: true });
  expect(await asker(id)(`GET /courses/${primary}`)).toMatchObject({ unlocked: false });

  const { seats } = await tania(`GET /courses/${bcs}/group`);
  const code = seats[1]!.code.replaceAll('-', '').toLowerCase();
  expect(await rakib('POST /seats/redeem', { code })).toMatchObject({ status: 200 });
});

it('shows administrators everything, or what a student sees who has bought nothing', async () => {
  const admin = asker(4);
  const path = `GET /courses/${primary}`;
  expect(await admin(path)).toMatchObject({ unlocked: true });
  expect(await admin(`${path}?as_guest=1`)).toMatchObject({
    unlocked: false,
    preview_as_guest: true,
  });
  const { materials } = await admin(path);
  const file = `${backend.url}/api${materials[0]!.file_path}`;
  // No sign-in goes with fetch; the key in the address decides, giving 200 with it and 403 once it
  // is emptied.
  expect((await fetch(file)).status).toBe(200);
  expect((await fetch(file.replace(/key=.*/, 'key='))).status).toBe(403);
  expect((await admin(`${path}?as_guest=1`)).materials[0]!.file_path).toBeUndefined();
});
