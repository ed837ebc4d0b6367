import { useEffect, useState } from 'react';
import { nextFrame } from '../../kit/page/frames';

/**
 * How many of `count` groups may be drawn for `what` by now: one more in each frame after it has
 * changed, so that a page full of ink never holds up a hand. Once all are, so is every later one.
 */
export function useTurns(what: unknown, count: number): number {
  const [turns, setTurns] = useState({ what, done: 1 });
  if (turns.what !== what) setTurns({ what, done: 1 });
  const { done } = turns;
  useEffect(() => {
    if (done === Number.POSITIVE_INFINITY) return;
    let isOff = false;
    void nextFrame().then(() => {
      if (!isOff) setTurns({ what, done: done + 1 < count ? done + 1 : Number.POSITIVE_INFINITY });
    });
    return () => {
      isOff = true;
    };
  }, [what, done, count]);
  return done;
}
