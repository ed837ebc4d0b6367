import { asText } from '../../util/parse';

/** A place on a page: x as a fraction of the photo's width, y of its height. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

export const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** Rounds half away from zero, and never gives a negative zero. */
export function rounded(value: number, places: number): number {
  const unit = 10 ** places;
  return (Math.sign(value) * Math.round(Math.abs(value) * unit)) / unit + 0;
}

/** A size as it was saved, kept within what can be drawn. */
export const readSize = (value: unknown, min: number, max: number, otherwise: number): number =>
  isNumber(value) ? Math.min(max, Math.max(min, value)) : otherwise;

/** A color as every page holds it: "#" and six upper-case digits. */
export function readColor(value: unknown, otherwise: string): string {
  const digits = asText(value).replace('#', '');
  return /^[\da-f]{6}$/i.test(digits) ? `#${digits.toUpperCase()}` : otherwise;
}

export const readAuthor = (value: unknown): number | null =>
  isNumber(value) ? Math.trunc(value) + 0 : null;
