import { type PointerEvent, useEffect, useRef, useState } from 'react';

/** How long, in milliseconds, a finger presses and a mouse rests until the tip is there. */
const PRESS = 500;
const REST = 250;
/** So long it stays once the finger is gone. */
const READING = 1500;

/** What a long press on something tells, and a mouse that rests on it. `T` says where it stands. */
export function useTip<T>() {
  const [tip, setTip] = useState<T | null>(null);
  const timer = useRef(0);
  const after = (time: number, next: T | null) => {
    clearTimeout(timer.current);
    timer.current = window.setTimeout(() => setTip(next), time);
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  const handlers = (place: (element: Element) => T) => ({
    onPointerEnter: (event: PointerEvent) => {
      if (event.pointerType === 'mouse') after(REST, place(event.currentTarget));
    },
    onPointerDown: (event: PointerEvent) => {
      if (event.pointerType !== 'mouse') after(PRESS, place(event.currentTarget));
    },
    // Also when the finger goes on to scroll.
    onPointerLeave: (event: PointerEvent) =>
      after(event.pointerType === 'mouse' || tip === null ? 0 : READING, null),
  });
  return [tip, handlers] as const;
}
