import type { PageRoute } from '../../../kit/page/navigator';
import { atTime } from '../../../kit/pickers/day_range';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, isoDay, isoTime, readIso, shortDay } from '../../../util/dates';
import { readTime } from './exam_record';

/*
 * When an exam closes: a local moment, or none. Without one it runs until the midnight that ends the day
 * on which it opens.
 */

/** The end as requests name it; both keys are null for none. */
export const examEndPayload = (
  end: Date | null,
): { end_date: string | null; end_time: string | null } => ({
  end_date: end && isoDay(end),
  end_time: end && isoTime(end),
});

/**
 * The chosen end of a stored exam; null where none was chosen, for which the backend names the last minute of
 * the exam's day.
 */
export function examEndFromServer(
  endDate: unknown,
  endTime: unknown,
  examDate: Date | null,
): Date | null {
  const [day, time] = [readIso(endDate), readTime(endTime)];
  if (!day || !time) return null;
  const end = atTime(day, time);
  const isLastMinute = end.getHours() === 23 && end.getMinutes() === 59;
  return isLastMinute && examDate && isoDay(end) === isoDay(examDate) ? null : end;
}

export function examEndLabel(end: Date | null): string {
  if (!end) return 'রাত ১২টা (ডিফল্ট)';
  const time = isoTime(end);
  return `${shortDay(end)} • ${time === '00:00' || time === '23:59' ? 'রাত ১২টা' : time}`;
}

/** Lets the person pick an exam's end. Undefined where the picker was closed without a day or a time. */
export function pickExamEnd(
  page: PageRoute,
  end: Date | null,
  start: Date | null,
): Promise<Date | undefined> {
  const now = Date.now();
  const yesterday = new Date(now - DAY);
  return pickMoment(page, {
    stored: end,
    start,
    // Of an exam that has been open for longer the calendar begins at its first day.
    first: !end && start && start < yesterday ? start : yesterday,
    last: new Date(now + 365 * DAY),
    help: 'কোন দিন শেষ হবে',
    startTime: { hour: 0, minute: 0 },
    timeHelp: 'কখন শেষ হবে (রাত ১২টা = 12:00 AM)',
    dismissedTime: 'nothing',
  });
}
