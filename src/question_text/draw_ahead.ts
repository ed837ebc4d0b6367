import { drawLater } from './draw_later';
import { loadedFormulas } from './formulas';
import { inline } from './inline';

/**
 * Draws the formulas of texts that somebody may scroll to, a few in each frame: they are then there at
 * once. Until their library has been loaded there is nothing to draw.
 */
export function drawAhead(texts: readonly string[]): void {
  const draw = loadedFormulas();
  if (!draw) return;
  for (const text of texts) {
    for (const piece of text.includes('$') ? inline(text) : []) {
      if (piece.is === 'formula') drawLater(200, () => void draw(piece.tex));
    }
  }
}
