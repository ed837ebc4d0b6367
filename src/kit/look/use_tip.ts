import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react';

/** How long, in milliseconds, a finger presses and a mouse rests until the tip is there. */
const PRESS = 500;
const REST = 250;
/** How long a tip stays once the finger is gone. */
const READING = 1500;

export interface ShownTip {
  text: string;
  /** Where the middle of what it is about stands in its row, in per cent. */
  at: number;
}

/**
 * What a long press on one thing in a row tells, and a mouse that rests on it. A `Tip` beside the row
 * shows it.
 */
export function useTip() {
  const [tip, setTip] = useState<ShownTip | null>(null);
  const timer = useRef(0);
  const pressed = useRef(0);
  const after = (time: number, next: ShownTip | null) => {
    clearTimeout(timer.current);
    timer.current = window.setTimeout(() => setTip(next), time);
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  const handlers = (text: string) => ({
    onPointerEnter: ({ pointerType, currentTarget }: PointerEvent) => {
      if (pointerType === 'mouse') after(REST, { text, at: middle(currentTarget) });
    },
    onPointerDown: ({ pointerType, currentTarget, timeStamp }: PointerEvent) => {
      pressed.current = timeStamp;
      if (pointerType !== 'mouse') after(PRESS, { text, at: middle(currentTarget) });
    },
    // A finger that stayed for the tip wanted to read, and not what a button does.
    onClickCapture: (event: MouseEvent) => {
      const { pointerType } = event.nativeEvent as globalThis.PointerEvent;
      const isLong = event.timeStamp - pressed.current >= PRESS;
      if (pointerType === 'touch' && isLong) event.stopPropagation();
    },
    onPointerLeave: (event: PointerEvent) =>
      after(event.pointerType === 'mouse' || tip === null ? 0 : READING, null),
  });
  return [tip, handlers] as const;
}

/** Where the middle of a thing stands in its row, in per cent of what is in sight of that: it may scroll. */
function middle(element: Element): number {
  const own = element.getBoundingClientRect();
  const all = element.parentElement!.getBoundingClientRect();
  const at = ((own.left + own.width / 2 - all.left) / all.width) * 100;
  return Math.min(100, Math.max(0, at));
}
