/*
 * Checks how `inline` cuts a paragraph into pieces. `brief` writes each piece as one string, so an
 * expected result is a short list that also shows where one piece ends and the next begins.
 */
import { expect, test } from 'vitest';
import { inline } from './inline';

/** Short for reading: `b:`, `i:` and `bi:` for bold and italic words, `c:` code, `$` a formula. */
const brief = (text: string) =>
  inline(text).map((piece) => {
    if (piece.is === 'formula') return `$${piece.tex}${piece.marks && ` +${piece.marks}`}`;
    if (piece.is === 'code') return `c:${piece.text}`;
    const style = `${piece.bold ? 'b' : ''}${piece.italic ? 'i' : ''}`;
    return style ? `${style}:${piece.text}` : piece.text;
  });

// In `$$x$$` the first dollar has its partner directly behind it, with nothing between, so it
// stays a word. The second one then pairs with the third around `x`, and the last is left alone.
test.each<[string, string[]]>([
  ['', []],
  ['**bold** and *it*', ['b:bold', ' and ', 'i:it']],
  ['a **never closed', ['a ', 'b:never closed']],
  ['**a *b** c*', ['b:a ', 'bi:b', 'i: c']],
  ['a * b', ['a * b']],
  ['a *', ['a *']],
  ['2*3*4', ['2', 'i:3', '4']],
  ['costs \\$5', ['costs $5']],
  ['\\*', ['\\*']],
  ['$a^2$', ['$a^2']],
  ['a  b\nc', ['a  b\nc']],
  ['$$', ['$$']],
  ['$ alone', ['$ alone']],
  ['``', ['``']],
  ['$$x$$', ['$', '$x', '$']],
  ['$5 and $6', ['$5 and ', '6']],
  ['$a\\$b$', ['$a\\$b']],
  ['($x$), $y$।', ['(', '$x +),', ' ', '$y +।']],
  ['`**`', ['c:**']],
  ['**a `b` c**', ['b:a ', 'c:b', 'b: c']],
  ['**$\\text{মোট} = 5$**', ['b:মোট ', '$ = 5']],
  ['$৫ \\text{ টাকা}$', ['$৫ ', ' টাকা']],
  ['$\\text{গড়} = \\frac{\\text{মোট}}{2}$', ['গড়', ' = (মোট)/(2)']],
])('%j', (text, expected) => {
  expect(brief(text)).toEqual(expected);
});
