/*
 * Runs the writing tools on short texts in which the selection is drawn with signs. `selected`
 * turns such a drawing into text and offsets, a tool found by its label changes them, and `shown`
 * draws the result again, so each case also fixes where the cursor or selection ends up.
 */
import { expect, test } from 'vitest';
import type { Selected } from '../../../kit/fields/field_handle';
import { MATH_TOOLS, TEXT_TOOLS, type Tool } from './notation';

/** A text with its selection between "[" and "]", or a mere cursor at "|". */
function selected(shown: string): Selected {
  const start = shown.search(/[[|]/);
  // The "]" stands one place too far, as the "[" before it is taken out of the text. In "ক [খ]"
  // the signs are at 2 and 4, which gives start 2 and end 3.
  const end = shown.includes(']') ? shown.indexOf(']') - 1 : start;
  return { text: shown.replace(/[[\]|]/g, ''), start, end };
}

const shown = ({ text, start, end }: Selected): string =>
  start === end
    ? `${text.slice(0, start)}|${text.slice(start)}`
    : `${text.slice(0, start)}[${text.slice(start, end)}]${text.slice(end)}`;

const use = (tools: readonly Tool[], label: string, before: string): string =>
  shown(tools.find((tool) => tool.label === label)!.write(selected(before)));

test.each([
  ['a/b', '|', '$\\frac{[লব]}{হর}$'],
  ['√', 'ক | খ', 'ক $\\sqrt{[x]}$ খ'],
  ['x²', 'the [speed] of', 'the $[speed]^{2}$ of'],
  ['x₁', '[v]', '$[v]_{1}$'],
  ['x\u0304', '|', '$\\bar{[x]}$'],
  ['∑', '|', '$\\sum [x]$'],
  ['σ', 'ক|', 'ক$\\sigma |$'],
  ['≤', 'a|b', 'a$\\leq |$b'],
])('%s writes a formula around what is selected', (label, before, after) => {
  expect(use(MATH_TOOLS, label, before)).toBe(after);
});

test.each([
  ['B', 'ক [খ]', 'ক **[খ]**'],
  ['I', '|', '*[লেখা]*'],
  ['H', 'এক\nদুই\nতি|ন', 'এক\nদুই\n### তি|ন'],
  ['H', '### তি|ন', '### ### তি|ন'],
  ['•', '|\nদুই', '- |\nদুই'],
  ['১.', 'এক\n[দুই\nতিন]', 'এক\n1. |দুই\nতিন'],
])('%s marks words or the line that they begin in', (label, before, after) => {
  // The groups are flattened as only the label counts here. With several lines selected, just the
  // first gets the mark, and the selection shrinks to a cursor.
  expect(use(TEXT_TOOLS.flat(), label, before)).toBe(after);
});
