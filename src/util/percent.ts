import { bn } from './digits';

/** A number as it came; what was sent as text is none here. */
export const numberOf = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

/** ‘৭২.৫%’, and a dash for what is not known. */
export function pct(value: unknown, places = 0): string {
  const percent = numberOf(value);
  return percent === null ? '—' : `${bn(percent.toFixed(places))}%`;
}
