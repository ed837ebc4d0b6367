import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { inflateSync } from 'node:zlib';

/** What a PDF holds of a font: its outlines, and where they are. Letters are found by the rest. */
const KEPT = ['glyf', 'head', 'hhea', 'hmtx', 'loca', 'maxp'];

const require = createRequire(import.meta.url);
const packed = readFileSync(
  require.resolve('@fontsource/noto-sans-bengali/files/noto-sans-bengali-bengali-400-normal.woff'),
);

const tables = new Map<string, Buffer>();
for (let at = 44; at < 44 + 20 * packed.readUInt16BE(12); at += 20) {
  const [offset, length, whole] = [4, 8, 12].map((next) => packed.readUInt32BE(at + next));
  const table = packed.subarray(offset!, offset! + length!);
  const name = packed.toString('latin1', at, at + 4);
  tables.set(name, length! < whole! ? inflateSync(table) : table);
}

/** A Bengali font as a PDF embeds it. */
export const fontFile: Buffer = fontOf(KEPT.map((name) => [name, tables.get(name)!]));

/** The outline for a letter, by its number in the font. */
export const glyphOf = (letter: string): number => glyphs.get(letter.codePointAt(0)!) ?? 0;

const unitsPerEm = tables.get('head')!.readUInt16BE(18);
const wideGlyphs = tables.get('hhea')!.readUInt16BE(34);

/** How wide a letter is, in thousandths of the font's size. */
export function widthOf(glyph: number): number {
  const at = 4 * Math.min(glyph, wideGlyphs - 1);
  return Math.round((1000 * tables.get('hmtx')!.readUInt16BE(at)) / unitsPerEm);
}

const glyphs = readLetters(tables.get('cmap')!);

/** The table of letters in its usual form, which has them in rows without gaps. */
function readLetters(cmap: Buffer): Map<number, number> {
  const found = new Map<number, number>();
  const starts = Array.from({ length: cmap.readUInt16BE(2) }, (_, at) =>
    cmap.readUInt32BE(8 + 8 * at),
  );
  const table = cmap.subarray(starts.find((start) => cmap.readUInt16BE(start) === 4));
  const rows = table.readUInt16BE(6);
  for (let row = 0; row < rows; row += 2) {
    const [end, start] = [table.readUInt16BE(14 + row), table.readUInt16BE(16 + rows + row)];
    const shift = table.readUInt16BE(16 + 2 * rows + row);
    const offsetAt = 16 + 3 * rows + row;
    const offset = table.readUInt16BE(offsetAt);
    for (let letter = start; letter <= end && letter < 0xffff; letter++) {
      const listed = offset && table.readUInt16BE(offsetAt + offset + 2 * (letter - start));
      if (!offset || listed) found.set(letter, ((offset ? listed : letter) + shift) & 0xffff);
    }
  }
  return found;
}

function fontOf(parts: [name: string, table: Buffer][]): Buffer {
  const head = Buffer.alloc(12 + 16 * parts.length);
  head.writeUInt32BE(0x10000, 0);
  head.writeUInt16BE(parts.length, 4);
  let offset = head.length;
  const padded = parts.map(([name, table], at) => {
    const entry = 12 + 16 * at;
    head.write(name, entry, 'latin1');
    head.writeUInt32BE(offset, entry + 8);
    head.writeUInt32BE(table.length, entry + 12);
    const room = Buffer.alloc((table.length + 3) & ~3);
    table.copy(room);
    offset += room.length;
    return room;
  });
  return Buffer.concat([head, ...padded]);
}
