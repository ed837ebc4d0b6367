import { useSyncExternalStore } from 'react';

const ROOMY = '(min-width: 600px)';

/** Whether the window has room for a rail with two tools beside each other. */
export const useRoomy = (): boolean => useSyncExternalStore(watch, () => matchMedia(ROOMY).matches);

function watch(changed: () => void): () => void {
  const query = matchMedia(ROOMY);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}
