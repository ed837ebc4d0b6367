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
  const down = useRef({ is: false, x: 0, y: 0, wasLong: false });
  useEffect(() => () => clearTimeout(timer.current), []);
  if (!onLongPress) return null;

  const hear = (pressed: HTMLElement) => {
    clearTimeout(timer.current);
    // A phone tells of the same finger twice: by its menu too.
    if (down.current.wasLong && down.current.is) return;
    down.current.wasLong = down.current.is;
    onLongPress(pressed);
  };
  const end = () => {
    clearTimeout(timer.current);
    down.current.is = false;
  };
  return {
    onPointerDown: (event: PointerEvent<HTMLElement>) => {
      clearTimeout(timer.current);
      down.current = { is: true, x: event.clientX, y: event.clientY, wasLong: false };
      if (event.isPrimary && event.button === 0 && isOwn(event)) {
        timer.current = window.setTimeout(hear, LONG, event.currentTarget);
      }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      const { x, y } = down.current;
      if (Math.hypot(clientX - x, clientY - y) > STRAY) clearTimeout(timer.current);
    },
    onPointerUp: end,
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
