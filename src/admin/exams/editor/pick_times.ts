import type { PageRoute } from '../../../kit/page/navigator';
import { atTime } from '../../../kit/pickers/day_range';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, HOUR } from '../../../util/dates';
import { FIRST_TIME } from '../record/exam_start';
import { type ExamSettings, MIDNIGHT } from './exam_settings';

/** Lets the person pick when an exam opens, also one that has long been open. */
export function pickDayAndStart(
  page: PageRoute,
  { day, startTime }: ExamSettings,
): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    stored: day && atTime(day, startTime ?? FIRST_TIME),
    startTime: startTime ?? FIRST_TIME,
    first: new Date(now - 365 * DAY),
    last: new Date(now + 365 * DAY),
    // Where only the day is picked, the stored time stays; without one the day begins at midnight.
    dismissedTime: startTime ?? MIDNIGHT,
  });
}

/** Lets the person pick when results come out, which needs a time as well as a day. */
export function pickResultMoment(page: PageRoute, stored: Date | null): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    stored,
    start: new Date(now + HOUR),
    startTime: { hour: new Date(now).getHours(), minute: new Date(now).getMinutes() },
    first: new Date(now - DAY),
    last: new Date(now + 365 * DAY),
    dismissedTime: 'nothing',
  });
}

/**
 * Lets the person pick when a draft opens that is being published. Where only the day is picked, it opens at
 * midnight.
 */
export function pickOpening(page: PageRoute): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    startTime: FIRST_TIME,
    first: new Date(now - DAY),
    last: new Date(now + 365 * DAY),
    dismissedTime: MIDNIGHT,
  });
}
