/*
 * Checks which inline styles get through, and how a written color is limited to the schemes in
 * which it can be read.
 */
import { expect, test } from 'vitest';
import { type HtmlElement, parseHtml } from './html_parser';
import { alignment, elementStyle } from './html_style';

const element = (html: string) => parseHtml(html)[0] as HtmlElement;

// A style can add bold but not take it away, so the b stays at 700. Of two declarations with the
// same name the later counts, and 500 is not bold enough.
test.each([
  ['<b style="font-weight: normal">', { fontWeight: 700 }],
  ['<span style="font-weight: 600; font-style: italic">', { fontWeight: 700, fontStyle: 'italic' }],
  ['<span style="FONT-WEIGHT:bold">', { fontWeight: 700 }],
  ['<span style="font-weight: Bold; font-weight: 500; : x; color">', {}],
  ['<s style="text-decoration: underline dotted">', { textDecoration: 'underline' }],
  ['<span style="color: url(x)">', {}],
])('%s', (html, style) => {
  expect(elementStyle(element(html))).toEqual(style);
});

// For #f80 the luminance is about 0.61, inside both limits. Blue has 0.34 and is kept in the light
// scheme only. The alpha of rgba is ignored.
test.each([
  // Read in both schemes, in one, in one over the tag's own color.
  ['<i style="color: #f80">', 'rgb(255,136,0)', 'rgb(255,136,0)'],
  ['<i style="color: #FFFFFF">', 'inherit', 'rgb(255,255,255)'],
  ['<i style="color: yellow; color: rgba(255 , 255, 0, .1)">', 'inherit', 'rgb(255,255,0)'],
  ['<i style="color: Blue">', 'rgb(21,101,192)', 'inherit'],
  ['<a style="color: black">', 'rgb(0,0,0)', 'var(--primary)'],
])('%s is used where it can be read', (html, light, dark) => {
  expect(elementStyle(element(html)).color).toBe(
    `var(--in-light, ${light}) var(--in-dark, ${dark})`,
  );
});

// Values are compared as written, so "Right" is not recognized; left is the default and gives
// undefined.
test.each([
  ['center', 'center'],
  ['justify', 'justify'],
  ['Right', undefined],
  ['left', undefined],
])('text-align %s', (written, align) => {
  expect(alignment(element(`<p style="text-align: ${written}">`))).toBe(align);
});
