import { CircleCheck, CircleX } from 'lucide-react';
import { asId } from '../../util/parse';

export type Outcome = 'right' | 'wrong';

/** How an option is marked once the right one is known: as right, or as wrong where it was chosen. */
export function outcomeOf(option: unknown, right: unknown, chosen: unknown): Outcome | undefined {
  const id = asId(option);
  if (id === null || asId(right) === null) return undefined;
  if (id === asId(right)) return 'right';
  return id === asId(chosen) ? 'wrong' : undefined;
}

/** Tick or cross, in the color of the words around it. */
export const OutcomeMark = ({ of, size = 20 }: { of: Outcome; size?: number }) =>
  of === 'right' ? (
    <CircleCheck size={size} aria-label="সঠিক উত্তর" />
  ) : (
    <CircleX size={size} aria-label="ভুল উত্তর" />
  );
