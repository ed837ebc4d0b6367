/*
 * Checks the lines made from a text and their division into parts, with `words` reducing each line
 * to plain values.
 */
import { expect, test } from 'vitest';
import { bodyLines, inParts } from './body_lines';

const words = (text: string) =>
  bodyLines(text).map(({ above, marker = '', pieces }) => [
    above,
    marker,
    ...pieces.map((piece) =>
      piece.is === 'text' ? (piece.bold ? `b:${piece.text}` : piece.text) : piece.is,
    ),
  ]);

test('lines keep their distances, numbers and styles', () => {
  // Items are numbered by their place, so 7 and 9 become 1 and 2.
  expect(words('এক **দুই\nতিন** $x$\n\n7. ক\n9. খ\n- গ')).toEqual([
    [0, '', 'এক ', 'b:দুই'],
    [0, '', 'b:তিন', ' ', 'formula'],
    [10, '১.', 'ক'],
    [4, '২.', 'খ'],
    [10, '•', 'গ'],
  ]);
});

test('a long text is drawn in parts, all of it in order', () => {
  // The long line costs over 900 by itself, well beyond the 400 allowed, yet must stay whole.
  const lines = bodyLines(`**\n${'x'.repeat(900)}\n${'এক $x^2$\n'.repeat(50)}`);
  const parts = inParts(lines, 400);
  expect(parts.flat()).toEqual(lines);
  expect(parts.length).toBeGreaterThan(10);
});
