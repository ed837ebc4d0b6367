import { deflateSync } from 'node:zlib';
import { type StoredFile, storedFile } from './library';
import { fontFile, glyphOf, widthOf } from './pdf_font';
import type { Scan } from './scan';

/** Printed lines, the first one as a heading; or a sheet from a scanner. */
export type PdfPage = string[] | Scan;

const [WIDTH, HEIGHT] = [595, 842];

/** A PDF of these pages, for whoever asks for it. */
export const storedPdf = (...pages: PdfPage[]): StoredFile =>
  storedFile('application/pdf', () => pdfFile(pages));

/** A PDF of these pages. */
export function pdfFile(pages: PdfPage[]): Uint8Array<ArrayBuffer> {
  const objects: Buffer[] = [];
  const add = (...parts: (string | Buffer)[]): string => {
    objects.push(Buffer.concat(parts.map((part) => Buffer.from(part as string, 'latin1'))));
    return `${objects.length} 0 R`;
  };
  const stream = (content: Buffer, keys = ''): string =>
    add(`<</Filter/FlateDecode/Length ${content.length}${keys}>>stream\n`, content, '\nendstream');

  // What others name before it is there: the catalogue and the list of pages.
  add('<</Type/Catalog/Pages 2 0 R>>');
  add('');
  const fonts = pages.some(Array.isArray)
    ? `/F ${addFont(add, stream)}/L ${add('<</Type/Font/Subtype/Type1/BaseFont/Helvetica/Encoding/WinAnsiEncoding>>')}`
    : '';
  const sheets = pages.map((page) => {
    const { drawing, means } = Array.isArray(page)
      ? { drawing: printed(page), means: `/Font<<${fonts}>>` }
      : {
          drawing: `${WIDTH} 0 0 ${HEIGHT} 0 0 cm /S Do`,
          means: `/XObject<</S ${picture(page)}>>`,
        };
    const content = stream(deflateSync(drawing));
    return add(`<</Type/Page/Parent 2 0 R/Resources<<${means}>>/Contents ${content}>>`);
  });
  const list = `<</Type/Pages/Kids[${sheets.join(' ')}]/Count ${sheets.length}`;
  objects[1] = Buffer.from(`${list}/MediaBox[0 0 ${WIDTH} ${HEIGHT}]>>`);
  return whole(objects);

  function picture({ width, height, pixels }: Scan): string {
    const keys = `/Width ${width}/Height ${height}/ColorSpace/DeviceGray/BitsPerComponent 8`;
    return stream(pixels, `/Type/XObject/Subtype/Image${keys}`);
  }
}

/** The objects one after the other, then where each of them is. */
function whole(objects: Buffer[]): Uint8Array<ArrayBuffer> {
  const parts = [Buffer.from('%PDF-1.5\n%\xe2\xe3\xcf\xd3\n', 'latin1')];
  let length = parts[0]!.length;
  const places = objects.map((object, at) => {
    const place = length;
    const part = Buffer.concat([
      Buffer.from(`${at + 1} 0 obj\n`),
      object,
      Buffer.from('\nendobj\n'),
    ]);
    parts.push(part);
    length += part.length;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  const end = `trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${length}\n%%EOF\n`;
  return new Uint8Array(Buffer.concat([...parts, Buffer.from(table + end)]));
}

function addFont(
  add: (content: string) => string,
  stream: (content: Buffer, keys?: string) => string,
): string {
  const file = stream(deflateSync(fontFile), `/Length1 ${fontFile.length}`);
  const look = '/Flags 4/FontBBox[-500 -500 1500 1200]/ItalicAngle 0/Ascent 900/Descent -300';
  const name = '/Type/Font/BaseFont/NotoSansBengali';
  const about = add(
    `<</Type/FontDescriptor/FontName/NotoSansBengali${look}/CapHeight 700/StemV 80/FontFile2 ${file}>>`,
  );
  const widths = Array.from({ length: 400 }, (_, glyph) => widthOf(glyph)).join(' ');
  const system = '/CIDSystemInfo<</Registry(Adobe)/Ordering(Identity)/Supplement 0>>';
  const letters = add(
    `<<${name}/Subtype/CIDFontType2${system}/FontDescriptor ${about}/W[0[${widths}]]/CIDToGIDMap/Identity>>`,
  );
  return add(`<<${name}/Subtype/Type0/Encoding/Identity-H/DescendantFonts[${letters}]>>`);
}

function printed([heading = '', ...lines]: string[]): string {
  const row = (text: string, size: number, y: number) => `BT 56 ${y} Td ${written(text, size)} ET`;
  return [
    row(heading, 22, HEIGHT - 90),
    ...lines.map((line, at) => row(line, 13, HEIGHT - 130 - 24 * at)),
  ].join('\n');
}

/** The Bengali font has no other signs: those are in the one that every reader has by itself. */
const written = (text: string, size: number): string =>
  (text.match(/[\x21-\xff][\x20-\xff]*|[^\x21-\xff]+/g) ?? [])
    .map((run) =>
      /^[\x21-\xff]/.test(run)
        ? `/L ${size} Tf <${Buffer.from(run, 'latin1').toString('hex')}> Tj`
        : `/F ${size} Tf <${glyphsOf(run)}> Tj`,
    )
    .join(' ');

/** Signs that stand on both sides of their letter, as the two that are seen. */
const AROUND: Record<string, [string, string]> = {
  '\u09cb': ['\u09c7', '\u09be'],
  '\u09cc': ['\u09c7', '\u09d7'],
};
/** Letters with a dot below, which the font has whole. */
const DOTTED: Record<string, string> = {
  '\u09a1': '\u09dc',
  '\u09a2': '\u09dd',
  '\u09af': '\u09df',
};

/**
 * The outlines of a text in the order in which they are seen: some vowel signs stand before their
 * letter. Letters that melt into one are not known here, so the demo texts do without them.
 */
function glyphsOf(text: string): string {
  const seen = text
    .replace(/([\u09a1\u09a2\u09af])\u09bc/g, (_, letter) => DOTTED[letter]!)
    .replace(/(.)([\u09bf\u09c7\u09c8\u09cb\u09cc])/g, (_, letter, sign) => {
      const [before, after] = AROUND[sign] ?? [sign, ''];
      return before + letter + after;
    });
  return Array.from(seen, (letter) => glyphOf(letter).toString(16).padStart(4, '0')).join('');
}
