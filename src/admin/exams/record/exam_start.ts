import type { PageRoute } from '../../../kit/page/navigator';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, type TimeOfDay } from '../../../util/dates';

/** The time that is offered at first: eight in the morning. */
export const FIRST_TIME: TimeOfDay = { hour: 8, minute: 0 };

/** Lets the person pick when a new exam opens. Where only the day is picked, the time before stays. */
export function pickExamStart(
  page: PageRoute,
  opensAt: Date | null,
  startTime: TimeOfDay,
): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    stored: opensAt,
    startTime,
    first: new Date(now - DAY),
    last: new Date(now + 365 * DAY),
    dismissedTime: 'kept',
  });
}
