import { goBack, topLayer } from './navigator';

/** Escape closes the layer on top, one for each press of the key. */
export function listenForEscape(): void {
  addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.repeat || event.isComposing || event.defaultPrevented) {
      return;
    }
    if (!topLayer()) return;
    // An older Android would go back for a key that the page has left over.
    event.preventDefault();
    goBack();
  });
}
