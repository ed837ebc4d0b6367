import { bn } from '../../util/digits';
import { asText } from '../../util/parse';

/** "1,234,567", in ASCII digits; for whole numbers. */
export const fmtNum = (n: number): string => String(n).replace(/\B(?=(\d{3})+$)/g, ',');

/** "999", "1.5k", "12k", for where there is little room. */
export function shortNum(n: number): string {
  if (n < 1000) return String(n);
  const thousands = n / 1000;
  return `${thousands.toFixed(thousands < 10 ? 1 : 0)}k`;
}

/**
 * A count out of the backend's reply. Unlike `asInt` it reads a text only where that is a whole number
 * in ASCII digits, and gives 0 for anything else.
 */
export function asCount(value: unknown): number {
  if (typeof value === 'number') return Math.trunc(value) || 0;
  return typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value) ? Number(value) : 0;
}

/** A whole number as a field shows it: the backend may tell whole taka as "894.00". */
export const wholeText = (value: unknown): string => asText(value).replace(/\.0+$/, '');

/** An amount of money: ‘৳১,৫০০’. What is no whole number of taka as text is none. */
export const taka = (amount: unknown): string => `৳${bn(fmtNum(Math.abs(asCount(amount))))}`;
