import { strFromU8, unzipSync } from 'fflate';
import { ascii } from '../../../src/util/digits';
import { mobileIn, numbersIn } from '../../../src/util/mobile_numbers';
import { refuse } from '../../refusal';

/** The mobile numbers of a spreadsheet or a text, in whatever column they stand. */
export function readNumberFile(bytes: Uint8Array, name: string) {
  const rows = /\.xlsx$/i.test(name) ? workbookRows(bytes) : textRows(bytes);
  return { rows: rows.length, ...numbersOf(rows.flat()) };
}

/** What reads as a number, each once, and what only looks like one. */
export function numbersOf(cells: readonly string[]) {
  const found = new Set<string>();
  const invalid: string[] = [];
  let count = 0;
  for (const cell of cells.flatMap(entriesIn)) {
    const own = mobileIn(cell);
    const numbers = own ? [own] : numbersIn(cell);
    count += numbers.length;
    for (const number of numbers) found.add(number);
    // A year, a mark or a serial number is too short to be meant as one.
    if (numbers.length === 0 && /[\d০-৯]{6}/.test(cell)) invalid.push(cell.trim());
  }
  return { numbers: [...found], duplicate: count - found.size, invalid };
}

/** Blanks part numbers from each other, unless they stand within one. */
function entriesIn(cell: string): string[] {
  const words = cell.split(/\s+/);
  const isWhole = (word: string) => ascii(word).replace(/\D/g, '').length >= 10;
  return mobileIn(cell) === null && words.some(isWhole) ? words : [cell];
}

const textRows = (bytes: Uint8Array): string[][] =>
  new TextDecoder()
    .decode(bytes)
    .split(/\r\n|\r|\n/)
    .filter((line) => line.trim())
    .map((line) => line.split(/[,;\t]/).map((cell) => cell.replace(/^\s*"|"\s*$/g, '')));

/** Every sheet of a workbook. */
function workbookRows(bytes: Uint8Array): string[][] {
  const files = unzipped(bytes);
  const textOf = (name: string) => (files[name] ? strFromU8(files[name]) : '');
  const shared = partsOf(textOf('xl/sharedStrings.xml'), 'si').map(({ inner }) => wordsOf(inner));
  const sheets = Object.keys(files).filter((name) => /^xl\/worksheets\/[^/]+\.xml$/.test(name));
  if (sheets.length === 0) refuse(422, 'ফাইলটি পড়া যাচ্ছে না — এক্সেলের .xlsx ফাইল দিন।');
  return sheets.sort().flatMap((sheet) =>
    partsOf(textOf(sheet), 'row').map(({ inner }) =>
      partsOf(inner, 'c').map(({ head, inner: cell }) => {
        const value = partsOf(cell, 'v')[0]?.inner ?? '';
        if (/\bt="s"/.test(head)) return shared[Number(value)] ?? '';
        if (/\bt="inlineStr"/.test(head)) return wordsOf(cell);
        // A number may stand there as 1.712345678E9.
        return /\bt=/.test(head) ? plain(value) : wholeNumber(value);
      }),
    ),
  );
}

function unzipped(bytes: Uint8Array): Record<string, Uint8Array> {
  try {
    return unzipSync(bytes, {
      filter: ({ name }) => /^xl\/(sharedStrings|worksheets\/[^/]+)\.xml$/.test(name),
    });
  } catch {
    return {};
  }
}

/** The elements of this name, none of which holds another one. */
const partsOf = (xml: string, name: string) =>
  [
    ...xml.matchAll(
      new RegExp(`<(?:\\w+:)?${name}(\\s[^>]*?)?(?:/>|>([^]*?)</(?:\\w+:)?${name}>)`, 'g'),
    ),
  ].map(([, head = '', inner = '']) => ({ head, inner }));

const wordsOf = (xml: string): string =>
  partsOf(xml, 't')
    .map(({ inner }) => plain(inner))
    .join('');

const wholeNumber = (value: string): string =>
  value && Number.isSafeInteger(Number(value)) ? String(Number(value)) : value;

const ENTITIES: Record<string, string> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

const plain = (xml: string): string =>
  xml.replace(/&(?:#(x?)([\da-f]+)|(\w+));/gi, (whole, hex, code, name) =>
    name ? (ENTITIES[name] ?? whole) : String.fromCodePoint(Number.parseInt(code, hex ? 16 : 10)),
  );
