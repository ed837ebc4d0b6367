import { useEffect, useEffectEvent } from 'react';
import type { Loading } from '../../kit/page/load';

/**
 * Asks anew by itself, so often in milliseconds, as long as something `moves` there, or where nothing
 * newer has come.
 */
export function useFollow(of: Loading<unknown>, every: number, moves = true): void {
  const look = useEffectEvent(() => {
    // On a slow line the next one would take the place of this one, and so on.
    if (!of.busy && (moves || of.failure)) void of.reload();
  });
  useEffect(() => {
    const timer = setInterval(() => look(), every);
    return () => clearInterval(timer);
  }, [every]);
}
