import { ascii } from '../../util/digits';
import { asList, type JsonMap } from '../../util/parse';

/** The marks that a question offers as buttons, in its order. */
export const markSteps = (question: JsonMap): number[] =>
  asList(question.mark_steps).filter((step) => typeof step === 'number');

export const isSameMark = (one: number | null, other: number): boolean =>
  one !== null && Math.abs(one - other) < 0.001;

/** On a button: whole, or with one decimal. */
export const stepText = (step: number): string =>
  Number.isInteger(step)
    ? String(step)
    : (Math.round((step + Number.EPSILON) * 10) / 10).toFixed(1);

const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** A mark as it was typed, in either kind of digits; null for what is none, or not from 0 to `most`. */
export function readTypedMark(typed: string, most: number): number | null {
  const text = ascii(typed.trim());
  const mark = DECIMAL.test(text) ? Number(text) : Number.NaN;
  return mark >= 0 && mark <= most ? mark + 0 : null;
}
