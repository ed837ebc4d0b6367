import { type RefObject, useLayoutEffect, useRef } from 'react';

/** How near the end, in pixels, a person still means to be there. */
const NEAR = 40;

/** How long, in milliseconds, a conversation moves up for a new message. */
const GLIDE = 250;

/**
 * Keeps a scroller at its end while its content or its own height changes, as when the keyboard
 * comes up, until the person scrolls away. Each new number of messages leads there again.
 */
export function useFollowEnd(
  scroller: RefObject<HTMLElement | null>,
  messages: number | undefined,
): void {
  const known = useRef(0);
  useLayoutEffect(() => {
    const box = scroller.current;
    if (!box || !messages) return;
    let following = true;
    let last = 0;
    // What is opened begins at its end; only what is added then is seen to come.
    const still = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const start = known.current && !still ? performance.now() : -GLIDE;
    known.current = messages;
    const from = box.scrollTop;
    let frame = 0;
    const follow = () => {
      cancelAnimationFrame(frame);
      if (!following) return;
      const part = Math.min(1, (performance.now() - start) / GLIDE);
      const end = box.scrollHeight - box.clientHeight;
      box.scrollTop = end - (end - from) * (1 - part) ** 3;
      if (part < 1) frame = requestAnimationFrame(follow);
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
      cancelAnimationFrame(frame);
      sizes.disconnect();
      box.removeEventListener('scroll', scrolled);
    };
  }, [scroller, messages]);
}
