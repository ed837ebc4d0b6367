/*
 * Checks how stored markup becomes plain text to edit, how plain text becomes paragraphs again,
 * and what is kept of a clipboard. Tables of cases pair an input with its exact output, and two
 * tests measure how the work grows with the input instead of how long it takes. The last test
 * joins the parts: a copied table or picture is put into a document at a cursor, at its end or in
 * place of all of it.
 */
import { expect, test } from 'vitest';
import { stepsTaken } from '../../../question_text/steps_taken';
import {
  copiedDocument,
  documentOfText,
  isMoreThanLines,
  textOfDocument,
  withCopied,
} from './document_text';

// Between them the cases cover tags in capitals or with spaces before the bracket, entities that
// are turned back, one that is left as it is (`&copy;`), and a bare `<` that begins no tag.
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
  // Going to markup and back loses only the space around each line and around the whole. Trimming
  // a line also takes its `\r`, so text with `\r\n` passes too.
  const lines = text.split('\n').map((line) => line.trim());
  expect(textOfDocument(html)).toBe(lines.join('\n').trim());
});

test.each(['<', '</p ', '<br '])('a text full of %j holds nobody up', (part) => {
  const steps = (times: number) =>
    stepsTaken(() => textOfDocument(`<p>ক</p>${part.repeat(times)}`));
  // Eight times the input may cost less than sixteen times the steps. Work that grows in step with
  // the text gives about 8, while work that grows with its square would give about 64 and fail.
  expect(steps(1000)).toBeLessThan(steps(125) * 16);
});

test.each(['<!--', '<![', '<b ', '<style ', '<body ', '</body ', '<!-- <b > <!['])(
  'a clipboard full of %j holds nobody up',
  (part) => {
    // The `<table>` in front is needed: without a table or picture, `copiedDocument` returns null
    // at once and the searches measured here would never run.
    const steps = (times: number) =>
      stepsTaken(() => copiedDocument(`<table>${part.repeat(times)}`));
    expect(steps(1000)).toBeLessThan(steps(125) * 16);
  },
);

const TABLE = '<table border="1"><tr><td>ক</td></tr></table>';

test.each([
  [TABLE, TABLE],
  [
    '<p>ক</p><img src="data:image/png;base64,AA==">',
    '<p>ক</p><img src="data:image/png;base64,AA==">',
  ],
  // A sheet's cells lie in a table that begins before the marks of the clipboard.
  [
    `<html><head><style>td { color: red }</style></head>\n<body lang="bn"><table><!--StartFragment--><tr><td>ক</td></tr><!--EndFragment--></table></body></html>`,
    '<table><tr><td>ক</td></tr></table>',
  ],
  [`<!--[if gte mso 9]><xml>x</xml><![endif]--><![if !vml]>${TABLE}<![endif]>`, TABLE],
  [
    `<b id="x" style="font-weight:normal;">${TABLE}</b>`,
    `<span id="x" style="font-weight:normal;">${TABLE}</b>`,
  ],
  ['<p>ক</p><p><b>খ</b></p>', null],
  ['', null],
])('of a clipboard with %j a table or a picture is kept', (copied, html) => {
  expect(copiedDocument(copied)).toBe(html);
});

test('what is copied comes where the cursor is, and takes nothing else away', () => {
  const lines = { html: '<p>এক</p><p>দুই</p>', text: 'এক\nদুই' };
  expect(isMoreThanLines(lines.html)).toBe(false);
  expect(isMoreThanLines(TABLE)).toBe(true);
  // Index 3 is just behind the line break, so the text splits into "এক\n" and "দুই", and the table
  // lands between their paragraphs.
  expect(withCopied(lines, TABLE, [3, 3])).toBe(`<p>এক</p>${TABLE}<p>দুই</p>`);
  expect(withCopied(lines, TABLE, [0, 6])).toBe(TABLE);
  const table = { html: TABLE, text: 'ক |' };
  // The document already holds a table, which its plain text can't give back, so the picture goes
  // to the end though the cursor is at 0.
  expect(withCopied(table, '<img src="b">', [0, 0])).toBe(`${TABLE}<img src="b">`);
  expect(withCopied(table, '<img src="b">', [0, 3])).toBe('<img src="b">');
});
