export interface Point {
  x: number;
  y: number;
}

/** How a picture lies in its box: so much larger, and moved by so many pixels. */
interface Zoom extends Point {
  scale: number;
}

interface Size {
  width: number;
  height: number;
}

export const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };

/** The picture moved by `by` and made larger about `at`. It always fills its box. */
export function zoomed(
  { scale, x, y }: Zoom,
  how: { at: Point; factor?: number; by?: Point },
  box: Size,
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

/**
 * The box has become another one. What was in its middle stays there, and as large on the screen, for a
 * picture that stands whole in the middle of its box; `aspect` is its width for each pixel of height.
 */
export function turned(zoom: Zoom, before: Size, box: Size, aspect: number, most: number): Zoom {
  if (zoom.scale === 1) return WHOLE;
  const widthIn = ({ width, height }: Size) => Math.min(width, height * aspect);
  const grown = widthIn(before) / widthIn(box);
  const scale = Math.min(most, Math.max(1, zoom.scale * grown));
  const place = (at: number, old: number, now: number) => {
    const fromMiddle = (old / 2 - at) / zoom.scale - old / 2;
    return now / 2 - scale * (now / 2 + fromMiddle / grown);
  };
  const x = place(zoom.x, before.width, box.width);
  const y = place(zoom.y, before.height, box.height);
  // No further than its edges.
  return zoomed({ scale, x, y }, { at: { x: 0, y: 0 } }, box, most);
}
