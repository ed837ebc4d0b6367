/*
 * Pins down which formulas `drawFormula` answers with null, and what the HTML of a drawn one may
 * hold.
 */
import { expect, test } from 'vitest';
import { drawFormula } from './formula_library';

test.each([
  ['\\frac{1}{2', 'broken'],
  ['\\unknown{x}', 'unknown'],
  ['50%', 'a comment swallows its sign'],
  ['\\href{https://example.org}{x}', 'a link'],
  ['\\includegraphics{https://example.org/x.png}', 'a picture'],
  [`\\def\\a{${'x'.repeat(900)}}${'\\a'.repeat(20)}`, 'grows without end'],
  ['x+'.repeat(5000), 'too long'],
])('%.40s is not drawn: %s', (tex) => {
  expect(drawFormula(tex)).toBeNull();
});

test('a formula is drawn once, without hidden copies, and its text stays text', () => {
  const html = drawFormula('\\left(\\frac{৫}{2}\\right)<b>');
  expect(html).toContain('৫');
  expect(html).toContain('&lt;');
  // KaTeX by default adds a MathML copy beside its HTML; `<math` here would mean that `output:
  // 'html'` was lost.
  expect(html).not.toMatch(/<math|<b>/);
});
