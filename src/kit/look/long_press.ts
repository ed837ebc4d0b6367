import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react';

/** How long, in milliseconds, a finger stays down, and how many pixels it may stray meanwhile. */
const LONG = 500;
const STRAY = 10;

/**
 * Hears a finger or a mouse that stays down, the mouse's right button, and the keyboard's menu key. No
 * tap follows, and no menu of the browser. `isOwn` keeps out what is done to the buttons inside.
 */
export function useLongPress(
  onLongPress: ((pressed: HTMLElement) => unknown) | undefined,
  isOwn: (event: MouseEvent) => boolean,
) {
  const timer = useRef(0);
  const down = useRef({ is: false, x: 0, y: 0, at: 0, wasLong: false });
  useEffect(() => () => clearTimeout(timer.current), []);
  if (!onLongPress) return null;

  const stop = () => {
    clearTimeout(timer.current);
    timer.current = 0;
  };
  const hear = (pressed: HTMLElement) => {
    stop();
    // A phone tells of the same finger twice: by its menu too.
    if (down.current.wasLong && down.current.is) return;
    down.current.wasLong = down.current.is;
    onLongPress(pressed);
  };
  const end = () => {
    stop();
    down.current.is = false;
  };
  return {
    onPointerDown: (event: PointerEvent<HTMLElement>) => {
      stop();
      const { clientX: x, clientY: y, timeStamp: at } = event;
      down.current = { is: true, x, y, at, wasLong: false };
      if (event.isPrimary && event.button === 0 && isOwn(event)) {
        timer.current = window.setTimeout(hear, LONG, event.currentTarget);
      }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      const { x, y } = down.current;
      if (Math.hypot(clientX - x, clientY - y) > STRAY) stop();
    },
    onPointerUp: ({ timeStamp, currentTarget }: PointerEvent<HTMLElement>) => {
      // While the page was busy its timers had to wait: the finger knows better.
      if (timer.current && timeStamp - down.current.at >= LONG) hear(currentTarget);
      end();
    },
    // The finger scrolls.
    onPointerCancel: end,
    onContextMenu: (event: MouseEvent<HTMLElement>) => {
      if (!isOwn(event)) return;
      event.preventDefault();
      hear(event.currentTarget);
    },
    onClickCapture: (event: MouseEvent) => {
      if (down.current.wasLong) event.stopPropagation();
      down.current.wasLong = false;
    },
  };
}
