import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { keysToPage } from '../../ink/marker/keys_to_page';
import { isUncovered, layered } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { ascii } from '../../util/digits';

const TYPING = 'input, textarea, select, [contenteditable]';

/**
 * Hears the keys of marking wherever the focus is on the page, a drawn-on one included; not in the
 * middle of typing, nor while a dialog or another page is in front. `keys` answers what a key does:
 * "0" to "9" in either kind of digits, or "Enter".
 */
export function useMarkingKeys(keys: (key: string) => (() => unknown) | undefined): void {
  const page = usePage();
  const effectOf = useEffectEvent(keys);
  // Before the item is seen, for a key may be pressed for it at once.
  useLayoutEffect(() => {
    const press = (event: KeyboardEvent) => {
      const { target, ctrlKey, altKey, metaKey, shiftKey } = event;
      if (ctrlKey || altKey || metaKey || shiftKey || event.isComposing || event.repeat) return;
      if (layered.now || !isUncovered(page)) return;
      const key = ascii(event.key);
      const on = target instanceof Element ? target : document.body;
      // On a button it presses that one.
      if (on.closest(TYPING) || (key === 'Enter' && on.closest('button, a, [role=button]'))) return;
      const effect = effectOf(key);
      if (!effect) return;
      event.preventDefault();
      // The photographed page has a use of its own for "0".
      event.stopPropagation();
      effect();
    };
    document.addEventListener('keydown', press, { capture: true });
    return () => document.removeEventListener('keydown', press, { capture: true });
  }, [page]);
}

/** Gives the keys to the page of each item that is opened. The ref is for the box around pages and marks. */
export function useKeysOnPage(turn: number): RefObject<HTMLDivElement | null> {
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the fields of the item before have gone, and the focus with them
  useLayoutEffect(() => keysToPage(box.current!), [turn]);
  return box;
}

/**
 * A press on a button leaves the keys with the page that is being marked: the next one may be a pen's,
 * a mark's or Enter. Who was typing a comment is done with it.
 */
export function leaveKeys(event: React.MouseEvent<HTMLElement>): void {
  if (!(event.target as Element).closest('button')) return;
  event.preventDefault();
  keysToPage(event.currentTarget);
}
