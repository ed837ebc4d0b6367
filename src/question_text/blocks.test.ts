/*
 * Checks how a text is cut into blocks, from a table of inputs and the short form that `brief`
 * makes of the result.
 */
import { expect, test } from 'vitest';
import { blocks } from './blocks';

/** Short for reading: `p` paragraph, `h` heading, `-` bullets, `1` numbers. */
const brief = (text: string) =>
  blocks(text).map((block) =>
    block.kind === 'list'
      ? [block.ordered ? '1' : '-', ...block.items]
      : [block.kind === 'para' ? 'p' : 'h', block.text],
  );

// Many cases sit on either side of a limit: four hashes make a heading and five don't, and a
// marker without a space after it, as in `1.5 kg`, stays plain text. A blank line between two
// bullets gives two lists.
test.each<[string, string[][]]>([
  ['', []],
  [' \n \r\n ', []],
  ['# A', [['h', 'A']]],
  ['#### A', [['h', 'A']]],
  ['##### A', [['p', '##### A']]],
  ['#A', [['p', '#A']]],
  ['#', [['p', '#']]],
  ['3. a\n4. b', [['1', 'a', 'b']]],
  ['১) a', [['1', 'a']]],
  ['1২. a', [['p', '1২. a']]],
  ['1.5 kg', [['p', '1.5 kg']]],
  [
    '- a\n1. b',
    [
      ['-', 'a'],
      ['1', 'b'],
    ],
  ],
  [
    '- a\nb',
    [
      ['-', 'a'],
      ['p', 'b'],
    ],
  ],
  [
    '- a\n\n• b',
    [
      ['-', 'a'],
      ['-', 'b'],
    ],
  ],
  ['a\r  b\r\nc', [['p', 'a\nb\nc']]],
  [
    'a\n# b\nc\n* d\n\ne',
    [
      ['p', 'a'],
      ['h', 'b'],
      ['p', 'c'],
      ['-', 'd'],
      ['p', 'e'],
    ],
  ],
  ['**a** b', [['p', '**a** b']]],
])('%j', (text, expected) => {
  expect(brief(text)).toEqual(expected);
});
