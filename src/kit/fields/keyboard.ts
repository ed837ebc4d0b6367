/**
 * Where a phone's keyboard covers the page instead of shrinking it, its height goes to the
 * stylesheet; either way the field that is being filled in stays in sight.
 */
export function followKeyboard(): void {
  const viewport = window.visualViewport;
  if (!viewport) return;
  viewport.addEventListener('resize', () => {
    // Zoomed in, the visible part is smaller without any keyboard.
    const hidden = viewport.scale > 1.01 ? 0 : innerHeight - viewport.height;
    const keyboard = hidden > 80 ? hidden : 0;
    document.documentElement.style.setProperty('--keyboard', `${keyboard}px`);
    const field = document.activeElement;
    if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) {
      field.scrollIntoView({ block: 'nearest' });
    }
  });
}

/** When the answer is on the page, a phone's keyboard only stands before it. */
export function putKeyboardAway(): void {
  if (matchMedia('(pointer: coarse)').matches) (document.activeElement as HTMLElement).blur();
}

/** Who has a mouse has a keyboard too. A phone's own would cover half of the page. */
export const hasKeyboard = (): boolean => matchMedia('(pointer: fine)').matches;
