const KEYS = [' ', 'PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End'];

/**
 * Lets the keys scroll what is on top, wherever the focus is. A page or a sheet has it on its whole
 * box when it opens, so that its name is heard, and a press on a bar or a sidebar leaves it there:
 * all of that is beside what scrolls. Only the first such key moves it: a phone never gets there.
 */
export function listenForScrollKeys(): void {
  addEventListener('keydown', (event) => {
    const { key, defaultPrevented, ctrlKey, altKey, metaKey } = event;
    if (!KEYS.includes(key) || defaultPrevented || ctrlKey || altKey || metaKey) return;
    const focused = document.activeElement ?? document.body;
    if (focused.matches(key === ' ' ? `${FIELDS}, ${BUTTONS}` : FIELDS)) return;
    for (let box: Element | null = focused; box; box = box.parentElement) if (scrolls(box)) return;
    const scroller = scrollerIn(boxOnTop());
    if (!scroller) return;
    scroller.tabIndex = -1;
    scroller.style.outline = 'none';
    // The browser scrolls once this event is over, and looks for the focus anew.
    scroller.focus({ preventScroll: true });
  });
}

const FIELDS = 'input, textarea, select, [contenteditable]';
const BUTTONS = 'button, a, summary, [role="button"]';

/** Of a dialog, sheet or menu, else of the innermost page. */
function boxOnTop(): Element | undefined {
  const boxes = (name: string) =>
    [...document.querySelectorAll(name)].filter((box) => !box.closest('[inert]'));
  return boxes('.k-panel').at(-1) ?? boxes('.k-route').at(-1);
}

function scrolls(box: Element): boolean {
  if (box.scrollHeight <= box.clientHeight) return false;
  return ['auto', 'scroll'].includes(getComputedStyle(box).overflowY);
}

/** The outermost one: a list that has room for itself in a page comes after the page. */
function scrollerIn(box: Element | undefined): HTMLElement | null {
  for (const child of box?.children ?? []) {
    if (!(child instanceof HTMLElement) || child.inert || child.matches(`nav, ${FIELDS}`)) continue;
    const scroller = scrolls(child) ? child : scrollerIn(child);
    if (scroller) return scroller;
  }
  return null;
}
