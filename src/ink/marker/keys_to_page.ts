/**
 * Gives the keyboard focus to the photographed page beside this element: keys turn the page and choose
 * pens there.
 */
export const keysToPage = (from: Element): void =>
  from
    .closest(':has(.marker)')
    ?.querySelector<HTMLElement>('.marker')
    ?.focus({ preventScroll: true });
