const MOST = 20;

/** Two fingers: what lies between them, in the view, and how far apart they are. */
interface Fingers {
  x: number;
  y: number;
  apart: number;
}

interface Zooming {
  /** Fingers are at it: the pages only look as if they had their new size. */
  begin(): void;
  /** The pages have their new size. */
  end(zoom: number): void;
}

/**
 * Zooms what scrolls in a view, from its own size to 20 times that: with two fingers, or the wheel and
 * Ctrl, as touchpads say it. What was under the fingers stays there. The style sheet makes every length
 * in `content` grow with `--zoom`. Lasts until the returned function is called.
 */
export function followPinch(view: HTMLElement, content: HTMLElement, on: Zooming): () => void {
  let zoom = 1;
  let start: (Fingers & { left: number; top: number }) | null = null;
  let now = { zoom, left: 0, top: 0 };

  const begin = (fingers: Fingers) => {
    // The browser's own scrolling would go on beneath.
    view.style.overflow = 'hidden';
    content.style.transformOrigin = '0 0';
    content.style.willChange = 'transform';
    const { scrollLeft: left, scrollTop: top } = view;
    start = { ...fingers, left, top };
    now = { zoom, left, top };
    on.begin();
  };

  const move = ({ x, y, apart }: Fingers) => {
    if (!start) return;
    now.zoom = Math.min(MOST, Math.max(1, (zoom * apart) / start.apart));
    const grown = now.zoom / zoom;
    const scroll = (from: number, at: number, to: number, length: number, room: number) =>
      Math.max(0, Math.min((from + at) * grown - to, length * grown - room));
    const { offsetWidth, offsetHeight } = content;
    now.left = scroll(start.left, start.x, x, offsetWidth, view.clientWidth);
    now.top = scroll(start.top, start.y, y, offsetHeight, view.clientHeight);
    const way = `${view.scrollLeft - now.left}px, ${view.scrollTop - now.top}px`;
    content.style.transform = `translate(${way}) scale(${grown})`;
  };

  const end = () => {
    if (!start) return;
    start = null;
    zoom = now.zoom;
    for (const name of ['transform', 'transform-origin', 'will-change']) {
      content.style.removeProperty(name);
    }
    content.style.setProperty('--zoom', String(zoom));
    view.style.removeProperty('overflow');
    view.scrollTo({ left: now.left, top: now.top, behavior: 'instant' });
    on.end(zoom);
  };

  const inView = (clientX: number, clientY: number) => {
    const { left, top } = view.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const fingersOf = ({ touches: [a, b] }: TouchEvent): Fingers => ({
    ...inView((a!.clientX + b!.clientX) / 2, (a!.clientY + b!.clientY) / 2),
    apart: Math.max(1, Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY)),
  });

  const touch = (event: TouchEvent) => {
    if (event.touches.length !== 2) return end();
    if (event.cancelable) event.preventDefault();
    if (start && event.type === 'touchmove') move(fingersOf(event));
    else begin(fingersOf(event));
  };

  let rest: ReturnType<typeof setTimeout> | undefined;
  let turned = 1;
  const wheel = (event: WheelEvent) => {
    if (!event.ctrlKey) return;
    // Otherwise the browser zooms the whole client.
    event.preventDefault();
    const spot = inView(event.clientX, event.clientY);
    if (!start) {
      turned = 1;
      begin({ ...spot, apart: 1 });
    }
    turned *= Math.exp(-Math.max(-25, Math.min(25, event.deltaY)) / 100);
    turned = Math.min(MOST / zoom, Math.max(1 / zoom, turned));
    move({ ...spot, apart: turned });
    clearTimeout(rest);
    rest = setTimeout(end, 150);
  };

  const touches = ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const;
  for (const name of touches) view.addEventListener(name, touch, { passive: false });
  view.addEventListener('wheel', wheel, { passive: false });
  return () => {
    clearTimeout(rest);
    for (const name of touches) view.removeEventListener(name, touch);
    view.removeEventListener('wheel', wheel);
  };
}
