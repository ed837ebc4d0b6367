/*
 * Feeds the reader with a file made by the docx library and with small hand-written ones, and
 * compares text, numbering and flags. The hand-written XML isolates one rule at a time: what is
 * skipped, how formulas become a line, what counts as a picture. The last test holds every failure
 * to one exception.
 */
import {
  Document,
  Math as Formula,
  MathFraction,
  MathRun,
  Packer,
  Paragraph,
  Table,
  TableCell,
  TableRow,
  TextRun,
} from 'docx';
import { strToU8, zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { DocxReadException, readDocxParagraphs } from './docx_paragraphs';

/**
 * No namespaces are declared, as the reader compares names with their prefix as plain text.
 * Another name gives an archive without the document body.
 */
const file = (body: string, name = 'word/document.xml') =>
  zipSync({
    [name]: strToU8(`<?xml version="1.0"?><w:document><w:body>${body}</w:body></w:document>`),
  });
const paragraphs = (body: string) => readDocxParagraphs(file(body));
const texts = (body: string) => paragraphs(body).map(({ text }) => text);
const run = (text: string) => `<w:r><w:t xml:space="preserve">${text}</w:t></w:r>`;

test('a file that other software wrote', async () => {
  const cell = (text: string) => new TableCell({ children: [new Paragraph(text)] });
  const formula = new Formula({
    children: [
      new MathFraction({ numerator: [new MathRun('গতি')], denominator: [new MathRun('হর')] }),
    ],
  });
  // The list uses level 1, since 0 is also what the reader gives when there is no level.
  const written = new Document({
    numbering: {
      config: [{ reference: 'list', levels: [{ level: 1, text: '%2.' }] }],
    },
    sections: [
      {
        children: [
          new Paragraph({
            children: [new TextRun('প্রশ্ন ১। '), new TextRun({ text: 'ক\tখ', break: 1 })],
          }),
          new Paragraph({ text: 'দফা', numbering: { reference: 'list', level: 1 } }),
          new Table({ rows: [new TableRow({ children: [cell('বাম'), cell('ডান')] })] }),
          new Paragraph({ children: [formula] }),
        ],
      },
    ],
  });
  const read = readDocxParagraphs(new Uint8Array(await Packer.toBuffer(written)));
  // গতি gets brackets because its vowel sign is no letter to the pattern; হর is letters only and
  // stays bare.
  expect(read.map(({ text }) => text).filter((text) => text)).toEqual([
    'প্রশ্ন ১। \nক\tখ',
    'দফা',
    'বাম',
    'ডান',
    '(গতি)/হর',
  ]);
  expect(read.find(({ text }) => text === 'দফা')).toMatchObject({
    ilvl: 1,
    numId: expect.any(String),
  });
  expect(read.filter(({ hasMath }) => hasMath)).toHaveLength(1);
});

test('a text box is read once, behind the paragraph that holds it', () => {
  const box = `<w:txbxContent><w:p>${run('ভেতরে')}</w:p></w:txbxContent>`;
  // Word files can hold a text box twice, and the copy in mc:Fallback must not be read again. The
  // box's paragraph must not split its holder's text either.
  const anchor = `<mc:AlternateContent><mc:Choice><w:drawing><wps:wsp>${box}</wps:wsp></w:drawing></mc:Choice><mc:Fallback><w:pict>${box}</w:pict></mc:Fallback></mc:AlternateContent>`;
  expect(texts(`<w:p>${run('আগে ')}<w:r>${anchor}</w:r>${run('পরে')}</w:p>`)).toEqual([
    'আগে পরে',
    'ভেতরে',
  ]);
});

test('tracked changes, fields and signs as the reader of the page sees them', () => {
  // Deleted text and the field instruction vanish while inserted text stays. Only w:t gives text,
  // so the line breaks between these elements don't count, and the empty paragraph still yields an
  // entry.
  expect(
    texts(`<w:p>
      <w:del>${run('পুরোনো')}<w:r><w:delText>পুরোনো</w:delText></w:r></w:del><w:ins>${run('নতুন')}</w:ins>
      <w:r><w:instrText>PAGE</w:instrText><w:tab/><w:noBreakHyphen/><w:br w:type="page"/></w:r>
      <w:hyperlink><w:r><w:t>&lt;ক&amp;<![CDATA[<খ>]]>&#x995;</w:t></w:r></w:hyperlink></w:p><w:p/>`),
  ).toEqual(['নতুন\t-\n<ক&<খ>ক', '']);
});

test('numbering, formulas and pictures', () => {
  const listed = (id: string, level: string) =>
    paragraphs(
      `<w:p><w:pPr><w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="${id}"/></w:numPr></w:pPr></w:p>`,
    )[0];
  expect(listed('3', '1')).toMatchObject({ numId: '3', ilvl: 1 });
  expect(listed('3', 'x')).toMatchObject({ numId: '3', ilvl: 0 });
  // A list id of 0 means no list, so the level of 1 is dropped with it.
  expect(listed('0', '1')).toMatchObject({ numId: null, ilvl: 0 });

  const m = (name: string, ...inner: string[]) => `<m:${name}>${inner.join('')}</m:${name}>`;
  // The x inside the properties must never show up in a line; it would if elements ending in Pr
  // were read.
  const t = (text: string) => m('r', m('rPr', m('t', 'x')), m('t', text));
  // i+1 is more than one word and gets brackets, as does an empty numerator. Brackets drawn by m:d
  // are lost, because that element is simply read through.
  for (const [formula, line] of [
    [m('sSup', m('e', t('x')), m('sup', t('2'))), 'x^2'],
    [m('sSub', m('e', t('x')), m('sub', t('i+1'))), 'x_(i+1)'],
    [m('f', m('num', t('a+b')), m('den', t('c'))), '(a+b)/c'],
    [m('f', m('num'), m('den', t('2'))), '()/2'],
    [m('rad', m('deg', t('3')), m('e', t('8'))), '3√(8)'],
    [m('d', m('dPr', t('(')), m('e', t('a'))), 'a'],
  ])
    expect(paragraphs(`<w:p>${m('oMath', formula ?? '')}</w:p>`)).toMatchObject([
      { text: line, hasMath: true },
    ]);

  const drawn = (inner: string) =>
    paragraphs(`<w:p><w:r><w:drawing>${inner}</w:drawing></w:r></w:p>`)[0];
  // The blip sits two levels down, so the search has to go deeper than the drawing's own children.
  expect(drawn('<a:graphic><pic:x><a:blip/></pic:x></a:graphic>')).toMatchObject({
    hasImage: true,
    text: '',
  });
  expect(drawn('<wps:wsp/>')?.hasImage).toBe(false);
});

test('what is no Word file is refused in one way', () => {
  const whole = file(`<w:p>${run('ক'.repeat(500))}</w:p>`);
  // The cut file has lost the record that ends a zip. The body in the last one is a byte over the
  // limit, so it is never unpacked and counts as missing.
  for (const bytes of [
    new Uint8Array(),
    strToU8('an old .doc'),
    whole.slice(0, whole.length - 30),
    file('', 'word/other.xml'),
    file('<w:p></w:r>'),
    file('<w:p>'),
    file('<w:p a=b/>'),
    file('<w:x>'.repeat(200_000) + '</w:x>'.repeat(200_000)),
    // Says that it unpacks to more than any paper.
    zipSync({ 'word/document.xml': new Uint8Array(100 * 1024 * 1024 + 1) }, { level: 1 }),
  ])
    expect(() => readDocxParagraphs(bytes)).toThrow(DocxReadException);
});
