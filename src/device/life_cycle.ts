const EVENTS = ['visibilitychange', 'pagehide', 'pageshow'];

/** Whether the client is on the screen. */
export const isShown = (): boolean => document.visibilityState !== 'hidden';

/** Calls `fn` at each change to the wanted side, in the event itself: there may be no later. */
function onChange(toHidden: boolean, fn: () => void): () => void {
  let hidden = !isShown();
  const look = (event: Event) => {
    const now = event.type === 'pagehide' || !isShown();
    if (now === hidden) return;
    hidden = now;
    if (hidden === toHidden) fn();
  };
  // The document's own event reaches the window too.
  for (const event of EVENTS) window.addEventListener(event, look);
  return () => {
    for (const event of EVENTS) window.removeEventListener(event, look);
  };
}

/** Once per hiding or closing of the client. What must be saved is saved synchronously here. */
export const onHidden = (fn: () => void) => onChange(true, fn);

/** Each time the client is shown again. */
export const onVisible = (fn: () => void) => onChange(false, fn);
