import { App } from '@capacitor/app';

const changes = new EventTarget();
let shown = true;

// A dialog of the phone over the client ends with "active" too, though nothing was hidden.
void App.addListener('appStateChange', ({ isActive }) => {
  if (isActive === shown) return;
  shown = isActive;
  changes.dispatchEvent(new Event(shown ? 'visible' : 'hidden'));
});

/** The web view's own word on this comes later than the phone's. */
export const isShown = () => shown;

function on(change: string, fn: () => void): () => void {
  // The same function may be given twice.
  const hear = () => fn();
  changes.addEventListener(change, hear);
  return () => changes.removeEventListener(change, hear);
}

export const onHidden = (fn: () => void) => on('hidden', fn);
export const onVisible = (fn: () => void) => on('visible', fn);
