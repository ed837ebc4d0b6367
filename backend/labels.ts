/*
 * Turns timestamps and lengths of time in milliseconds into Bengali words for the client, and into
 * plain day strings for comparing. Moments and dates are read in Dhaka time, whatever zone the
 * server runs in.
 */
import { bn } from '../src/util/digits';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

const clock = new Intl.DateTimeFormat('bn-BD', {
  day: 'numeric',
  month: 'long',
  hour: 'numeric',
  minute: '2-digit',
  dayPeriod: 'short',
  timeZone: 'Asia/Dhaka',
});

/** ‘৫ জানুয়ারি, রাত ৯:৩০’ */
export function momentLabel(at: number): string {
  const part = Object.fromEntries(clock.formatToParts(at).map(({ type, value }) => [type, value]));
  // The formatter's own word for night is swapped for the shorter one; other periods of the day
  // stay.
  const period = part.dayPeriod === 'রাত্রি' ? 'রাত' : part.dayPeriod;
  return `${part.day} ${part.month}, ${period} ${part.hour}:${part.minute}`;
}

/** ‘৫ জানুয়ারি, ২০২৭’ */
export const dateLabel = (at: number): string =>
  new Intl.DateTimeFormat('bn-BD', { dateStyle: 'long', timeZone: 'Asia/Dhaka' }).format(at);

const day = new Intl.DateTimeFormat('en-CA', { timeZone: 'Asia/Dhaka' });

/** The calendar day, to compare. */
export const dayOf = (at: number): string => day.format(at);

/** ‘২ দিন ৫ ঘণ্টা’: the largest unit and the one below it. */
export function spanLabel(ms: number): string {
  const seconds = Math.max(0, Math.round(ms / 1000));
  const units: [number, string][] = [
    [Math.floor(seconds / 86_400), 'দিন'],
    [Math.floor(seconds / 3600) % 24, 'ঘণ্টা'],
    [Math.floor(seconds / 60) % 60, 'মিনিট'],
    [seconds % 60, 'সেকেন্ড'],
  ];
  const largest = units.findIndex(([count]) => count > 0);
  // 90 000 ms gives 1 minute 30 seconds. 3605 seconds gives just 1 hour, as the zero minutes below
  // it are filtered out. With nothing above zero the seconds are kept, so 0 still reads as a
  // label.
  const told = largest < 0 ? units.slice(-1) : units.slice(largest, largest + 2);
  return told
    .filter(([count], index) => count > 0 || index === 0)
    .map(([count, unit]) => `${bn(count)} ${unit}`)
    .join(' ');
}
