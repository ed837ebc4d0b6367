/** From now on keys are for the photographed page beside this: the next one may turn it, or choose a pen. */
export const keysToPage = (from: Element): void =>
  from
    .closest(':has(.marker)')
    ?.querySelector<HTMLElement>('.marker')
    ?.focus({ preventScroll: true });
