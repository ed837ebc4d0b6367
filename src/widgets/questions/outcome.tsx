import { CircleCheck, CircleX } from 'lucide-react';
import { asId } from '../../util/parse';

export type Outcome = 'right' | 'wrong';

/** Of one option, once the right one is known: the right one, or the wrong one that was chosen. */
export function outcomeOf(option: unknown, right: unknown, chosen: unknown): Outcome | undefined {
  const id = asId(option);
  if (id === null || asId(right) === null) return undefined;
  if (id === asId(right)) return 'right';
  return id === asId(chosen) ? 'wrong' : undefined;
}

/** Tick or cross, in the colour of the words around it. */
export const OutcomeMark = ({ of, size = 20 }: { of: Outcome; size?: number }) =>
  of === 'right' ? (
    <CircleCheck size={size} aria-label="সঠিক উত্তর" />
  ) : (
    <CircleX size={size} aria-label="ভুল উত্তর" />
  );
