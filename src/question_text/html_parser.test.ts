/*
 * Compares the trees that `parseHtml` builds from careless markup with a one-line outline of them.
 * The cases cover tags left open, elements that hold nothing, attributes and character references;
 * a last test covers the limit to nesting.
 */
import { expect, test } from 'vitest';
import { type HtmlNode, parseHtml } from './html_parser';

/** The tree on one line: texts in guillemets, attributes as name=value. */
const outline = (nodes: HtmlNode[]): string =>
  nodes
    .map((node) => {
      // The guillemets show where one string ends: an ignored end tag still splits the text around
      // it, as in «a»« ».
      if (typeof node === 'string') return `«${node}»`;
      const attributes = [...node.attributes].map(([name, value]) => ` ${name}=${value}`);
      return `${node.tag}${attributes.join('')}(${outline(node.children)})`;
    })
    .join('');

// An end tag closes everything opened since its start tag, and does nothing where there is none. A
// "<" before the tag's end turns its beginning into text. Attributes without a value are left out.
test.each([
  // What people leave open is closed.
  ['a & b', '«a & b»'],
  ['<p>a<p>b', 'p(«a»)p(«b»)'],
  ['<ul><li>a<li>b</ul>', 'ul(li(«a»)li(«b»))'],
  ['<table><tr><td>1<td>2<tr><td>3</table>x', 'table(tr(td(«1»)td(«2»))tr(td(«3»)))«x»'],
  ['<table><thead><tr><th>1<tbody><tr><td>2', 'table(thead(tr(th(«1»)))tbody(tr(td(«2»))))'],
  ['<li>a<ul><li>b</ul><li>c', 'li(«a»ul(li(«b»)))li(«c»)'],
  ['<p><b>a<p>b', 'p(b(«a»p(«b»)))'],
  ['a</b> <i>b<u>c</i>d', '«a»« »i(«b»u(«c»))«d»'],
  // What holds nothing.
  ['<br>a<br/>b<br />c<img src=a.png>d', 'br()«a»br()«b»br()«c»img src=a.png()«d»'],
  ['<div/>a', 'div()«a»'],
  // Tags and their attributes.
  ['<P CLASS=X Id = "a>b<c" class=\'y z\'>', 'p class=y z id=a>b<c()'],
  ["<a title='>'>b", "a(«'>b»)"],
  ['<input disabled><a href="?a&amp;b">c</a href="d">', 'input()a href=?a&b(«c»)'],
  ['<!DOCTYPE html><!-- a --><?xml?>1 < 2 <a "b', '«<!DOCTYPE html><!-- a --><?xml?>1 < 2 <a "b»'],
  ['<a <b>c', '«<a »b(«c»)'],
  // References, in one pass; unknown ones stay.
  ['&amp;lt; &AMP; a&nbsp;b &#x9;|&#X41;&#2453;', '«&lt; & a b \t|Aক»'],
  [
    '&copy; &constructor; &#6a; &#1e2; &#x110000; &amp &;',
    '«&copy; &constructor; &#6a; &#1e2; &#x110000; &amp &;»',
  ],
])('%s', (html, tree) => {
  expect(outline(parseHtml(html))).toBe(tree);
});

test('what is never closed stays shallow, and loses no text', () => {
  const tree = outline(parseHtml('<b>x'.repeat(3000)));
  // At depth 100 the next b first closes the one before it. So 99 are nested and the other 2901
  // stand side by side on the hundredth level.
  expect(tree).toMatch(/\){100}$/);
  expect(tree).not.toMatch(/\){101}/);
  expect(tree.match(/«x»/g)).toHaveLength(3000);
});
