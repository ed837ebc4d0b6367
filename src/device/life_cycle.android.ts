import { App } from '@capacitor/app';

const hearers = { hidden: new Set<() => void>(), visible: new Set<() => void>() };
let shown = true;

// A dialog of the phone over the client ends with "active" too, though nothing was hidden.
void App.addListener('appStateChange', ({ isActive }) => {
  if (isActive === shown) return;
  shown = isActive;
  for (const hear of [...hearers[shown ? 'visible' : 'hidden']]) hear();
});

function join(to: Set<() => void>, fn: () => void): () => void {
  // The same function may be given twice.
  const hear = () => fn();
  to.add(hear);
  return () => to.delete(hear);
}

export const onHidden = (fn: () => void) => join(hearers.hidden, fn);
export const onVisible = (fn: () => void) => join(hearers.visible, fn);
