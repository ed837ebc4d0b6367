import { type CSSProperties, type RefObject, useState } from 'react';
import { Spinner } from '../look/button';
import { useDragDown } from './drag_down';

/** How far the mark comes down before the content reloads, and how far at most. */
const ENOUGH = 64;
const MOST = 96;

export interface Pull {
  distance: number;
  running: boolean;
}

/** Pulling a scrolled-up page down reloads it; on content shorter than the page too. */
export function usePull(
  scroller: RefObject<HTMLElement | null>,
  onPull: (() => unknown) | undefined,
): Pull {
  const [distance, setDistance] = useState(0);
  const [running, setRunning] = useState(false);
  const reach = (way: number) => Math.min(MOST, way * 0.6);
  const reload = async () => onPull?.();

  const end = async (way: number) => {
    setDistance(0);
    if (reach(way) < ENOUGH || running) return;
    setRunning(true);
    await reload().finally(() => setRunning(false));
  };

  useDragDown(scroller, onPull ? { move: (way) => setDistance(reach(way)), end } : null);
  return { distance, running };
}

export function PullMark({ pull }: { pull: Pull }) {
  const down = pull.running ? ENOUGH : pull.distance;
  return (
    <div
      className="k-pull"
      data-held={pull.distance > 0 || undefined}
      style={{ '--pulled': `${down}px` } as CSSProperties}
    >
      {down > 0 && <Spinner size={20} />}
    </div>
  );
}
