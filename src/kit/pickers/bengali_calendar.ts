import { bn } from '../../util/digits';
import type { TimeOfDay } from './day_range';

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
const PARTS: readonly [from: number, name: string][] = [
  [20, 'রাত'],
  [18, 'সন্ধ্যা'],
  [15, 'বিকেল'],
  [12, 'দুপুর'],
  [6, 'সকাল'],
  [4, 'ভোর'],
  [0, 'রাত'],
];

/** A day as people write it: {day} {month} {year}. */
export const dayText = (day: Date): string =>
  `${bn(day.getDate())} ${MONTHS[day.getMonth()]} ${bn(day.getFullYear())}`;

/** The time of day as people say it, on the clock of twelve hours. */
export function clockLabel({ hour, minute }: TimeOfDay): string {
  const part = PARTS.find(([from]) => hour >= from)?.[1];
  const minutes = minute === 0 ? '' : `:${String(minute).padStart(2, '0')}`;
  return `${part} ${bn((hour % 12 || 12) + minutes)}টা`;
}
