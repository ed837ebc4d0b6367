/*
 * Runs offers against a started backend, from the public page through reminders to the claim of a
 * link. The tests change the world directly where they need a certain state, and otherwise go
 * through requests as a browser or an administrator would. Each test has a backend of its own, so
 * sign-ups and messages do not carry over.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
import { DAY, HOUR } from '../labels';
import { ask, asker } from '../testing';
import { addOffer } from './offers';
import { signUp } from './signups';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

const claim = (code: string, want_token = true) =>
  ask<Record<string, unknown>>(backend, 'POST /exam-offers/claim', { code, want_token });

/** Signs up as a browser does. */
const onPage = (id: number, name: string, mobile: string) =>
  fetch(`${backend.url}/api/exam-offers/${id}/page`, {
    method: 'POST',
    body: new URLSearchParams({ name, mobile }),
  });

it('claims an offer, and signs in only where a link may', async () => {
  const { world } = backend;
  const exam = addExam(world);
  const offer = addOffer(world, { examEventId: exam.id });
  // An ordinary person with id 2 and an administrator with id 4; the codes below are made from
  // these ids.
  for (const person of [world.people[1]!, world.people[3]!]) {
    signUp(world, offer, { name: person.name, mobile: person.mobile, code: `link-${person.id}` });
  }
  const { token, ...reply } = await claim('link-2');
  expect(reply).toMatchObject({ login: true, exam_event_id: exam.id, user: { id: 2 } });
  expect(await ask(backend, 'GET /me', undefined, String(token))).toMatchObject({ id: 2 });
  // The same link gives no token when none is asked for.
  expect(await claim('link-2', false)).not.toHaveProperty('token');
  expect(await claim('link-4'), 'an administrator').not.toHaveProperty('token');
  expect(await claim('unknown')).toMatchObject({ status: 404, message: expect.any(String) });
});

it('reminds each once, again when the exam is moved, and leads into the exam joined later', async () => {
  const { world } = backend;
  let now = Date.parse('2027-03-07T06:00:00Z');
  // The world's clock reads this variable, so moving it on is enough to make reminders due.
  world.now = () => now;
  Object.assign(world.smsGateway, { isOn: true, keyHint: '••••' });
  const offer = addOffer(world, { examDate: '2027-03-09', startTime: '09:05' });
  // The name holds markup and something like a placeholder; the text message below must show it
  // unchanged.
  const page = await onPage(offer.id, '<b>{লিংক}</b>', '+880 1711-111111');
  expect(await page.text()).toContain('নাম লেখা হয়েছে');
  // The same number in Bengali digits must not make a second sign-up.
  await onPage(offer.id, 'আবার', '০১৭১১১১১১১১');
  expect((await onPage(offer.id, 'কেউ', '12')).status).toBe(422);
  const [signup, ...others] = world.offerSignups.filter(({ offerId }) => offerId === offer.id);
  expect(others).toEqual([]);

  const admin = asker<Record<string, unknown>>(backend, 4);
  const told = async () => {
    const { offers } = await admin('GET /admin/exam-offers');
    return (offers as { id: number }[]).find(({ id }) => id === offer.id);
  };
  const messages = () => world.textMessages.filter(({ mobile }) => mobile === '01711111111');
  expect(await told()).toMatchObject({ signups: 1, today: 1, r1_sent: 0, exam: null });
  // It is now the day before the exam, so the first reminder is due and the second is not.
  now = Date.parse('2027-03-08T14:00:00Z');
  await told();
  // Asked a second time, the count is still 1 and a single message exists.
  expect(await told()).toMatchObject({ r1_sent: 1, r2_sent: 0 });
  expect(messages().map(({ message }) => message)).toEqual([
    `<b>{লিংক}</b>, কাল সকাল ৯:০৫ Kelvano-এর ফ্রি পরীক্ষা "${offer.title}"। এই লিংকে ঢুকবেন: ${backend.url}/app/?j=${signup!.code}`,
  ]);
  const log = await admin('GET /admin/sms/logs?q=01711111111');
  expect(JSON.stringify(log), 'nobody else gets in by it').not.toContain(signup!.code);
  // The offer has only a date and no exam yet, so the claim leads nowhere and does not count as a
  // click.
  expect(await claim(signup!.code)).toMatchObject({ exam_event_id: null });
  expect(signup!.hasClicked).toBe(false);

  // The new exam starts two days from now instead of the next morning, so the reminder already
  // sent was for the old start.
  const exam = addExam(world, { startsAt: now + 2 * DAY, endsAt: now + 3 * DAY });
  const { reminders_reset } = await admin(`PUT /admin/exam-offers/${offer.id}`, {
    title: offer.title,
    exam_event_id: exam.id,
  });
  expect(reminders_reset).toBe(1);
  // One hour before the new start. The change named no hours, so the default of two applies and
  // the second reminder is due; the first was never sent for this start and counts 0.
  now += 2 * DAY - HOUR;
  expect(await told()).toMatchObject({ r1_sent: 0, r2_sent: 1, time_from_exam: true });
  expect(await claim(signup!.code)).toMatchObject({ exam_event_id: exam.id, login: true });
  expect(await told()).toMatchObject({ clicked: 1 });

  await admin(`DELETE /admin/exam-offers/${offer.id}`);
  // Deleting the offer removed its sign-ups, so the code is unknown now.
  expect(await claim(signup!.code)).toMatchObject({ status: 404 });
});

it('finds who signed up, and tries a reminder, by a number in Bengali digits', async () => {
  const { world } = backend;
  const offer = addOffer(world);
  signUp(world, offer, { name: 'রায়হান', mobile: '01711111111' });
  signUp(world, offer, { name: 'মিতু', mobile: '01722222222' });
  const admin = asker<Record<string, unknown>>(backend, 4);
  const find = async (q: string) =>
    (await admin(`GET /admin/exam-offers/${offer.id}/signups?q=${encodeURIComponent(q)}`)).data;
  // U+09DF is a single code point for a letter that can also be written as two, and the search has
  // to find the name all the same.
  for (const q of ['০১৭১১', 'রা\u09DFহান']) {
    expect(await find(q), q).toMatchObject([{ mobile: '01711111111' }]);
  }
  // Bengali digits and a dash must still lead to the stored number, and so to that person's real
  // link.
  const test = { which: 1, mobile: '০১৭১১-১১১১১১' };
  expect(await admin(`POST /admin/exam-offers/${offer.id}/test`, test)).toMatchObject({
    real_link: true,
  });
  expect(world.textMessages.at(-1)).toMatchObject({ mobile: '01711111111' });
  const { rows } = await admin(`GET /admin/sms/logs?q=${encodeURIComponent('০১৭১১১১১১১১')}`);
  expect(rows).toMatchObject([{ mobile: '01711111111' }]);
});
