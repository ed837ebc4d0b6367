/*
 * Checks that `firstPart` cuts a document at its end and hands back finished elements as the same
 * objects.
 */
import { expect, test } from 'vitest';
import { type HtmlElement, parseHtml } from './html_parser';
import { firstPart } from './html_part';

test('a document grows at its end only, until all of it is there', () => {
  const whole = parseHtml(`<p>a</p><ul>${'<li>b</li>'.repeat(9)}</ul><p>c</p>`);
  // The p and its text use about 2.1 of the 10, and each li as much, so the fourth li is cut.
  const [first, list, ...rest] = firstPart(whole, 10) as HtmlElement[];
  expect(first).toBe(whole[0]);
  expect(list!.whole).toBe(whole[1]);
  expect(list!.children.length).toBeGreaterThan(1);
  expect(list!.children[0]).toBe((whole[1] as HtmlElement).children[0]);
  expect(rest).toEqual([]);
  expect(firstPart(whole, 1000)).toBe(whole);
});
