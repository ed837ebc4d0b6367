import { bn } from './digits';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/**
 * How long ago, in words; the day and month once that was a month. What is younger than a minute, or
 * of a clock ahead of ours, is now.
 */
export function ago(date: Date, now = new Date()): string {
  const past = now.getTime() - date.getTime();
  if (past < MINUTE) return 'এইমাত্র';
  if (past < HOUR) return `${bn(Math.floor(past / MINUTE))} মিনিট আগে`;
  if (past < DAY) return `${bn(Math.floor(past / HOUR))} ঘণ্টা আগে`;
  if (past < 30 * DAY) return `${bn(Math.floor(past / DAY))} দিন আগে`;
  return bn(`${date.getDate()}/${date.getMonth() + 1}`);
}
