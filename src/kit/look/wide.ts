import { useSyncExternalStore } from 'react';

const WIDE = '(min-width: 720px)';

/** Whether the window has room for a wide layout now. */
export const isWide = (): boolean => matchMedia(WIDE).matches;

/** The same for drawing by it: the screen follows when the window changes. */
export const useIsWide = (): boolean => useSyncExternalStore(watch, isWide);

function watch(changed: () => void): () => void {
  const query = matchMedia(WIDE);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}
