import type { TimeOfDay } from '../../util/dates';
/** Local calendar days and times of day, as people pick them. */

export interface DayRange {
  from: Date;
  to: Date;
}

/** The day's beginning, local time. */
export const dayOf = (moment: Date): Date =>
  new Date(moment.getFullYear(), moment.getMonth(), moment.getDate());

/** The moment's day or, when it lies outside of what may be picked, the nearest one that may. */
export function clampDay(moment: Date, first: Date, last: Date): Date {
  const [day, earliest, latest] = [dayOf(moment), dayOf(first), dayOf(last)];
  if (day < earliest) return earliest;
  if (day > latest) return latest;
  return day;
}

/** The days that may be picked, and the value's own where it lies outside of them. */
export const reaching = <L extends { first: Date; last: Date }>(limits: L, value: Date): L => ({
  ...limits,
  first: value < limits.first ? value : limits.first,
  last: value > limits.last ? value : limits.last,
});

export const timeOf = (moment: Date): TimeOfDay => ({
  hour: moment.getHours(),
  minute: moment.getMinutes(),
});

/** That time on that day, local, seconds 0. */
export const atTime = (day: Date, { hour, minute }: TimeOfDay): Date =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute);
