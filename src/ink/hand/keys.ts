import type { Marker } from './marker';
import { shortcutFor } from './shortcuts';

/**
 * Hears the keys while the focus is in the marker, and only then: below an open one there may be
 * another. Answers how to stop.
 */
export function followKeys(marker: Marker, root: HTMLElement): () => void {
  const press = (event: KeyboardEvent) => {
    if (event.isComposing) return;
    const onButton = (event.target as Element).closest('button') !== null;
    if (event.key === ' ') {
      if (!marker.host.canDraw || onButton) return;
      marker.grabbing.now = true;
    } else {
      const effect = shortcutFor(event, marker.host.canDraw);
      if (!effect) return;
      effect(marker);
    }
    // Nobody around it takes the same key for something else.
    event.preventDefault();
    event.stopPropagation();
  };
  const release = (event: KeyboardEvent) => {
    if (event.key === ' ') marker.grabbing.now = false;
  };
  const leave = ({ relatedTarget }: FocusEvent) => {
    if (!root.contains(relatedTarget as Node | null)) marker.grabbing.now = false;
  };
  // A press on a tool or an arrow leaves the keys with the page, and the middle button scrolls nothing.
  const keepFocus = (event: Event) => {
    event.preventDefault();
    root.focus({ preventScroll: true });
  };

  const heard = new AbortController();
  const { signal } = heard;
  root.addEventListener('keydown', press, { signal });
  root.addEventListener('keyup', release, { signal });
  root.addEventListener('focusout', leave, { signal });
  root.addEventListener('mousedown', keepFocus, { signal });
  // A finger's press becomes one of a mouse only once it has lifted.
  root.addEventListener('pointerdown', () => root.focus({ preventScroll: true }), { signal });
  // Who is typing elsewhere goes on typing.
  if (!document.activeElement?.matches('input, textarea, select')) {
    root.focus({ preventScroll: true });
  }
  return () => heard.abort();
}
