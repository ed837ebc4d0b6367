/*
 * Checks hasContent: bare markup and spaces count as empty, while words, a picture or a lone "<"
 * count as content.
 */
import { expect, it } from 'vitest';
import { hasContent } from '../has_content';

it.each([
  ['<p>&nbsp; </p>\u00a0<br />', false],
  ['<table><tr><td></td></tr></table>', false],
  ['<p><img src="a"></p>', true],
  ['<p>ক</p>', true],
  ['৩ < ৫', true],
])('%j has something to read: %s', (html, is) => {
  expect(hasContent(html)).toBe(is);
});
