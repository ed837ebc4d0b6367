import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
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
const paid = { sender_number: '01000000001', txn_id: 'ABC', method: 'bkash', include_self: true };

it('opens a package for the buyer and a friend once the payment is approved', async () => {
  const { world } = backend;
  const [tania, rakib] = [asker(1), asker(2)];
  const exam = addExam(world, { courseId: bankMcq });
  const paper = `GET /exam-events/${exam.id}/questions`;
  const sent = { ...paid, seats: 2, members: [] };
  expect(await tania(`POST /courses/${bank}/purchase`, { ...sent, seats: 4 })).toMatchObject({
    status: 422,
  });
  // Sent again, and with another number of seats until it is right.
  for (const seats of [2, 2, 3, 2]) {
    const again = await tania(`POST /courses/${bank}/purchase`, { ...sent, seats });
    expect(again).toMatchObject({ status: 200 });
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
  expect(waiting.seats).toMatchObject([{ status: 'PENDING' }, { status: 'PENDING', mobile: null }]);
  const { code, id } = waiting.seats[1]!;
  expect(await rakib('POST /seats/redeem', { code })).toMatchObject({ status: 409 });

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
  expect(await tania(`GET /courses/${bcs}`)).toMatchObject({ unlocked: false, my_seat_count: 2 });
  const { seats } = await tania(`GET /courses/${bcs}/group`);
  const assign = (at: number, mobile: string) =>
    tania(`POST /courses/${bcs}/seats/${seats[at]!.id}`, { mobile });
  expect(await assign(0, '')).toMatchObject({ status: 422 });
  expect(await assign(0, '+8801000000002')).toMatchObject({ status: 200 });
  expect(await assign(1, '01000000002')).toMatchObject({ status: 422 });
  expect(await rakib(`GET /courses/${bcs}`)).toMatchObject({ unlocked: true });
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
  expect((await fetch(file)).status).toBe(200);
  expect((await fetch(file.replace(/key=.*/, 'key='))).status).toBe(403);
  expect((await admin(`${path}?as_guest=1`)).materials[0]!.file_path).toBeUndefined();
});
