import type { InkStroke } from '../model/ink_stroke';
import { clamp, distance, type Point } from './placement';

/** Whether a stroke passes a place that closely; all in fractions of the page's sides. */
export function isNear({ points }: InkStroke, at: Point, reach: number): boolean {
  return points.some((point, index) => toSegment(at, points[index - 1] ?? point, point) <= reach);
}

function toSegment(at: Point, from: Point, to: Point): number {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = way.x * way.x + way.y * way.y;
  if (length === 0) return distance(at, from);
  const part = clamp(((at.x - from.x) * way.x + (at.y - from.y) * way.y) / length, 0, 1);
  return distance(at, { x: from.x + way.x * part, y: from.y + way.y * part });
}
