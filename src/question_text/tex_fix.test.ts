/*
 * Checks the three functions of `TexFix` on their own: `fix` gives mended TeX, `split` gives runs
 * of formula and words, and `plain` gives readable text.
 */
import { expect, test } from 'vitest';
import { TexFix } from './tex_fix';

test.each([
  ['sin x', '\\sin  x'],
  ['\\sin x', '\\sin x'],
  ['asin', 'asin'],
  ['sinx', 'sinx'],
  ['2sin', '2\\sin '],
  ['45°', '45^{\\circ}'],
  ['a≤b', 'a\\le b'],
  ['x×y', 'x\\times y'],
  ['\\text{১২}', '12'],
  ['\\text{=}', '='],
  ['\\text{×}', '\\times '],
  ['\\text{—}', '\\text{—}'],
  ['\\text{   }', '\\text{ }'],
  ['\\text{}', ' '],
  ['\\text{sin ≤}', '\\text{sin ≤}'],
  ['\\text{sin', '\\text{sin'],
  ['a\u200Bb\u2061c\u200D', 'abc'],
  ['x \\in fty', 'x \\infty '],
  ['a\\_\\{12\\}b', 'a_{12}b'],
  ['a\\_\\{12}', 'a\\_\\{12}'],
  ['√2', '\\sqrt 2'],
  ['√16+√2.5', '\\sqrt {16}+\\sqrt {2.5}'],
])('fix(%j) is %j', (tex, fixed) => {
  expect(TexFix.fix(tex)).toBe(fixed);
});

/** Formulas between dollar signs, ordinary text without. */
const runs = (tex: string) =>
  TexFix.split(tex).map((run) => (run.math ? `$${run.text}$` : run.text));

// In `x_\text{নিম্ন}` the words leave the formula and the `_` would have no argument, so it gets
// an empty `{}`. An escaped `\_` is a plain sign and gets none.
test.each<[string, string[]]>([
  ['', ['$$']],
  ['x+১', ['$x+১$']],
  ['\\text{মোট} = 5', ['মোট', '$ = 5$']],
  ['x_\\text{নিম্ন}', ['$x_{}$', 'নিম্ন']],
  ['x\\_\\text{নিম্ন}', ['$x\\_$', 'নিম্ন']],
  ['\\frac{\\text{আয়}}{2}', ['(আয়)/(2)']],
  ['\\{\\text{ক}\\}', ['$\\{$', 'ক', '$\\}$']],
  ['\\text{র‍্যাম}', ['র‍্যাম']],
])('split(%j) is %j', (tex, expected) => {
  expect(runs(tex)).toEqual(expected);
});

// `\constructor` stands for a name that every plain object has. Commands are looked up in a `Map`,
// which doesn't find it, so it is dropped like other unknown ones.
test.each([
  ['\\alpha + \\beta', 'α+ β'],
  ['\\sin x', 'x'],
  ['50\\%', '50%'],
  ['x^{2}', 'x^2'],
  ['\\sqrt{\\frac{1}{2}}', '√((1)/(2))'],
  ['\\constructor x', 'x'],
])('plain(%j) is %j', (tex, text) => {
  expect(TexFix.plain(tex)).toBe(text);
});
