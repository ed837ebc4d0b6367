import { readIso } from '../../util/dates';
import { bn } from '../../util/digits';

const MONTHS = [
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

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Until when each part of the day lasts, in hours. */
const DAY_PARTS: [number, string][] = [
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
export function reportWhen(value: unknown, now = Date.now()): string {
  const moment = readIso(value);
  if (!moment) return '';
  const hour = moment.getHours();
  const part = DAY_PARTS.find(([end]) => hour < end)![1];
  const minute = String(moment.getMinutes()).padStart(2, '0');
  const stamp = `${moment.getDate()} ${MONTHS[moment.getMonth()]}, ${part} ${hour % 12 || 12}:${minute}`;
  const age = ageOf(now - moment.getTime());
  return bn(age ? `${stamp} · ${age}` : stamp);
}

/** Nothing for what is to come, and for what was two months ago. */
function ageOf(past: number): string {
  if (past < 0 || past >= 60 * DAY) return '';
  if (past < MINUTE) return 'এইমাত্র';
  if (past < HOUR) return `${Math.floor(past / MINUTE)} মিনিট আগে`;
  if (past < DAY) return `${Math.floor(past / HOUR)} ঘণ্টা আগে`;
  return `${Math.floor(past / DAY)} দিন আগে`;
}
