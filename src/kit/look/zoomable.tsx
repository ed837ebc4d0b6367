/*
 * Fingers, the wheel and a double tap each become one step that `zoomed` works out from the
 * present place, the box's size and the largest scale. The result is kept in a closure and written
 * straight to the content's transform, so React draws nothing anew while fingers move. A box that
 * changes its size goes through `turned` instead.
 */
import './zoomable.css';
import { type ReactNode, useEffect, useRef } from 'react';
import { type Point, turned, WHOLE, zoomed } from './zoom';

/**
 * Fills its place with what can be made larger: with two fingers, a double tap or the wheel. Then one
 * finger moves it.
 */
export function Zoomable({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => followFingers(box.current!), []);
  return (
    <div ref={box} className="k-zoomable">
      <div>{children}</div>
    </div>
  );
}

/** A double tap makes it so much larger, or whole again; fingers, at most so much. */
const DOUBLE_TAP = 2.5;
const MOST = 6;

function followFingers(box: HTMLElement): () => void {
  const content = box.firstElementChild as HTMLElement;
  const fingers = new Map<number, Point>();
  let now = WHOLE;

  const measure = () => ({ width: box.clientWidth, height: box.clientHeight });
  let size = measure();

  const show = (next: typeof now) => {
    now = next;
    content.style.transform = `translate(${now.x}px, ${now.y}px) scale(${now.scale})`;
  };
  const change = (how: Parameters<typeof zoomed>[1]) => show(zoomed(now, how, size, MOST));
  const turn = new ResizeObserver(() => {
    const [before, next] = [size, measure()];
    // Out of sight it may have none.
    if (next.width * next.height === 0) return;
    // A size of nothing never gets here, so after a while out of sight the last real size is what
    // the new one is compared with.
    size = next;
    if (before.width * before.height === 0) return;
    const picture = content.querySelector('img');
    const aspect = picture?.naturalHeight
      ? picture.naturalWidth / picture.naturalHeight
      : size.width / size.height;
    show(turned(now, before, size, aspect, MOST));
  });
  turn.observe(box);
  const place = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = box.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  /** What lies between the fingers, and how far apart they are. */
  const spread = () => {
    // With one finger both ends are the same point: the middle is the finger itself and `apart` is
    // 1, so the factor stays 1 and the content only moves.
    const [a, b = a] = [...fingers.values()] as [Point, Point?];
    return {
      at: { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 },
      apart: Math.max(1, Math.hypot(a.x - b.x, a.y - b.y)),
    };
  };

  const down = (event: PointerEvent) => {
    // A third finger is left out: `spread` reckons with two.
    if (fingers.size === 2) return;
    box.setPointerCapture(event.pointerId);
    fingers.set(event.pointerId, place(event));
  };
  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    // Fingers at x 100 and 200, the second moving on to 300: the middle goes from 150 to 200 and
    // the distance from 100 to 200, which gives a factor of 2 and 50 to the right.
    const before = spread();
    fingers.set(event.pointerId, place(event));
    const after = spread();
    const by = { x: after.at.x - before.at.x, y: after.at.y - before.at.y };
    change({ at: before.at, factor: after.apart / before.apart, by });
  };
  const up = (event: PointerEvent) => void fingers.delete(event.pointerId);
  const wheel = (event: WheelEvent) => {
    event.preventDefault();
    // Equal turns of the wheel multiply equally: a `deltaY` of -300 gives about 2.7, and 300 about
    // 0.37.
    change({ at: place(event), factor: Math.exp(-event.deltaY / 300) });
  };
  const doubleTap = (event: MouseEvent) =>
    change({ at: place(event), factor: now.scale > 1 ? 0 : DOUBLE_TAP });

  const ends = new AbortController();
  const { signal } = ends;
  box.addEventListener('pointerdown', down, { signal });
  box.addEventListener('pointermove', move, { signal });
  box.addEventListener('pointerup', up, { signal });
  box.addEventListener('pointercancel', up, { signal });
  // Only a listener that isn't passive may call `preventDefault`, as `wheel` does.
  box.addEventListener('wheel', wheel, { signal, passive: false });
  box.addEventListener('dblclick', doubleTap, { signal });
  return () => {
    turn.disconnect();
    ends.abort();
  };
}
