/*
 * Fills the world with two sample offers and 61 people signed up for them. The closed offer hangs
 * on the latest past exam without a course, and its sign-ups carry clicks and reminders; the open
 * one has only a date, six days ahead.
 */
import { chance } from '../chance';
import { DAY, dayOf, HOUR } from '../labels';
import type { World } from '../world';
import { addOffer, BOTH } from './offers';
import { signUp } from './signups';

const NAMES = ['সাদিয়া ইসলাম', 'রফিকুল আলম', 'মৌসুমী দাস', 'জাহিদ হাসান', 'ফারজানা আক্তার', 'অনিক সরকার'];

/** One whose exam is over, and one that people sign up for now. */
export function addDemoOffers(world: World): void {
  const now = world.now();
  const past = world.exams.findLast(
    ({ endsAt, isDraft, courseId }) => !isDraft && endsAt < now && courseId === null,
  );
  const over = addOffer(world, {
    title: 'প্রাথমিক শিক্ষক নিয়োগ — ফ্রি মডেল টেস্ট',
    goal: 20,
    examEventId: past?.id ?? null,
    status: 'CLOSED',
  });
  const open = addOffer(world, {
    title: 'ব্যাংক লিখিত — ফ্রি মডেল টেস্ট',
    gift: 'প্রথম ১০ জনকে বই',
    details: '১০০টি প্রশ্ন, ৬০ মিনিট। মোবাইল থেকেই দেওয়া যাবে।',
    goal: 500,
    examDate: dayOf(now + 6 * DAY),
  });
  // The first 24 go to the closed offer and the other 37 to the open one.
  for (let at = 0; at < 61; at++) {
    const offer = at < 24 ? over : open;
    // Without a past exam this is undefined, and then nobody has clicked or been reminded.
    const start = offer === over ? past?.startsAt : undefined;
    // Among the first 24 this hits 7 and 18.
    const isFailed = at % 11 === 7;
    signUp(world, offer, {
      name: NAMES[at % NAMES.length]!,
      mobile: `017110${String(20_000 + at * 37)}`,
      at: (start ?? now) - Math.round(chance(7, at) * 12 * DAY) - HOUR,
      source: at % 3 === 0 ? 'Facebook' : null,
      hasClicked: start !== undefined && !isFailed && at % 3 !== 1,
      reminders: start
        ? BOTH.map((which) => ({ which, start, state: isFailed ? 'FAILED' : 'SENT' }))
        : [],
    });
  }
}
