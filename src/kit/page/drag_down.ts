import { type RefObject, useEffect, useEffectEvent } from 'react';

/**
 * A finger that drags a box down while everything under the finger is scrolled up already. Any
 * other movement stays the browser's, so inner lists scroll as ever.
 */
export function useDragDown(
  box: RefObject<HTMLElement | null>,
  on: { move(way: number): void; end(way: number, milliseconds: number): void } | null,
): void {
  const move = useEffectEvent((way: number) => on?.move(way));
  const end = useEffectEvent((way: number, milliseconds: number) => on?.end(way, milliseconds));
  const wanted = on !== null;

  useEffect(() => {
    const element = box.current;
    if (!element || !wanted) return;
    let start: { x: number; y: number; at: number } | null = null;
    let way = 0;

    const down = (event: TouchEvent) => {
      // A second finger breaks the drag off.
      if (start && way > 0) end(0, 1);
      const touch = event.touches[0];
      const free = event.touches.length === 1 && scrolledUp(event.target, element);
      start = free && touch ? { x: touch.clientX, y: touch.clientY, at: event.timeStamp } : null;
      way = 0;
    };
    const drag = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const now = touch.clientY - start.y;
      // The first movement decides: upwards or sideways it is a scroll, and stays one. What a box
      // inside has taken is that one's.
      const taken = !event.cancelable || event.defaultPrevented;
      if (way === 0 && (now <= Math.abs(touch.clientX - start.x) || taken)) {
        start = null;
        return;
      }
      event.preventDefault();
      way = Math.max(1, now);
      move(way);
    };
    const up = (event: TouchEvent) => {
      if (start && way > 0) end(event.type === 'touchend' ? way : 0, event.timeStamp - start.at);
      start = null;
    };

    element.addEventListener('touchstart', down, { passive: true });
    element.addEventListener('touchmove', drag, { passive: false });
    element.addEventListener('touchend', up);
    element.addEventListener('touchcancel', up);
    return () => {
      element.removeEventListener('touchstart', down);
      element.removeEventListener('touchmove', drag);
      element.removeEventListener('touchend', up);
      element.removeEventListener('touchcancel', up);
    };
  }, [box, wanted]);
}

function scrolledUp(target: EventTarget | null, box: Element): boolean {
  for (let at = target instanceof Element ? target : null; at; at = at.parentElement) {
    if (at.scrollTop > 0 || at instanceof HTMLTextAreaElement) return false;
    if (at === box) return true;
  }
  return true;
}
