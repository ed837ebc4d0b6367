import { changes } from '../../util/changes';

/** Why something that was loaded may have to be loaded anew. */
export type Occasion =
  /** What covered the page has closed. */
  | 'uncovered'
  /** The page was covered by others that are still there, and was chosen again beside the sidebar. */
  | 'chosen'
  /** Another view of the same page stood in its place. */
  | 'tab'
  /** Nothing had covered it, but something was changed from here, or a dialog above it has closed. */
  | 'changed'
  /** The device has a line again. */
  | 'line';

/**
 * When something that was loaded is loaded anew by itself: after every change, and besides on each
 * `return` to it, or only on a `visit`, when its place is chosen again. What somebody works on or reads is
 * `never` loaded anew.
 */
export type Again = 'return' | 'visit' | 'never';

/** When something was asked for, in milliseconds, and how many changes had ended until then. */
export interface Asked {
  readonly at: number;
  readonly ended: number;
}

export const askedNow = (): Asked => ({ at: performance.now(), ended: changes.ended.now });

/** Something was changed since then. */
export const isOutOfDate = (then: Asked): boolean => then.ended !== changes.ended.now;

/** What was asked for less than this ago, in milliseconds, isn't asked for again: lines are thin. */
const FRESH = 1000;
/** How old the views of a page may be, in milliseconds: people turn them back and forth. */
const FRESH_TAB = 60_000;

/** How much longer, in milliseconds, an answer that is on its way may take. After that it hangs. */
const PATIENCE = 5000;

/** When something was asked for that has not come yet: who comes back soon waits for that. */
export const onItsWay = ({ at, ended }: Asked): Asked => ({ at: at + PATIENCE, ended });

/** Whether what was asked for then is asked for again; `then` is null where nothing came of it. */
export function isDue(
  occasion: Occasion,
  again: Again,
  then: Asked | null,
  now = askedNow(),
): boolean {
  // What failed is nobody's work: it is tried again wherever somebody comes back to it.
  if (!then) return occasion !== 'changed' || again !== 'never';
  if (again === 'never' || occasion === 'line') return false;
  if (then.ended !== now.ended) return true;
  if (occasion === 'changed' || (occasion === 'uncovered' && again === 'visit')) return false;
  return now.at - then.at > (occasion === 'tab' ? FRESH_TAB : FRESH);
}
