/*
 * Gives administrators the offers with their figures, lets them create, change and delete offers,
 * try out a reminder and look through the sign-ups. Create and change both pass the body through
 * one reader, which refuses bad fields before anything is stored, and both answer with the same
 * full description as the list. Starts, reminder times and reminder states are worked out from the
 * offer, its exam and its sign-ups at each request, so they follow a change at once.
 */
import { readIso } from '../../src/util/dates';
import { bn } from '../../src/util/digits';
import { searchMatch } from '../../src/util/search';
import { seg } from '../../src/util/sms_segments';
import { examState } from '../exams/exams';
import { DAY, dayOf, momentLabel } from '../labels';
import { pageOf } from '../paging';
import { add, drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import { sentMobile } from '../settings/sent_values';
import { sendMessage } from '../settings/text_messages';
import type { World } from '../world';
import { pageAddress } from './offer_page';
import { examOf, type Offer, spanOf, startOf, type Which, warningOf } from './offers';
import { DEFAULT_TEXTS, linkOf, reminderText } from './reminders';
import { type OfferSignup, reminded, signupsOf } from './signups';

/** Free exams that are offered outside, and who signed up. */
export const offerDesk = adminFamily();

const offerIn = (c: Asked, id: string): Offer =>
  recordById(c.var.world.offers, id, 'অফারটি আর নেই।');

function told(c: Asked, offer: Offer) {
  const { world } = c.var;
  const signups = signupsOf(world, offer);
  const start = startOf(world, offer);
  const exam = examOf(world, offer);
  const url = pageAddress(c, offer);
  const today = dayOf(world.now());
  // Null means that no reminder is planned, because it is switched off or the offer is cancelled.
  // A reminder that is on but has no span yet gets a text saying it waits for the date.
  const due = (which: Which, isOn: boolean) => {
    if (!isOn || offer.status === 'CANCELLED') return null;
    const span = spanOf(world, offer, which);
    return span ? momentLabel(span[0]) : 'তারিখ ঠিক হলে';
  };
  const count = (which: Which, state: string) =>
    signups.filter((signup) => reminded(world, offer, signup, which) === state).length;
  // The preview pretends that it is one day before the start, so that it reads as the first
  // reminder would then. It takes the first sign-up's name, or a sample name while nobody has
  // signed up.
  const preview = reminderText(world, offer, 1, {
    name: signups[0]?.name ?? 'রাকিব',
    // As long as a real one, which would sign its reader in as somebody else.
    link: linkOf(world, { code: 'xxxxxxxxxx' }),
    now: start === null ? undefined : start - DAY,
  });
  return {
    id: offer.id,
    title: offer.title,
    gift: offer.gift,
    details: offer.details,
    goal: offer.goal,
    exam_event_id: exam?.id ?? null,
    exam: exam ? { id: exam.id, title: exam.title } : null,
    exam_date: offer.examDate,
    start_time: offer.startTime,
    time_from_exam: Boolean(exam?.startsAt),
    starts_label: start === null ? null : momentLabel(start),
    exam_warning: warningOf(world, offer),
    remind_day_before: offer.remindsDayBefore,
    remind_same_day: offer.remindsSameDay,
    remind_hours_before: offer.remindHoursBefore,
    remind1_text: offer.texts[1],
    remind2_text: offer.texts[2],
    default_text: DEFAULT_TEXTS,
    r1_preview: preview,
    r1_parts: seg(preview).segments,
    status: offer.status,
    url,
    signups: signups.length,
    today: signups.filter(({ at }) => dayOf(at) === today).length,
    clicked: signups.filter(({ hasClicked }) => hasClicked).length,
    r1_due: due(1, offer.remindsDayBefore),
    r2_due: due(2, offer.remindsSameDay),
    r1_sent: count(1, 'SENT'),
    r1_failed: count(1, 'FAILED'),
    r2_sent: count(2, 'SENT'),
    r2_failed: count(2, 'FAILED'),
  };
}

offerDesk.get('/exam-offers', (c) => {
  const { world } = c.var;
  const exams = world.exams.filter((exam) => examState(exam, world.now()) !== 'ARCHIVED');
  // Mapping and filtering give new arrays, so reversing them does not turn the stored lists
  // around.
  return c.json({
    offers: world.offers.map((offer) => told(c, offer)).reverse(),
    exams: exams.reverse().map(({ id, title, startsAt }) => ({
      id,
      title,
      label: `${title} — ${startsAt ? momentLabel(startsAt) : 'খসড়া'}`,
    })),
  });
});

offerDesk.post('/exam-offers', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const offer = add<Offer>(world.offers, { ...read(world, sent), status: 'OPEN' });
  return c.json({ ...told(c, offer), reminders_reset: 0 });
});

offerDesk.put('/exam-offers/:id', async (c) => {
  const { world } = c.var;
  const offer = offerIn(c, c.req.param('id'));
  const sent = await body(c);
  // An unknown or absent status becomes undefined, and spreading nothing into the offer leaves its
  // status as it was.
  const status = (['OPEN', 'CLOSED', 'CANCELLED'] as const).find((one) => one === sent.status);
  const fields = read(world, sent);
  // The old start has to be read before the assignment, since it is worked out from the very
  // fields that change.
  const before = startOf(world, offer);
  Object.assign(offer, fields, status && { status });
  const start = startOf(world, offer);
  // A move counts only if the new start is known, differs from the old one and still lies ahead.
  const isMoved = start !== null && start !== before && start > world.now();
  // Those who already have a reminder for the old start; the client is told how many they are when
  // the exam has moved.
  const again = signupsOf(world, offer).filter(({ reminders }) =>
    reminders.some((reminder) => reminder.start === before),
  );
  return c.json({ ...told(c, offer), reminders_reset: isMoved ? again.length : 0 });
});

/** What a body makes of an offer; it holds all of it but the status. */
function read(world: World, sent: Record<string, unknown>): Omit<Offer, 'id' | 'status'> {
  const title = text(sent.title).trim();
  if (!title) refuseField('title', 'অফারের নাম লিখুন।');
  // Absent and null both mean no number. A numeric string such as "12" is refused, and so is 0
  // where the least is 1.
  const whole = (name: string, least: number) => {
    const value = sent[name] ?? null;
    if (value === null || (Number.isInteger(value) && Number(value) >= least)) {
      return value as number | null;
    }
    return refuseField(name, 'পূর্ণসংখ্যা দিন।');
  };
  const examEventId = whole('exam_event_id', 1);
  // Looked up only to make sure that the exam exists; the offer keeps just its id.
  if (examEventId !== null) recordById(world.exams, examEventId, 'পরীক্ষাটি পাওয়া যায়নি।');
  const examDate = text(sent.exam_date) || null;
  const startTime = text(sent.start_time) || '10:00';
  // A time may be sent without a date, so a fixed date stands in to let the time be checked by
  // itself. It is never stored.
  if (!readIso(`${examDate ?? '2027-01-01'}T${startTime}`)) {
    refuseField('exam_date', 'তারিখ ও সময় ঠিকভাবে দিন।');
  }
  // Each missing field gets its default here, also on a change: the reminders are on unless false
  // is sent, and the second goes two hours ahead. A client that changes one field must therefore
  // send the others too.
  return {
    title,
    gift: text(sent.gift),
    details: text(sent.details),
    goal: whole('goal', 1),
    examEventId,
    examDate,
    startTime,
    remindsDayBefore: sent.remind_day_before !== false,
    remindsSameDay: sent.remind_same_day !== false,
    remindHoursBefore: whole('remind_hours_before', 1) ?? 2,
    texts: { 1: text(sent.remind1_text), 2: text(sent.remind2_text) },
  };
}

offerDesk.delete('/exam-offers/:id', (c) => {
  const { offers, offerSignups } = c.var.world;
  const offer = offerIn(c, c.req.param('id'));
  drop(offers, (one) => one === offer);
  // The sign-ups go with their offer, after which their links can no longer be claimed.
  drop(offerSignups, ({ offerId }) => offerId === offer.id);
  return c.json({});
});

offerDesk.post('/exam-offers/:id/test', async (c) => {
  const { world, admin } = c.var;
  const offer = offerIn(c, c.req.param('id'));
  const sent = await body(c);
  const which: Which = sent.which === 2 ? 2 : 1;
  const mobile = sentMobile(sent.mobile);
  // If the number belongs to a sign-up, the trial carries that person's name and own link;
  // otherwise it carries the administrator's name and the address of the public page.
  const signup = signupsOf(world, offer).find((one) => one.mobile === mobile);
  const message = reminderText(world, offer, which, {
    name: signup?.name ?? admin.name,
    link: signup ? linkOf(world, signup) : pageAddress(c, offer),
  });
  const sms = sendMessage(world, { mobile, type: 'reminder', message });
  // No SMS record means that the message went by WhatsApp, which counts as success. A record that
  // was merely logged went through no channel, so it gives ok false and channel null.
  return c.json({
    ok: !sms || sms.status === 'sent',
    channel: !sms ? 'wa' : sms.status === 'logged' ? null : 'sms',
    message: sms?.error || null,
    real_link: signup !== undefined,
    text: message,
  });
});

offerDesk.get('/exam-offers/:id/signups', (c) => {
  const { world } = c.var;
  const offer = offerIn(c, c.req.param('id'));
  // Newest first; the higher id wins where two have the same time.
  const all = signupsOf(world, offer).sort((a, b) => b.at - a.at || b.id - a.id);
  const row = (signup: OfferSignup) => ({
    id: signup.id,
    name: signup.name,
    mobile: signup.mobile,
    at: momentLabel(signup.at),
    source: signup.source,
    clicked: signup.hasClicked,
    r1: reminded(world, offer, signup, 1),
    r2: reminded(world, offer, signup, 2),
  });
  // The full list comes without search, paging or daily figures.
  if (c.req.query('all') === '1') return c.json({ rows: all.map(row) });
  const { q = '' } = c.req.query();
  const found = all.filter(({ name, mobile }) => searchMatch(q, [name, mobile]));
  // The daily figures count all sign-ups, whatever the search has found.
  return c.json({ ...pageOf(c, found, row), daily: lastDays(world, all) });
});

/** How many signed up on each of the last 14 days, today last. */
function lastDays(world: World, signups: readonly OfferSignup[]) {
  return Array.from({ length: 14 }, (_, at) => {
    // Position 0 is 13 days ago and position 13 is today. Turning the parts into numbers drops
    // leading zeros, so 2027-03-08 is shown as 8/3 in Bengali digits.
    const day = dayOf(world.now() - (13 - at) * DAY);
    const [, month, date] = day.split('-').map(Number);
    return {
      date: bn(`${date}/${month}`),
      n: signups.filter((signup) => dayOf(signup.at) === day).length,
    };
  });
}
