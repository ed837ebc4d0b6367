import { expect, test } from 'vitest';
import { blocks } from './blocks';
import { inline } from './inline';
import { TexFix } from './tex_fix';

const LONG = 200_000;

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
  const text = part.repeat(LONG / part.length);
  const start = performance.now();
  for (const ending of ['', 'ক', '}', '$']) {
    blocks(`-${text}${ending}`);
    inline(text + ending);
    TexFix.split(text + ending);
    TexFix.plain(text + ending);
  }
  expect(performance.now() - start).toBeLessThan(2000);
});
