import { ascii } from '../../util/digits';

const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** A mark as it was typed, in either kind of digits; null for what is none, or not from 0 to `most`. */
export function readTypedMark(typed: string, most: number): number | null {
  const text = ascii(typed.trim());
  const mark = DECIMAL.test(text) ? Number(text) : Number.NaN;
  return mark >= 0 && mark <= most ? mark + 0 : null;
}
