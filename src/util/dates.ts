import { bn } from './digits';

const ISO =
  /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:[.,](\d+))?)?(?:Z|([+-])(\d\d):?(\d\d)?)?)?$/i;

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export interface TimeOfDay {
  hour: number;
  minute: number;
}

/**
 * A date text of the backend. Without a zone it is local time, also when it has no time of day.
 * Null for anything else, impossible dates included.
 */
export function readIso(value: unknown): Date | null {
  const parts = typeof value === 'string' ? ISO.exec(value) : null;
  if (!parts) return null;
  const at = (index: number) => Number(parts[index] ?? 0);
  const [year, month, day, hour, minute, second] = [at(1), at(2) - 1, at(3), at(4), at(5), at(6)];
  const milli = Number((parts[7] ?? '').padEnd(3, '0').slice(0, 3));

  const utc = new Date(Date.UTC(year, month, day));
  const exists =
    utc.getUTCFullYear() === year && utc.getUTCMonth() === month && utc.getUTCDate() === day;
  if (!exists || hour > 23 || minute > 59 || second > 59) return null;

  const zoned = parts[8] !== undefined || /z$/i.test(parts[0]);
  if (!zoned) return new Date(year, month, day, hour, minute, second, milli);
  const ahead = (at(9) * 60 + at(10)) * (parts[8] === '-' ? -1 : 1);
  return new Date(Date.UTC(year, month, day, hour, minute, second, milli) - ahead * MINUTE);
}

/** Local time without a zone, as the backend expects typed dates: 2025-03-31T23:59:00.000. */
export function localIso(date: Date): string {
  const shifted = new Date(date.getTime() - date.getTimezoneOffset() * MINUTE);
  return shifted.toISOString().slice(0, -1);
}

/** The local day as requests name it: 2025-03-05. */
export const isoDay = (moment: Date): string => localIso(moment).slice(0, 10);

/** The local time of day, for requests and for people: 09:05. */
export const isoTime = (moment: Date): string => localIso(moment).slice(11, 16);

export const twoDigits = (number: number): string => String(number).padStart(2, '0');

/** The local day: 5/3. */
export const dayAndMonth = (moment: Date): string => `${moment.getDate()}/${moment.getMonth() + 1}`;

/** The local day: 5/3/2025. It reads a date text of the backend, too; empty for what is no date. */
export function shortDay(moment: unknown): string {
  const date = moment instanceof Date ? moment : readIso(moment);
  return date ? `${dayAndMonth(date)}/${date.getFullYear()}` : '';
}

/** A local moment: 5/3/2025 • 09:05. */
export const shortMoment = (moment: Date): string => `${shortDay(moment)} • ${isoTime(moment)}`;

/** A local moment in a row of them, each as wide as the others: ‘০৫/০৩ ২০:০৭’. */
export const bnMoment = (moment: Date): string =>
  bn(`${twoDigits(moment.getDate())}/${twoDigits(moment.getMonth() + 1)} ${isoTime(moment)}`);

/** The months' names, January first. */
export const MONTHS = [
  'জানুয়ারি',
  'ফেব্রুয়ারি',
  'মার্চ',
  'এপ্রিল',
  'মে',
  'জুন',
  'জুলাই',
  'আগস্ট',
  'সেপ্টেম্বর',
  'অক্টোবর',
  'নভেম্বর',
  'ডিসেম্বর',
] as const;

/** The days of the week, Sunday first, as JavaScript counts them. */
export const WEEKDAYS = ['রবিবার', 'সোমবার', 'মঙ্গলবার', 'বুধবার', 'বৃহস্পতিবার', 'শুক্রবার', 'শনিবার'] as const;

export const SHORT_WEEKDAYS = ['রবি', 'সোম', 'মঙ্গল', 'বুধ', 'বৃহঃ', 'শুক্র', 'শনি'] as const;

/** From which hour on a part of the day has its name. */
const DAY_PARTS: readonly [from: number, name: string][] = [
  [20, 'রাত'],
  [18, 'সন্ধ্যা'],
  [15, 'বিকেল'],
  [12, 'দুপুর'],
  [6, 'সকাল'],
  [4, 'ভোর'],
  [0, 'রাত'],
];

const dayPart = (hour: number): string => DAY_PARTS.find(([from]) => hour >= from)?.[1] ?? '';

/** ‘৫ মার্চ’ */
export const dayOfYear = (day: Date): string => `${bn(day.getDate())} ${MONTHS[day.getMonth()]}`;

/** A day as people write it: ‘৫ মার্চ ২০২৫’. */
export const longDay = (day: Date): string => `${dayOfYear(day)} ${bn(day.getFullYear())}`;

/** The time of day as people say it, on the clock of twelve hours: ‘রাত ১১:০৫টা’. */
export function clockLabel({ hour, minute }: TimeOfDay): string {
  const minutes = minute === 0 ? '' : `:${twoDigits(minute)}`;
  return `${dayPart(hour)} ${bn((hour % 12 || 12) + minutes)}টা`;
}

/** The time of day as the console writes it: ‘সকাল ৯:০৫’. It spells the afternoon in its own way. */
export function timeLabel({ hour, minute }: TimeOfDay): string {
  const part = dayPart(hour).replace('বিকেল', 'বিকাল');
  return `${part} ${bn(`${hour % 12 || 12}:${twoDigits(minute)}`)}`;
}

/** How long ago: ‘৩ মিনিট আগে’. */
function ageText(past: number): string {
  if (past < MINUTE) return 'এইমাত্র';
  if (past < HOUR) return `${bn(Math.floor(past / MINUTE))} মিনিট আগে`;
  if (past < DAY) return `${bn(Math.floor(past / HOUR))} ঘণ্টা আগে`;
  return `${bn(Math.floor(past / DAY))} দিন আগে`;
}

/**
 * How long ago, in words; the day and month once that was a month. What is younger than a minute, or
 * of a clock ahead of ours, is now.
 */
export function ago(date: Date, now = new Date()): string {
  const past = now.getTime() - date.getTime();
  return past < 30 * DAY ? ageText(past) : bn(dayAndMonth(date));
}

const SHORT_MONTHS = [
  'জানু',
  'ফেব',
  'মার্চ',
  'এপ্রিল',
  'মে',
  'জুন',
  'জুলাই',
  'আগস্ট',
  'সেপ্ট',
  'অক্টো',
  'নভে',
  'ডিসে',
];

/** Until when each part of the day lasts, in hours. */
const REPORT_PARTS: [number, string][] = [
  [5, 'রাত'],
  [12, 'সকাল'],
  [16, 'দুপুর'],
  [19, 'বিকাল'],
  [24, 'রাত'],
];

/**
 * When something was reported, by the clock and, while that means something, how long ago:
 * ‘৫ মার্চ, রাত ১২:০৭ · ৩ মিনিট আগে’. Empty for what is no moment.
 */
export function momentWithAge(value: unknown, now = Date.now()): string {
  const moment = readIso(value);
  if (!moment) return '';
  const hour = moment.getHours();
  const part = REPORT_PARTS.find(([end]) => hour < end)![1];
  const minute = twoDigits(moment.getMinutes());
  const stamp = `${moment.getDate()} ${SHORT_MONTHS[moment.getMonth()]}, ${part} ${hour % 12 || 12}:${minute}`;
  const past = now - moment.getTime();
  // For what is to come, and for what was two months ago, it says nothing.
  return bn(past >= 0 && past < 60 * DAY ? `${stamp} · ${ageText(past)}` : stamp);
}
