import { useEffect, useState } from 'react';
import { flushSync } from 'react-dom';

/**
 * For what comes and goes with a field's focus: follows a value once no press is going on, and leaves
 * the focused thing where it is on the screen. Else a press on something below, which takes the
 * focus, would find it moved away before its click.
 */
export function useSettled<T>(value: T): T {
  const [settled, settle] = useState(value);
  useEffect(() => {
    if (settled === value) return;
    let timer = 0;
    const follow = () => {
      timer = window.setTimeout(() => inPlace(() => settle(value)));
    };
    const isPressed = document.querySelector(':active') !== null;
    if (isPressed) addEventListener('mouseup', follow, { once: true, capture: true });
    else follow();
    return () => {
      removeEventListener('mouseup', follow, { capture: true });
      clearTimeout(timer);
    };
  }, [value, settled]);
  return settled;
}

function inPlace(change: () => void): void {
  const focused = document.activeElement!;
  const before = focused.getBoundingClientRect().top;
  flushSync(change);
  focused.closest('.k-scroll')?.scrollBy(0, focused.getBoundingClientRect().top - before);
}
