import type { PageRoute } from '../../../kit/page/navigator';
import { timeOf } from '../../../kit/pickers/day_range';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, HOUR } from '../../../util/dates';

/** Lets the person pick when results come out: in the evening, where they pick only the day. */
export function pickResultTime(page: PageRoute, stored: Date | null): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    stored,
    start: new Date(now + DAY),
    startTime: timeOf(new Date(now)),
    first: new Date(now - DAY),
    last: new Date(now + 365 * DAY),
    dismissedTime: { hour: 21, minute: 0 },
  });
}

/** Lets the person pick when a live quiz starts, which needs a time as well as a day. */
export function pickLiveStart(page: PageRoute, stored: Date | null): Promise<Date | undefined> {
  const now = Date.now();
  return pickMoment(page, {
    stored,
    start: new Date(now + HOUR),
    first: new Date(now),
    last: new Date(now + 90 * DAY),
    dismissedTime: 'nothing',
  });
}
