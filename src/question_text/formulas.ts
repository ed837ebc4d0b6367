import mainFont from 'katex/dist/fonts/KaTeX_Main-Regular.woff2';
import italicFont from 'katex/dist/fonts/KaTeX_Math-Italic.woff2';
import { fetchFile } from '../kit/page/careful_import';
import { loadCode } from '../kit/page/lazy_code';

type DrawFormula = (tex: string) => string | null;

let draw: DrawFormula | null = null;
let coming: Promise<DrawFormula> | undefined;
let trying: Promise<DrawFormula> | undefined;

/** How formulas are drawn, if that has been loaded. */
export const loadedFormulas = () => draw;

/**
 * Loads what formulas need: their library, its styles and the two fonts that every formula uses.
 * After that, formulas are part of a text's first drawing, and nothing shifts.
 */
export function preloadFormulas(): Promise<DrawFormula> {
  coming ??= loadCode(load).catch((failure) => {
    coming = undefined;
    throw failure;
  });
  return coming;
}

/** How long, in milliseconds, a page waits for its formulas; after that it shows them as plain text. */
const PATIENCE = 5000;

/** Fetches what the formulas in these texts need, if there are any. Never fails. */
export async function preloadTexts(texts: readonly string[]): Promise<void> {
  if (!texts.some((text) => text.includes('$'))) return;
  const patience = new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([preloadFormulas().catch(() => {}), patience]);
}

/** For a text that stands there already: goes on trying until they have come. */
export function awaitFormulas(): Promise<DrawFormula> {
  trying ??= keepTrying();
  return trying;
}

async function keepTrying(): Promise<DrawFormula> {
  for (let seconds = 2; ; seconds = Math.min(seconds * 2, 60)) {
    try {
      return await preloadFormulas();
    } catch {
      await new Promise((done) => setTimeout(done, seconds * 1000));
    }
  }
}

async function load(): Promise<DrawFormula> {
  // The styles name the fonts too, but only once they are here themselves.
  const [library] = await Promise.all([
    import('./formula_library'),
    fetchFile(mainFont),
    fetchFile(italicFont),
  ]);
  await loadFonts('KaTeX_Main', 'KaTeX_Math');
  // Large brackets and signs.
  void loadFonts('KaTeX_Size1', 'KaTeX_Size2', 'KaTeX_Size3', 'KaTeX_Size4');
  // The very first formula takes the library much longer than others: not one that people wait for.
  library.drawFormula('\\frac{-b\\pm\\sqrt{b^2}}{2a}=\\sum_{i=1}^n');
  draw = library.drawFormula;
  return draw;
}

const loadFonts = (...families: string[]) =>
  Promise.allSettled(families.map((family) => document.fonts.load(`16px ${family}`)));
