import { changes } from '../../util/changes';

/** By what a person comes to see something anew. */
export type Occasion =
  /** What covered the page has closed. */
  | 'uncovered'
  /** The page was covered by others that are still there, and was chosen again beside the sidebar. */
  | 'chosen'
  /** Another view of the same page stood in its place. */
  | 'tab'
  /** Nothing had covered it, but something was sent from here that failed or got no answer. */
  | 'unsure';

/**
 * When that is loaded anew by itself: whenever somebody returns to it, only when its place is chosen
 * again, or never, for what somebody works on or reads.
 */
export type Again = 'return' | 'visit' | 'never';

/** When something was asked for, in milliseconds, and what had been sent until then. */
export interface Asked {
  at: number;
  taken: number;
  unsure: number;
}

export const askedNow = (): Asked => ({
  at: performance.now(),
  taken: changes.taken,
  unsure: changes.unsure.now,
});

/** So young, in milliseconds, it needs no second request: lines are thin. */
const FRESH = 1000;
/** People turn tabs back and forth. */
const FRESH_TAB = 60_000;

/** Whether what was asked for then is asked for again; `then` is null where nothing came of it. */
export function isDue(
  occasion: Occasion,
  again: Again,
  then: Asked | null,
  now = askedNow(),
): boolean {
  // What failed is nobody's work: it is tried again wherever somebody comes back to it.
  if (!then) return occasion !== 'unsure';
  if (again === 'never') return false;
  if (then.unsure !== now.unsure) return true;
  if (occasion === 'unsure' || (occasion === 'uncovered' && again === 'visit')) return false;
  return then.taken !== now.taken || now.at - then.at > (occasion === 'tab' ? FRESH_TAB : FRESH);
}
