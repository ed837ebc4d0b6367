import { expect, it } from 'vitest';
import { hasContent } from '../has_content';
import { faultOf, mimeOf } from './course_document';

it.each([
  ['<p>&nbsp; </p>\u00a0<br />', false],
  ['<table><tr><td></td></tr></table>', false],
  ['<p><img src="a"></p>', true],
  ['<p>ক</p>', true],
  ['৩ < ৫', true],
])('%j has something to read: %s', (html, is) => {
  expect(hasContent(html)).toBe(is);
});

it.each([
  ['a.PNG', 'image/png'],
  ['a.webp', 'image/webp'],
  ['a.jpg', 'image/jpeg'],
  ['photo', 'image/jpeg'],
])('the picture %s is sent as %s', (name, mime) => {
  expect(mimeOf(name, 'image')).toBe(mime);
});

it('takes files up to 12 MB of the chosen kind', () => {
  const pdf = { type: 'application/pdf', size: 12_582_912 };
  expect(faultOf(pdf, 'pdf')).toBeNull();
  expect(faultOf({ ...pdf, size: 12_582_913 }, 'pdf')).toBe('ফাইল বড় — সর্বোচ্চ ১২MB');
  expect(faultOf(pdf, 'image')).toMatch('ছবি');
  expect(faultOf({ type: '', size: 1 }, 'image')).toBeNull();
});
