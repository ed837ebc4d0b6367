import { expect, test } from 'vitest';
import { stepsTaken } from '../../../question_text/steps_taken';
import { documentOfText, textOfDocument } from './document_text';

test.each([
  ['<p>একটি</p><p>দুই &amp; তিন</p>', 'একটি\nদুই & তিন'],
  ['<H3 class="x">ক</H3 ><ul><li>খ</li></ul>গ<br>ঘ<BR />ঙ', 'ক\nখ\nগ\nঘ\nঙ'],
  ['<table><tr><th>ক</th><td>খ</td></tr><tr><td>গ</td></tr></table>', 'ক | খ | \nগ |'],
  ['ক&nbsp;খ &lt;b&gt; &amp;lt; &copy;', 'ক খ <b> &lt; &copy;'],
  ['৩ < ৫', '৩ < ৫'],
])('%s is edited as plain text', (html, text) => {
  expect(textOfDocument(html)).toBe(text);
});

test.each([
  [' ক \r\n\r\n\t খ | গ ', '<p>ক</p><br /><p>খ | গ</p>'],
  ['ক\n\n\n\nখ', '<p>ক</p><br /><br /><br /><p>খ</p>'],
  ['<script>a && b</script>', '<p>&lt;script&gt;a &amp;&amp; b&lt;/script&gt;</p>'],
  [' \n ', ''],
])('%j is stored as paragraphs without any markup of its own', (text, html) => {
  expect(documentOfText(text)).toBe(html);
  const lines = text.split('\n').map((line) => line.trim());
  expect(textOfDocument(html)).toBe(lines.join('\n').trim());
});

test.each(['<', '</p ', '<br '])('a text full of %j holds nobody up', (part) => {
  const steps = (times: number) =>
    stepsTaken(() => textOfDocument(`<p>ক</p>${part.repeat(times)}`));
  expect(steps(1000)).toBeLessThan(steps(125) * 16);
});
