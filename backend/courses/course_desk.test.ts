/*
 * Runs the course desk and the course pages against a started backend, mostly through requests as
 * an administrator or a student. The tests follow what a change at the desk does to people who
 * have paid: which courses they keep, which exams open for them, and when a deletion is refused.
 * They also reach into the backend's world directly, to add exams, read the newest purchase or
 * move the clock, so the order of steps within a test matters.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { asList, asMap, type JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
import { DAY } from '../labels';
import { asker } from '../testing';
import { addWrittenPart } from '../written/add_written';
import { DEMO_COURSES } from './demo_courses';

let backend: Backend;
// The tests change courses, purchases and even the clock, so each starts a backend of its own.
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

const { bcs, bank, bankMcq, bankWritten, primary, free } = DEMO_COURSES;
/**
 * Person 4 is the one who uses the administrator's routes here; 1, 2 and 5 ask as students.
 */
const ask = (personId: number) => asker<JsonMap>(backend, personId);
const pay = {
  sender_number: '01000000001',
  txn_id: 'CK51',
  method: 'nagad',
  amount: 1000,
  seats: 1,
};

/** What the catalogue shows this person. */
const catalogue = async (personId: number) =>
  Object.values(await ask(personId)('GET /courses')).map((course) => asMap(course).id);

it('changes only what it is sent, and keeps nulls apart from what is left out', async () => {
  const admin = ask(4);
  const list = Object.values(await admin('GET /admin/courses')).map(asMap);
  const before = list.find(({ id }) => id === bcs)!;
  const put = (sent: JsonMap) => admin(`PUT /admin/courses/${bcs}`, sent);
  // The answer is the whole course, so comparing it with the entry from the list shows that no
  // other field has moved. The status is added to the answer by the asker.
  expect(await put({ badge: 'সেরা অফার' })).toEqual({ ...before, status: 200, badge: 'সেরা অফার' });
  const offer = '2027-03-05T20:00:00.000';
  // Null clears a field. With no track id the reply leaves the track key out, which toEqual treats
  // the same as undefined.
  expect(
    await put({
      badge: null,
      compare_price: null,
      group_offer_ends_at: offer,
      exam_track_id: null,
    }),
  ).toEqual({
    ...before,
    status: 200,
    track: undefined,
    badge: null,
    compare_price: null,
    group_offer_ends_at: offer,
    exam_track_id: null,
  });
  // The third is refused for its tier of 0 seats, not for its price: a null price is read as 0.
  for (const wrong of [
    { title: ' ' },
    { price: 'ফ্রি' },
    { price: null, group_tiers: [{ seats: 0 }] },
  ]) {
    expect(await put(wrong)).toMatchObject({ status: 422 });
  }
  // A package of itself and of what is gone is none.
  expect(await put({ bundle_of: [bcs, 99], plan_part: 'MCQ' })).toMatchObject({
    bundle_of: [],
    plan_part: 'MCQ',
  });
  // The part MCQ was stored just above. Naming a member makes the course a package, and a package
  // is no part of another, so the part goes.
  expect(await put({ bundle_of: [primary] })).toMatchObject({ plan_part: null });
});

it('deletes no course that somebody has paid for; switched off it is there for them alone', async () => {
  const { world } = backend;
  const admin = ask(4);
  const remove = (id: number) => admin(`DELETE /admin/courses/${id}`);
  // Nobody decides this payment; it stays pending through the deletions that follow.
  await ask(2)(`POST /courses/${bank}/purchase`, pay);
  expect(await remove(bank), 'who waits has paid').toMatchObject({ status: 409 });
  expect(await remove(bankMcq), 'it is in the package').toMatchObject({ status: 409 });
  expect(await remove(primary)).toMatchObject({ status: 409 });

  // Person 1 has this course from the start and person 2 does not, which is why one still finds it
  // and the other gets 404.
  await admin(`PUT /admin/courses/${primary}`, { is_active: false });
  expect(await catalogue(1)).toContain(primary);
  expect(await catalogue(2)).not.toContain(primary);
  const page = `GET /courses/${primary}`;
  expect(await ask(1)(page)).toMatchObject({ unlocked: true });
  expect(await ask(2)(page)).toMatchObject({ status: 404 });
  // The administrator gets through although the course is off, because the page checks the rights
  // of who is signed in, not those of the guest shown.
  expect(await admin(`${page}?as_guest=1`)).toMatchObject({ preview_as_guest: true });
  expect(await ask(2)(`POST /courses/${primary}/purchase`, pay)).toMatchObject({ status: 409 });

  // The first round puts the free course into the package, the second takes it out again.
  // Membership blocks the deletion first, the record of former members afterwards.
  for (const bundle_of of [[free], []]) {
    await admin(`PUT /admin/courses/${primary}`, { bundle_of });
    expect(await remove(free), 'who has the package has it').toMatchObject({ status: 409 });
  }
  // Picked before the deletion, since afterwards no exam carries this courseId. These are the
  // world's own objects, so the change to null shows in them.
  const own = world.exams.filter(({ courseId }) => courseId === bcs);
  expect(await remove(bcs)).toMatchObject({ status: 200 });
  expect(own.map(({ courseId }) => courseId)).toEqual(own.map(() => null));
  expect(world.syllabusParts.some(({ courseId }) => courseId === bcs)).toBe(false);
});

it('decides a payment once, counts what has arrived, and tells the buyer why not', async () => {
  const { world } = backend;
  const [student, admin] = [ask(2), ask(4)];
  // The newest purchase is taken from the end of the world's list, so nothing else may be bought
  // between the request and the read.
  const buy = async (txn_id: string, screenshot?: string) => {
    await student(`POST /courses/${bcs}/purchase`, { ...pay, txn_id, seats: 2, screenshot });
    return world.coursePurchases.at(-1)!;
  };
  const refused = await buy('A1');
  const list = () => admin('GET /admin/course-purchases?status=PENDING');
  // Two seats at the single price of 1200 would be 2400; the expected 2100 is the group price. The
  // amount of 1000 is what the buyer says was sent, and the second seat has no name yet.
  expect((await list())[0]).toEqual({
    id: refused.id,
    status: 'PENDING',
    user: { id: 2, name: 'রাকিব হাসান', mobile: '01000000002' },
    course: { id: bcs, title: 'বিসিএস প্রিলিমিনারি — সম্পূর্ণ প্রস্তুতি', price: 1200 },
    amount: 1000,
    seats: 2,
    expected_amount: 2100,
    note: null,
    seat_rows: [
      { seat_no: 1, user_name: 'রাকিব হাসান', mobile: '01000000002' },
      { seat_no: 2, user_name: null, mobile: null },
    ],
    method: 'nagad',
    date_label: expect.any(String),
    sender_number: '01000000001',
    txn_id: 'A1',
    has_screenshot: false,
  });
  const decide = (id: number, sent: JsonMap) =>
    admin(`POST /admin/course-purchases/${id}/decide`, sent);
  const no = { approve: false, admin_note: 'টাকা পাইনি' };
  // Sending the same refusal twice is accepted both times, but the student must get one notice, as
  // counted below.
  for (const _ of [1, 2]) expect(await decide(refused.id, no)).toMatchObject({ status: 200 });
  expect(await decide(refused.id, { approve: true })).toMatchObject({ status: 409 });
  expect(await student(`GET /courses/${bcs}`)).toMatchObject({ unlocked: false });
  const notices = asList((await student('GET /notifications')).items).map(asMap);
  const told = notices.filter(({ body }) => String(body).endsWith('প্রস্তুতি: টাকা পাইনি'));
  expect(told, 'once').toHaveLength(1);

  const earned = async () => Number((await admin('GET /admin/overview')).revenue_total);
  const before = await earned();
  const paid = await buy('A2', btoa('picture'));
  expect((await list())[0]).toMatchObject({ has_screenshot: true });
  // Without tiers the group price no longer exists, yet the purchase keeps the 2100 it was made
  // with.
  await admin(`PUT /admin/courses/${bcs}`, { group_tiers: [] });
  expect((await list())[0], 'as it was sent').toMatchObject({ expected_amount: 2100 });
  // The first call approves with 2050, the second repeats it and passes, the third names another
  // amount and conflicts. Revenue therefore grows by 2050 once, not by 4100 and not by the 1000
  // the buyer entered.
  for (const [amount, status] of [
    [2050, 200],
    [2050, 200],
    [2100, 409],
  ]) {
    expect(await decide(paid.id, { approve: true, amount })).toMatchObject({ status });
  }
  expect(await decide(paid.id, { approve: false })).toMatchObject({ status: 409 });
  expect(await student(`GET /courses/${bcs}`)).toMatchObject({ unlocked: true });
  expect(await earned()).toBe(before + 2050);
});

it('gives who has bought a part of a package the exams of that part', async () => {
  const { world } = backend;
  // Both exams belong to the package itself; the written part added to the second is what sorts it
  // into the written half.
  const [mcq, written] = [1, 2].map(() => addExam(world, { courseId: bank }));
  addWrittenPart(world, written!);
  await ask(2)(`POST /courses/${bankWritten}/purchase`, pay);
  const { id } = world.coursePurchases.at(-1)!;
  await ask(4)(`POST /admin/course-purchases/${id}/decide`, { approve: true });
  const running = asList((await ask(2)(`GET /courses/${bankWritten}`)).running).map(asMap);
  // The match is on the whole list, so the MCQ exam must be missing from it, not merely locked.
  expect(running).toMatchObject([{ id: written!.id, unlocked: true }]);
  expect(await ask(2)(`GET /exam-events/${mcq!.id}/questions`)).toMatchObject({ status: 403 });
});

it('leads to a hidden exam by its link alone, and takes no result away', async () => {
  const { world } = backend;
  const exam = addExam(world, { title: 'লুকানো পরীক্ষা', courseId: primary, syllabus: 'সন্ধি' });
  const [student, admin] = [ask(1), ask(4)];
  const page = async () => {
    // The merit list is kept apart because a hidden exam has to vanish from the rest of the page
    // while its results stay.
    const { merit, ...shown } = await student(`GET /courses/${primary}`);
    return { merit: JSON.stringify(merit), shown: JSON.stringify(shown), count: shown.exam_count };
  };
  // Opening the questions and handing in an empty paper gives person 1 an attempt, which the
  // checks after hiding rest on.
  await student(`GET /exam-events/${exam.id}/questions`);
  await student(`POST /exam-events/${exam.id}/submit`, {});
  const before = await page();
  expect(before.shown).toContain(exam.title);
  await admin(`POST /admin/exams/${exam.id}/visibility`, { is_visible: false });
  const after = await page();
  expect(after.shown).not.toContain(exam.title);
  expect(after.count).toBe(Number(before.count) - 1);

  // Ends the exam at the present moment, so that merit, analysis and sharing are asked of a
  // finished one.
  exam.endsAt = world.now();
  expect((await page()).merit, 'all who have sat it stay in the list').toContain(exam.title);
  expect(await student(`GET /exam-events/${exam.id}/analysis`)).toMatchObject({ status: 200 });
  expect(JSON.stringify(await student('GET /attempts'))).toContain(exam.title);
  expect(await student(`GET /share/exam/${exam.id}`)).toMatchObject({ title: exam.title });
});

it('a course that leaves a package stays with those who have paid for the package', async () => {
  const { world } = backend;
  const admin = ask(4);
  // Buys at once but returns the approval as a function, so a test can put other steps between
  // paying and approving.
  const buy = async (personId: number, txn_id: string) => {
    await ask(personId)(`POST /courses/${bank}/purchase`, { ...pay, txn_id });
    const { id } = world.coursePurchases.at(-1)!;
    return () => admin(`POST /admin/course-purchases/${id}/decide`, { approve: true });
  };
  const has = async (personId: number) => (await ask(personId)(`GET /courses/${bankMcq}`)).unlocked;
  // The inner await buys and yields the function; the outer one runs the approval.
  await (await buy(1, 'P1'))();
  // Person 2 pays while the MCQ course is still in the package and is approved after it has left.
  const decideLater = await buy(2, 'P2');
  await admin(`PUT /admin/courses/${bank}`, { bundle_of: [bankWritten] });
  // The moment is worked out before the clock is replaced; a clock that called world.now() itself
  // would never return.
  const later = world.now() + DAY;
  world.now = () => later;
  await (await buy(5, 'P3'))();
  await decideLater();
  // The moment of buying decides, not that of approval: person 2 keeps the course, person 5 bought
  // a day too late.
  expect([await has(1), await has(2), await has(5)]).toEqual([true, true, false]);
  // Saving an unrelated field must carry the former members along.
  await admin(`PUT /admin/courses/${bank}`, { title: 'অন্য নাম' });
  expect(await has(1), 'whatever is saved since').toBe(true);
  expect(await admin(`DELETE /admin/courses/${bankMcq}`)).toMatchObject({ status: 409 });
});
