import type { InkStroke } from '../model/ink_stroke';
import { clamp, distance, type Point } from './placement';

interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/**
 * The box around each stroke, kept: an eraser asks about all strokes at each of its steps, and most are
 * far away.
 */
const boxes = new WeakMap<InkStroke, Box>();

function boxOf(stroke: InkStroke): Box {
  const known = boxes.get(stroke);
  if (known) return known;
  const { x: left, y: top } = stroke.points[0]!;
  const box = { left, top, right: left, bottom: top };
  for (const { x, y } of stroke.points) {
    box.left = Math.min(box.left, x);
    box.top = Math.min(box.top, y);
    box.right = Math.max(box.right, x);
    box.bottom = Math.max(box.bottom, y);
  }
  boxes.set(stroke, box);
  return box;
}

/** Whether a finished stroke passes a place that closely; all in fractions of the page's sides. */
export function isNear(stroke: InkStroke, at: Point, reach: number): boolean {
  const { left, top, right, bottom } = boxOf(stroke);
  if (at.x < left - reach || at.x > right + reach) return false;
  if (at.y < top - reach || at.y > bottom + reach) return false;
  const { points } = stroke;
  return points.some((point, index) => toSegment(at, points[index - 1] ?? point, point) <= reach);
}

function toSegment(at: Point, from: Point, to: Point): number {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = way.x * way.x + way.y * way.y;
  if (length === 0) return distance(at, from);
  const part = clamp(((at.x - from.x) * way.x + (at.y - from.y) * way.y) / length, 0, 1);
  return distance(at, { x: from.x + way.x * part, y: from.y + way.y * part });
}
