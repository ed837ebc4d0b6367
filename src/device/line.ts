/** How long it may take until the device itself knows that its line has gone, in milliseconds. */
const NEWS = 2000;

/** Whether the device has a line, as far as it knows. */
export const hasLine = (): boolean => globalThis.navigator?.onLine !== false;

/** Calls `changed` whenever that changes, until the returned function is called. */
export function watchLine(changed: () => void): () => void {
  window.addEventListener('online', changed);
  window.addEventListener('offline', changed);
  return () => {
    window.removeEventListener('online', changed);
    window.removeEventListener('offline', changed);
  };
}

/**
 * For who has got no answer, and tries again: resolves once the device has a line, with whether that had
 * gone.
 */
export async function lineBack(): Promise<boolean> {
  // A request fails at once, and the device may notice only later that its line has gone.
  await new Promise((resolve) => setTimeout(resolve, NEWS));
  if (hasLine()) return false;
  await new Promise<void>((resolve) => {
    const end = watchLine(() => {
      if (!hasLine()) return;
      end();
      resolve();
    });
  });
  return true;
}
