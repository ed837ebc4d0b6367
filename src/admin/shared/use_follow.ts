import { useEffect, useEffectEvent } from 'react';
import type { Loading } from '../../kit/page/load';

/** Loads something anew every so many milliseconds, as long as it `moves`, or the last try has failed. */
export function useFollow(of: Loading<unknown>, every: number, moves = true): void {
  const look = useEffectEvent(() => {
    // Skipped while a request is running: on a slow connection each new one would replace it, and none would
    // ever end.
    if (!of.busy && (moves || of.failure)) void of.reload();
  });
  useEffect(() => {
    const timer = setInterval(() => look(), every);
    return () => clearInterval(timer);
  }, [every]);
}
