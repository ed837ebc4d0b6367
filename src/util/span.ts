import { ascii } from './digits';

const UNITS = new Map([
  ['দিন', 86_400],
  ['ঘণ্টা', 3600],
  ['মিনিট', 60],
  ['সেকেন্ড', 1],
]);

/**
 * How long ‘১ ঘণ্টা ৫ মিনিট’ is, in milliseconds; null for what can't be read. The backend tells the largest
 * units only, so what it counts down to comes then at the earliest.
 */
export function readSpan(text: string): number | null {
  const parts = [...ascii(text).matchAll(/\s*(\d+)\s*(\D*?)(?=\s*(?:\d|$))/gy)];
  const known = parts.reduce((length, [part]) => length + part.length, 0);
  if (parts.length === 0 || ascii(text).slice(known).trim()) return null;
  let seconds = 0;
  for (const [, count, unit] of parts) {
    const size = UNITS.get(unit!.trim());
    if (size === undefined) return null;
    seconds += Number(count) * size;
  }
  return seconds * 1000;
}
