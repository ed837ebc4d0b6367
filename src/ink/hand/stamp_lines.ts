import type { Point } from './placement';

interface Pull {
  /** How far the line bends sideways in its middle. */
  bow?: number;
  /** Above 1 the hand starts slowly and ends fast, and the pen draws its end thinner. */
  ease?: number;
}

function line(from: Point, to: Point, steps: number, { bow = 0, ease = 1 }: Pull): Point[] {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = Math.max(Math.hypot(way.x, way.y), 0.000001);
  return Array.from({ length: steps + 1 }, (_, step) => {
    const part = step / steps;
    const along = part ** ease;
    const aside = (bow * Math.sin(part * Math.PI)) / length;
    return {
      x: from.x + way.x * along - way.y * aside,
      y: from.y + way.y * along + way.x * aside,
    };
  });
}

const FOOT = { x: -0.1, y: 0.36 };

/** The lines of a stamp around the place where it was set, in parts of its size. */
export const STAMP_LINES: Record<'tick' | 'cross', readonly (readonly Point[])[]> = {
  tick: [
    [
      ...line({ x: -0.42, y: -0.02 }, FOOT, 5, { bow: 0.02 }),
      ...line(FOOT, { x: 0.52, y: -0.5 }, 10, { bow: -0.04, ease: 1.5 }).slice(1),
    ],
  ],
  cross: [
    line({ x: -0.4, y: -0.42 }, { x: 0.42, y: 0.4 }, 10, { bow: 0.05, ease: 1.3 }),
    line({ x: 0.4, y: -0.4 }, { x: -0.38, y: 0.42 }, 10, { bow: -0.04, ease: 1.3 }),
  ],
};
