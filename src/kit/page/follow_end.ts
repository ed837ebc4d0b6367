import { type RefObject, useLayoutEffect } from 'react';

/** So near the end, in pixels, a person still means to be there. */
const NEAR = 40;

/**
 * Keeps a scroller at its end while its content or its own height changes, as when the keyboard
 * comes up, until the person scrolls away. Each new number of messages leads there again.
 */
export function useFollowEnd(
  scroller: RefObject<HTMLElement | null>,
  messages: number | undefined,
): void {
  useLayoutEffect(() => {
    const box = scroller.current;
    if (!box || !messages) return;
    let following = true;
    let last = 0;
    const follow = () => {
      if (following) box.scrollTop = box.scrollHeight;
    };
    const scrolled = () => {
      // The event comes late: the end may have moved on since. Only a way up was the person's own.
      const isUp = box.scrollTop < last;
      last = box.scrollTop;
      const isNear = box.scrollHeight - box.clientHeight - last < NEAR;
      following = isNear || (following && !isUp);
    };
    const sizes = new ResizeObserver(follow);
    for (const element of [box, ...box.children]) sizes.observe(element);
    box.addEventListener('scroll', scrolled);
    return () => {
      sizes.disconnect();
      box.removeEventListener('scroll', scrolled);
    };
  }, [scroller, messages]);
}
