import { clockLabel, DAY, dayOfYear, HOUR, MINUTE, readIso } from '../../util/dates';
import { bn } from '../../util/digits';

/** When an offer ends, seen from now. Empty for what is no date. */
export function offerEndsLabel(text: unknown, now = Date.now()): string {
  const end = readIso(typeof text === 'string' ? text.trim() : text);
  if (!end) return '';
  const left = end.getTime() - now;
  if (left < 0) return 'অফার শেষ';
  if (left < HOUR) return `অফার শেষ ${bn(Math.floor(left / MINUTE))} মিনিট পর`;
  if (left < DAY) return `অফার শেষ ${bn(Math.floor(left / HOUR))} ঘণ্টা পর`;
  const clock = clockLabel({ hour: end.getHours(), minute: end.getMinutes() });
  return `${dayOfYear(end)} ${clock} পর্যন্ত`;
}
