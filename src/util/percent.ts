import { bn } from './digits';

/** A number as it came; what was sent as text is none here. */
export const numberOf = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

/** How good a share of right answers or marks is: the colors that tell it are the page's own. */
export const levelOf = (percent: number): 'good' | 'middling' | 'weak' =>
  percent >= 70 ? 'good' : percent >= 40 ? 'middling' : 'weak';

/** ‘৭২.৫%’, and a dash for what is not known. */
export function pct(value: unknown, places = 0): string {
  const percent = numberOf(value);
  return percent === null ? '—' : `${bn(percent.toFixed(places))}%`;
}
