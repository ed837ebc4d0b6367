/**
 * Shrinks formulas that are wider than their line. A line with formulas opens with a strut, as wide
 * as itself and without height. The browser tells when a strut has been laid out or has changed its
 * width, right before it paints; about lines off screen that it skips it keeps silent.
 */
let struts: ResizeObserver | undefined;

/** Fits a formula that has just been drawn. */
export function keepInLine(formula: Element): void {
  const strut = formula.parentElement?.firstElementChild;
  if (strut) measureAgain([strut]);
}

function measureAgain(lines: Iterable<Element>): void {
  struts ??= watchStruts();
  for (const strut of lines) {
    struts.unobserve(strut);
    struts.observe(strut);
  }
}

function watchStruts(): ResizeObserver {
  // A font that comes late changes how wide a formula is.
  document.fonts.addEventListener('loadingdone', () =>
    measureAgain(document.getElementsByClassName('formula-strut')),
  );
  return new ResizeObserver((lines) => {
    const formulas = lines.flatMap(({ target, contentRect }) =>
      Array.from(
        target.parentElement?.querySelectorAll<HTMLElement>('.formula') ?? [],
        (formula) => ({ formula, room: contentRect.width }),
      ),
    );
    // All writes, all reads, all writes: each change of turns would cost a layout.
    for (const { formula } of formulas) if (formula.style.zoom) formula.style.zoom = '';
    const widths = formulas.map(({ formula }) => formula.offsetWidth);
    formulas.forEach(({ formula, room }, at) => {
      const width = widths[at]!;
      if (width > room) formula.style.zoom = String(room / (width + 1));
    });
  });
}
