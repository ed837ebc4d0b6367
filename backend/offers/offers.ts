import { readIso } from '../../src/util/dates';
import type { Exam } from '../exams/exams';
import { DAY, dayOf, HOUR } from '../labels';
import { add } from '../records';
import type { World } from '../world';

/** A free exam that is offered outside, to people who may have no account yet. */
export interface Offer {
  id: number;
  title: string;
  gift: string;
  details: string;
  /** How many sign-ups are hoped for. */
  goal: number | null;
  /** None while the exam itself is not made yet. */
  examEventId: number | null;
  /** When it is said to be, until it has an exam with a time of its own: 2027-03-07 and 09:05. */
  examDate: string | null;
  startTime: string;
  /** Whether people are reminded in the evening before, and how many hours before the start. */
  remindsDayBefore: boolean;
  remindsSameDay: boolean;
  remindHoursBefore: number;
  /** In place of the usual reminders; empty for those. */
  texts: Record<Which, string>;
  status: 'OPEN' | 'CLOSED' | 'CANCELLED';
}

/** The reminder of the day before, or that of the day itself. */
export type Which = 1 | 2;
export const BOTH: readonly Which[] = [1, 2];

export const addOffer = (world: World, own: Partial<Omit<Offer, 'id'>> = {}): Offer =>
  add<Offer>(world.offers, {
    title: 'ফ্রি মডেল টেস্ট',
    gift: '',
    details: '',
    goal: null,
    examEventId: null,
    examDate: null,
    startTime: '10:00',
    remindsDayBefore: true,
    remindsSameDay: true,
    remindHoursBefore: 2,
    texts: { 1: '', 2: '' },
    status: 'OPEN',
    ...own,
  });

export const examOf = (world: World, { examEventId }: Offer): Exam | undefined =>
  world.exams.find(({ id }) => id === examEventId);

/** As they were read before: every request looks who is to be reminded by now. */
const known = new Map<string, number | null>();

function inDhaka(day: string, time: string): number | null {
  const iso = `${day}T${time}:00+06:00`;
  let moment = known.get(iso);
  if (moment === undefined) {
    moment = readIso(iso)?.getTime() ?? null;
    known.set(iso, moment);
  }
  return moment;
}

/** The exam's own time counts, once it has one. */
export function startOf(world: World, offer: Offer): number | null {
  const exam = examOf(world, offer);
  if (exam?.startsAt) return exam.startsAt;
  return offer.examDate === null ? null : inDhaka(offer.examDate, offer.startTime);
}

/** From when until when a reminder may go out; null where it is off, or nobody knows the day yet. */
export function spanOf(
  world: World,
  offer: Offer,
  which: Which,
): [from: number, to: number] | null {
  const start = startOf(world, offer);
  const isOn = which === 1 ? offer.remindsDayBefore : offer.remindsSameDay;
  if (start === null || !isOn || offer.status === 'CANCELLED') return null;
  if (which === 2) return [start - offer.remindHoursBefore * HOUR, start];
  return [inDhaka(dayOf(start - DAY), '20:00')!, inDhaka(dayOf(start), '00:00')!];
}

/** Why people who press the link would not get into the exam. */
export function warningOf(world: World, offer: Offer): string | null {
  const exam = examOf(world, offer);
  if (!exam || offer.status === 'CANCELLED') return null;
  if (exam.isDraft) return 'জোড়া পরীক্ষাটা এখনো খসড়া — প্রকাশ না করলে লিংকে চেপে কেউ ঢুকতে পারবেন না।';
  if (exam.courseId !== null || exam.isPremium) {
    return 'জোড়া পরীক্ষাটা সবার জন্য ফ্রি নয় — যাঁরা কেনেননি তাঁরা দিতে পারবেন না।';
  }
  return null;
}
