import { asText } from '../../util/parse';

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

/** A figure in the very digits that the backend sends; "0" where it is missing. */
export const sentFigure = (value: unknown): string => asText(value) || '0';
