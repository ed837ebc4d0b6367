/**
 * Lets the keys scroll what is on top, wherever the focus is. A page or a sheet has it on its whole
 * box when it opens, so that its name is heard, and a press on a bar or a sidebar leaves it there:
 * all of that is beside what scrolls.
 */
export function listenForScrollKeys(): void {
  addEventListener('keydown', focusScroller);
  addEventListener('keydown', scrollFromButton, { capture: true });
}

const KEYS = [' ', 'PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End'];
const FIELDS = 'input, textarea, select, [contenteditable]';
const BUTTONS = 'button, a, summary, [role="button"]';

/** Only such a key moves the focus: a page that is never scrolled by keys, as on a phone, keeps it. */
function focusScroller(event: KeyboardEvent): void {
  const { key, defaultPrevented, ctrlKey, altKey, metaKey } = event;
  if (!KEYS.includes(key) || defaultPrevented || ctrlKey || altKey || metaKey) return;
  const focused = document.activeElement ?? document.body;
  if (focused.matches(key === ' ' ? `${FIELDS}, ${BUTTONS}` : FIELDS)) return;
  if (scrollerAround(focused)) return;
  const scroller = scrollerIn(boxOnTop());
  if (!scroller) return;
  scroller.tabIndex = -1;
  scroller.style.outline = 'none';
  // The browser scrolls once this event is over, and looks for the focus anew.
  scroller.focus({ preventScroll: true });
}

/**
 * Who opened a page with the mouse, and comes back, has the focus on the button that was clicked: the
 * space bar scrolls there, and does not open the page again. Who walks by Tab means the button.
 */
function scrollFromButton(event: KeyboardEvent): void {
  const { activeElement: focused } = document;
  if (event.key === 'Tab') focused?.removeAttribute('data-clicked');
  if (event.key !== ' ' || !focused?.matches(`:is(${BUTTONS})[data-clicked]`)) return;
  const scroller = scrollerAround(focused) ?? scrollerIn(boxOnTop());
  if (!scroller) return;
  event.preventDefault();
  event.stopPropagation();
  const way = scroller.clientHeight * (event.shiftKey ? -0.875 : 0.875);
  scroller.scrollBy({ top: way, behavior: 'smooth' });
}

/** The box of the dialog, sheet or menu on top, else of the innermost page. */
function boxOnTop(): Element | undefined {
  const boxes = (name: string) =>
    [...document.querySelectorAll(name)].filter((box) => !box.closest('[inert]'));
  return boxes('.k-panel').at(-1) ?? boxes('.k-route').at(-1);
}

function scrolls(box: Element): boolean {
  if (box.scrollHeight <= box.clientHeight) return false;
  return ['auto', 'scroll'].includes(getComputedStyle(box).overflowY);
}

function scrollerAround(inner: Element | null): Element | null {
  return inner && (scrolls(inner) ? inner : scrollerAround(inner.parentElement));
}

/** The first thing in a box that scrolls. A page comes before a list that scrolls by itself in it. */
function scrollerIn(box: Element | undefined): HTMLElement | null {
  for (const child of box?.children ?? []) {
    if (!(child instanceof HTMLElement) || child.inert || child.matches(`nav, ${FIELDS}`)) continue;
    const scroller = scrolls(child) ? child : scrollerIn(child);
    if (scroller) return scroller;
  }
  return null;
}
