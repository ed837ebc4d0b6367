/** How much a finger trembles, in pixels, and how near to the end counts as the end. */
const HARDLY = 8;

/**
 * Marks what scrolls on a page, or on the pages in it, while a person reads on downwards: with
 * `data-reading`, until they turn back or come to the end. Tells each change, until the returned
 * function is called.
 */
export function markReading(page: HTMLElement, changed: () => void): () => void {
  const places = new WeakMap<HTMLElement, number>();
  const scrolled = ({ target }: Event) => {
    const view = target as HTMLElement;
    if (!view.classList.contains('k-scroll')) return;
    const { scrollTop, clientHeight, scrollHeight } = view;
    const way = scrollTop - (places.get(view) ?? 0);
    const isAtEnd = scrollTop + clientHeight > scrollHeight - HARDLY;
    if (Math.abs(way) < HARDLY && !isAtEnd) return;
    places.set(view, scrollTop);
    const reads = way > 0 && !isAtEnd;
    if (reads === view.hasAttribute('data-reading')) return;
    view.toggleAttribute('data-reading', reads);
    changed();
  };
  // Only on its way down the event passes the page around.
  page.addEventListener('scroll', scrolled, { capture: true, passive: true });
  return () => page.removeEventListener('scroll', scrolled, { capture: true });
}

/** Whether somebody reads on in one of the pages inside that are seen. */
export const isReadOn = (page: HTMLElement): boolean =>
  [...page.querySelectorAll(':scope .k-page > [data-reading]')].some(
    (view) => !view.closest('[data-covered]'),
  );
