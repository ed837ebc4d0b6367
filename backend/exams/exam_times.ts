import { localIso, readIso } from '../../src/util/dates';
import { refuseField } from '../refusal';
import type { Exam } from './exams';

type Sent = Record<string, unknown>;

/** The midnight that ends the local day of a moment. */
function midnightAfter(at: number): number {
  const day = new Date(at);
  return new Date(day.getFullYear(), day.getMonth(), day.getDate() + 1).getTime();
}

/**
 * When an exam opens and closes, as a form says it: at the day and time that it names, or `opening`.
 * Without an end it runs until the midnight that ends its first day.
 */
export function sentTimes(sent: Sent, opening: number): Pick<Exam, 'startsAt' | 'endsAt'> {
  const startsAt =
    sent.exam_date == null
      ? opening
      : momentOf('exam_date', sent.exam_date, sent.start_time ?? '00:00');
  const endsAt = sent.end_date == null ? midnightAfter(startsAt) : endOf(sent);
  if (endsAt <= startsAt) refuseField('end_date', 'শেষ সময় শুরুর সময়ের পরে হতে হবে।');
  return { startsAt, endsAt };
}

/** A day's midnight is the one that ends it, also where it is told as its last minute. */
function endOf({ end_date, end_time }: Sent): number {
  const time = end_time ?? '00:00';
  const at = momentOf('end_date', end_date, time);
  return time === '00:00' || time === '23:59' ? midnightAfter(at) : at;
}

const momentOf = (field: string, day: unknown, time: unknown): number =>
  readIso(`${day}T${time}`)?.getTime() ?? refuseField(field, 'তারিখ ও সময় ঠিকভাবে দিন।');

/**
 * An exam's times under the keys that `sentTimes` reads, for the console's forms. A draft may have no day
 * yet.
 */
export function toldTimes({ startsAt, endsAt }: Exam) {
  if (startsAt === 0) return { exam_date: null, start_time: null, end_date: null, end_time: null };
  const isMidnight = midnightAfter(endsAt - 1) === endsAt;
  const [exam_date, start_time] = dayAndTime(startsAt);
  const [end_date, end_time] = dayAndTime(isMidnight ? endsAt - 1 : endsAt);
  return { exam_date, start_time, end_date, end_time };
}

const dayAndTime = (at: number) => localIso(new Date(at)).slice(0, 16).split('T');
