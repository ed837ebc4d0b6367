/*
 * Guards the readers of question texts and HTML against inputs whose cost grows faster than their
 * length. `growth` counts steps instead of time, for a text of about 500 characters and one of
 * about 4000, and the tests compare the ratio with a limit. The last test turns this round: it
 * feeds in slow readers, to show that the measure would catch them.
 */
import { expect, test } from 'vitest';
import { blocks } from './blocks';
import { parseHtml } from './html_parser';
import { inline } from './inline';
import { stepsTaken } from './steps_taken';
import { TexFix } from './tex_fix';

/**
 * How many times as many steps a text takes that is eight times as long: about eight where each part
 * is read once, 64 where it is read again for each part before it.
 */
function growth(part: string, read: (text: string) => void): number {
  // `repeat` drops the fraction: a part of six characters is repeated 83 times for 500.
  const steps = (length: number) => stepsTaken(() => read(part.repeat(length / part.length)));
  const few = steps(500);
  // Infinity divided by Infinity is NaN, which would fail the last test's `toBeGreaterThan` too.
  return few === Infinity ? few : steps(4000) / few;
}

test.each([
  ' ',
  '\n',
  '# ',
  '$',
  '*',
  '`',
  '\\',
  '\\`',
  '\\$',
  '{',
  '}',
  '\\text{',
  '\\text{ক',
  '}{\\text{',
  '\\_\\{',
  '\\frac{',
  '\\frac{a}{',
  '^{',
  '_',
  '_ ',
  'sin ',
  '1',
  '√1',
  '\u200D',
])('%j, repeated for long, is read at once', (part) => {
  const read = (text: string) => {
    for (const ending of ['', 'ক', '}', '$']) {
      blocks(`-${text}${ending}`);
      inline(text + ending);
      TexFix.split(text + ending);
      TexFix.plain(text + ending);
    }
  };
  expect(growth(part, read)).toBeLessThan(10);
});

test.each(['<', '<a', '<a ', '<a "', '<a "<', '<a b=', "<a b='", '&#', '&a', ' '])(
  '%j, repeated for long, is read at once as HTML',
  (part) => {
    const read = (text: string) => {
      for (const html of [text, `<${text}>`, `<a ${text}>`]) parseHtml(html);
    };
    expect(growth(part, read)).toBeLessThan(10);
  },
);

test.each<[string, (text: string) => void]>([
  ['a pattern that begins anew at each letter', (text) => /x+$/.test(`${text}.`)],
  ['a pattern that tries every combination', (text) => /^(?:x+)+$/.test(`${text}.`)],
  ['a search from each letter on', (text) => [...text].map((_, at) => text.indexOf('.', at))],
  [
    'a loop from each letter on',
    (text) => [...text].map((_, at) => [...text].findIndex((_, i) => i === at)),
  ],
])('%s would be noticed', (_, read) => {
  // Eight times the length gives a quadratic reader about 64, so 30 lies well between that and the
  // 8 of a linear one.
  expect(growth('x', read)).toBeGreaterThan(30);
});
