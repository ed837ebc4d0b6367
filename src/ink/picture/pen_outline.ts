import type { InkStroke } from '../model/ink_stroke';
import type { Point } from '../model/ink_values';

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** What a pen leaves: a dot, or the edge of a line as x0, y0, x1, y1 … all the way round. */
export type PenOutline = { dot: Point; radius: number } | { edge: number[] };

/** `Math.hypot` guards against numbers that no picture has, and takes its time for it. */
const length = (x: number, y: number): number => Math.sqrt(x * x + y * y);

const clamp = (value: number, min: number, max: number): number =>
  Math.min(max, Math.max(min, value));

/** The points as pixels of the picture, without those on the same spot as the one before. */
function pixels({ points }: InkStroke, { width, height }: Size): Point[] {
  const kept: Point[] = [];
  for (const point of points) {
    const next = { x: point.x * width, y: point.y * height };
    const last = kept.at(-1);
    if (!last || length(next.x - last.x, next.y - last.y) > 0.01) kept.push(next);
  }
  return kept;
}

/** How broad the line is at each point: a slow hand presses more than a fast one. */
function pressures(points: Point[], pen: number): number[] {
  const pressures = [1];
  let pressure = 1;
  for (let at = 1; at < points.length; at++) {
    const [from, to] = [points[at - 1]!, points[at]!];
    const step = length(to.x - from.x, to.y - from.y) / pen;
    pressure = 0.6 * pressure + 0.4 * clamp(1.1 - (step - 2.5) * 0.04, 0.72, 1.1);
    pressures.push(pressure);
  }
  pressures[0] = pressures[1] ?? 1;
  return pressures;
}

const middle = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

/** A smooth line through the points, as close samples with their pressure. */
class Samples {
  readonly x: number[] = [];
  readonly y: number[] = [];
  readonly pressure: number[] = [];
  readonly #step: number;

  constructor(points: Point[], pen: number) {
    this.#step = Math.max(0.8, 0.45 * pen);
    const last = points.length - 1;
    const force = pressures(points, pen);
    const [first, second] = [points[0]!, points[1]!];
    let from = middle(first, second);
    if (last === 1) {
      this.#curve(first, from, second, force[1]!, force[1]!);
      return;
    }
    let before = (force[0]! + force[1]!) / 2;
    this.#curve(first, middle(first, from), from, force[0]!, before);
    for (let at = 1; at < last; at++) {
      const to = middle(points[at]!, points[at + 1]!);
      const after = (force[at]! + force[at + 1]!) / 2;
      this.#curve(from, points[at]!, to, before, after);
      [from, before] = [to, after];
    }
    this.#curve(from, middle(from, points[last]!), points[last]!, before, force[last]!);
  }

  #curve(a: Point, b: Point, c: Point, from: number, to: number): void {
    const far = length(b.x - a.x, b.y - a.y) + length(c.x - b.x, c.y - b.y);
    const steps = clamp(Math.ceil(far / this.#step), 1, 32);
    // A joint belongs to the curve before it.
    for (let step = this.x.length > 0 ? 1 : 0; step <= steps; step++) {
      const t = step / steps;
      const u = (1 - t) * (1 - t);
      const v = 2 * (1 - t) * t;
      const w = t * t;
      this.x.push(u * a.x + v * b.x + w * c.x);
      this.y.push(u * a.y + v * b.y + w * c.y);
      this.pressure.push(from + (to - from) * t);
    }
  }

  /** How far along the line each sample lies. */
  lengths(): number[] {
    const lengths = [0];
    for (let at = 1; at < this.x.length; at++) {
      const step = length(this.x[at]! - this.x[at - 1]!, this.y[at]! - this.y[at - 1]!);
      lengths.push(lengths[at - 1]! + step);
    }
    return lengths;
  }
}

const CAP_POINTS = 5;

/** Half a circle from the edge on one side of a line's end round its tip to the other. */
function addCap(edge: number[], x: number, y: number, ux: number, uy: number, radius: number) {
  for (let step = 1; step <= CAP_POINTS; step++) {
    const angle = (step * Math.PI) / (CAP_POINTS + 1);
    const [side, ahead] = [radius * Math.cos(angle), radius * Math.sin(angle)];
    edge.push(x - uy * side + ux * ahead, y + ux * side + uy * ahead);
  }
}

/**
 * The shape of a pen stroke on a picture of this size: it swells where the hand was slow and runs out
 * at both ends. `thinnest` is the least width that can still be seen.
 */
export function penOutline(stroke: InkStroke, size: Size, thinnest: number): PenOutline {
  const pen = Math.min(40, Math.max(thinnest, stroke.width * size.width));
  const points = pixels(stroke, size);
  const dot = { dot: points[0]!, radius: 0.6 * pen };
  if (points.length < 2) return dot;

  const samples = new Samples(points, pen);
  const lengths = samples.lengths();
  const count = lengths.length;
  const total = lengths[count - 1]!;
  if (total < 0.8 * pen) return dot;

  const start = Math.min(3.5 * pen, 0.25 * total);
  const end = Math.min(6 * pen, 0.35 * total);
  const left: number[] = [];
  const right: number[] = [];
  let ux = 1;
  let uy = 0;
  let radius = 0;
  const tip = { ux, uy, radius };
  for (let at = 0; at < count; at++) {
    const x = samples.x[at]!;
    const y = samples.y[at]!;
    const before = Math.max(at - 1, 0);
    const after = Math.min(at + 1, count - 1);
    const dx = samples.x[after]! - samples.x[before]!;
    const dy = samples.y[after]! - samples.y[before]!;
    const step = length(dx, dy);
    if (step > 0.000001) {
      ux = dx / step;
      uy = dy / step;
    }

    const gone = lengths[at]!;
    const ahead = total - gone;
    let breadth = samples.pressure[at]!;
    if (gone < start) breadth *= 0.5 + 0.5 * Math.sin(((gone / start) * Math.PI) / 2);
    if (ahead < end) breadth *= 0.35 + 0.65 * Math.sin(((ahead / end) * Math.PI) / 2);
    radius = Math.max((pen * breadth) / 2, 0.4 * thinnest);
    if (at === 0) Object.assign(tip, { ux, uy, radius });
    left.push(x - uy * radius, y + ux * radius);
    right.push(x + uy * radius, y - ux * radius);
  }

  const edge = left;
  addCap(edge, samples.x[count - 1]!, samples.y[count - 1]!, ux, uy, radius);
  for (let at = count - 1; at >= 0; at--) edge.push(right[2 * at]!, right[2 * at + 1]!);
  addCap(edge, samples.x[0]!, samples.y[0]!, -tip.ux, -tip.uy, tip.radius);
  return { edge };
}
