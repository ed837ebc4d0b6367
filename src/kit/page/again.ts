import { changes } from '../../util/changes';

/** By what a person comes to see something anew. */
export type Occasion =
  /** What covered the page has closed. */
  | 'uncovered'
  /** The page was covered by others that are still there, and was chosen again beside the sidebar. */
  | 'chosen'
  /** Another view of the same page stood in its place. */
  | 'tab'
  /** Nothing had covered it, but something was changed from here, or a dialog above it has closed. */
  | 'changed';

/**
 * When that is loaded anew by itself. After a change always, unless it is `never`, for what somebody
 * works on or reads. Otherwise whenever somebody returns to it, or on a `visit` only: when its place is
 * chosen again.
 */
export type Again = 'return' | 'visit' | 'never';

/** When something was asked for, in milliseconds, and how many changes had ended until then. */
export interface Asked {
  readonly at: number;
  readonly ended: number;
}

export const askedNow = (): Asked => ({ at: performance.now(), ended: changes.ended.now });

/** Something was changed since then, or is being changed. */
export const isOutOfDate = (then: Asked): boolean =>
  then.ended !== changes.ended.now || changes.running.now > 0;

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
  if (!then) return occasion !== 'changed' || again !== 'never';
  if (again === 'never') return false;
  if (then.ended !== now.ended) return true;
  if (occasion === 'changed' || (occasion === 'uncovered' && again === 'visit')) return false;
  return now.at - then.at > (occasion === 'tab' ? FRESH_TAB : FRESH);
}
