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
