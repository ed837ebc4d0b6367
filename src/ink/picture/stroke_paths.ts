import type { InkStroke } from '../model/ink_stroke';
import type { Point } from '../model/ink_values';
import { type PenOutline, penOutline, type Size } from './pen_outline';

/** How ink lies on a picture of this size. */
export interface Ground extends Size {
  /** The least width of a line that can still be seen. */
  readonly thinnest: number;
}

/** `zoom` is how much the view around the picture enlarges it. */
export const groundOf = ({ width, height }: Size, zoom: number): Ground => ({
  width,
  height,
  thinnest: 0.6 / zoom,
});

/**
 * A picture's width in the units of a pen's path. They are whole numbers: short to write, quick
 * to read, and in their place also when the picture has another size.
 */
export const PEN_UNITS = 50_000;

/** A pen stroke as the outline of an SVG path. */
export function penPath(stroke: InkStroke, ground: Ground): string {
  const outline = penOutline(stroke, ground, ground.thinnest);
  const scale = PEN_UNITS / ground.width;
  if ('dot' in outline) {
    const { dot, radius } = outline;
    const r = Math.round(radius * scale);
    const half = `a${r} ${r} 0 1 0`;
    const left = Math.round(dot.x * scale) - r;
    return `M${left} ${Math.round(dot.y * scale)}${half} ${2 * r} 0${half} ${-2 * r} 0z`;
  }
  const { edge } = outline;
  let x = Math.round(edge[0]! * scale);
  let y = Math.round(edge[1]! * scale);
  let path = `M${x} ${y}l`;
  for (let at = 2; at < edge.length; at += 2) {
    const nextX = Math.round(edge[at]! * scale);
    const nextY = Math.round(edge[at + 1]! * scale);
    path += `${nextX - x} ${nextY - y} `;
    x = nextX;
    y = nextY;
  }
  return `${path}z`;
}

/** How much of the photo marker ink darkens. */
export const MARKER_ALPHA = 0.38;

export const bandWidth = (stroke: InkStroke, { width, thinnest }: Ground): number =>
  Math.min(80, Math.max(6 * thinnest, stroke.width * width * 3.2));

/** The middle of a marker's band, as an SVG path; a single point becomes a dot by its round ends. */
export function bandPath({ points }: InkStroke, { width, height }: Size): string {
  const text = ({ x, y }: Point) => `${+(x * width).toFixed(2)} ${+(y * height).toFixed(2)}`;
  const [first, ...others] = points;
  const last = others.pop() ?? first!;
  const curves = others.map((point, at) => {
    const next = others[at + 1] ?? last;
    return `Q${text(point)} ${text({ x: (point.x + next.x) / 2, y: (point.y + next.y) / 2 })}`;
  });
  return `M${text(first!)}${curves.join('')}L${text(last)}`;
}

function traceOutline(canvas: CanvasRenderingContext2D, outline: PenOutline): void {
  if ('dot' in outline) {
    canvas.arc(outline.dot.x, outline.dot.y, outline.radius, 0, 2 * Math.PI);
    return;
  }
  const { edge } = outline;
  for (let at = 0; at < edge.length; at += 2) canvas.lineTo(edge[at]!, edge[at + 1]!);
}

/** Draws one stroke on a canvas whose unit is a pixel of the picture. */
export function paintStroke(
  canvas: CanvasRenderingContext2D,
  stroke: InkStroke,
  ground: Ground,
): void {
  if (!stroke.highlight) {
    canvas.fillStyle = stroke.color;
    canvas.beginPath();
    traceOutline(canvas, penOutline(stroke, ground, ground.thinnest));
    canvas.fill();
    return;
  }
  canvas.globalAlpha = MARKER_ALPHA;
  canvas.strokeStyle = stroke.color;
  canvas.lineWidth = bandWidth(stroke, ground);
  canvas.lineCap = 'round';
  canvas.lineJoin = 'round';
  canvas.stroke(new Path2D(bandPath(stroke, ground)));
  canvas.globalAlpha = 1;
}
