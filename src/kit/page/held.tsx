import { createContext, type ReactNode, useContext, useState } from 'react';
import { changes, oneEnded } from '../../util/changes';
import type { Value } from '../../util/value';

/** How many changes had ended when what stands here was asked for last; see `Loading.heard`. */
export const HeardContext = createContext<Value<number> | null>(null);

interface Part {
  /** Something was changed from it, and its new state is not there yet: none of its buttons takes a press. */
  readonly isHeld: boolean;
  /** A press has begun something; so many changes had gone out before. */
  hold(work: Promise<unknown>, begun: number): void;
}

export const HoldContext = createContext<Part | null>(null);

/**
 * A part of a page, as one row, that waits by itself: once a press in it has sent a change, nothing else in it
 * is pressed until the page has loaded anew, or could not. All the rest takes presses meanwhile. `EachPart` puts one
 * around each row. What has to work at any time gets one of its own, and what is decided together one around it.
 * A dialog says by itself what waits in it.
 */
export function HeldPart({ children }: { children: ReactNode }) {
  const heard = useContext(HeardContext);
  const [works, setWorks] = useState(0);
  const hold = async (work: Promise<unknown>, begun: number) => {
    let isHeld = false;
    const look = () => {
      if (isHeld || changes.begun.now === begun) return;
      isHeld = true;
      setWorks((now) => now + 1);
    };
    const end = changes.begun.watch(look);
    look();
    await work.catch(() => {});
    end();
    if (!isHeld) return;
    // What a dialog has sent that was closed meanwhile is still on its way.
    await oneEnded(begun);
    if (heard) await hearsOf(heard, changes.ended.now);
    setWorks((now) => now - 1);
  };
  const part: Part = { isHeld: works > 0, hold: (work, begun) => void hold(work, begun) };
  return <HoldContext value={part}>{children}</HoldContext>;
}

const hearsOf = (heard: Value<number>, ended: number): Promise<void> =>
  new Promise((resolve) => {
    if (heard.now >= ended) return resolve();
    const end = heard.watch(() => {
      if (heard.now < ended) return;
      end();
      resolve();
    });
  });
