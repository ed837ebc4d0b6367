export interface Point {
  x: number;
  y: number;
}

/** How a picture lies in its box: so much larger, and moved by so many pixels. */
interface Zoom extends Point {
  scale: number;
}

export const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };

/** The picture moved by `by` and made larger about `at`. It always fills its box. */
export function zoomed(
  { scale, x, y }: Zoom,
  how: { at: Point; factor?: number; by?: Point },
  box: { width: number; height: number },
  most: number,
): Zoom {
  const { at, factor = 1, by = { x: 0, y: 0 } } = how;
  const next = Math.min(most, Math.max(1, scale * factor));
  const grown = next / scale;
  const within = (place: number, size: number) => Math.min(0, Math.max(size * (1 - next), place));
  return {
    scale: next,
    x: within(at.x + (x - at.x) * grown + by.x, box.width),
    y: within(at.y + (y - at.y) * grown + by.y, box.height),
  };
}
