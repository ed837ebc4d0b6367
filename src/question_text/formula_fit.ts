/**
 * Shrinks formulas that are wider than their line. A line with formulas opens with a strut, as wide
 * as itself and without height. The browser tells when a strut has been laid out or has changed its
 * width, right before it paints; about lines off screen that it skips it keeps silent.
 *
 * It looks at all it watches in every frame. In the cards of a long list, where lines go by the
 * thousand, it watches a part of the card instead, whose lines change their width only with it.
 */
let watcher: ResizeObserver | undefined;

/** Fits a formula that has just been drawn. */
export function keepInLine(formula: Element): void {
  const strut = formula.closest('div')?.firstElementChild;
  if (strut) measureAgain([strut]);
}

function measureAgain(struts: Iterable<Element>): void {
  watcher ??= watchLines();
  for (const watched of new Set(Array.from(struts, whatToWatch))) {
    watcher.unobserve(watched);
    watcher.observe(watched);
  }
}

function whatToWatch(strut: Element): Element {
  const card = strut.closest('[data-at]');
  let part = strut;
  while (card && part.parentElement !== card) part = part.parentElement!;
  return part;
}

function watchLines(): ResizeObserver {
  // A font that comes late changes how wide a formula is.
  document.fonts.addEventListener('loadingdone', () =>
    measureAgain(document.getElementsByClassName('formula-strut')),
  );
  return new ResizeObserver((changes) => {
    const formulas = changes.flatMap(({ target }) =>
      Array.from(target.closest('div')?.querySelectorAll<HTMLElement>('.formula') ?? []),
    );
    // All writes, all reads, all writes: each change of turns would cost a layout.
    for (const formula of formulas) if (formula.style.zoom) formula.style.zoom = '';
    const zooms = formulas.map((formula) => {
      const room = formula.closest('div')!.firstElementChild!.clientWidth;
      const width = formula.offsetWidth;
      const marked = formula.closest<HTMLElement>('.formula-marked');
      const marks = marked ? marked.offsetWidth - width : 0;
      return (room - marks) / (width + 1);
    });
    formulas.forEach((formula, at) => {
      if (zooms[at]! < 1) formula.style.zoom = String(zooms[at]);
    });
  });
}
