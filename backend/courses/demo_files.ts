/*
 * Draws a week's routine as an SVG picture and hands it over as a stored file, whose bytes are
 * encoded when its reader function is called.
 */
import { type StoredFile, storedFile } from '../documents/library';

/** A plan of the week as a picture. */
export function weekPicture(rows: string[]): StoredFile {
  const drawn = rows.map(
    (row, at) =>
      `<rect x="20" y="${80 + at * 64}" width="680" height="52" rx="10" fill="#e4f3f1"/><text x="44" y="${114 + at * 64}" font-size="24" fill="#1c1c1e">${row}</text>`,
  );
  // Four rows give 100 + 256 = 356; the last box ends at 324, leaving 32 below it.
  const height = 100 + rows.length * 64;
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="${height}" font-family="Noto Sans Bengali, sans-serif"><rect width="100%" height="100%" fill="#fffdf8"/><text x="24" y="52" font-size="30" font-weight="700" fill="#0f6a49">সাপ্তাহিক রুটিন</text>${drawn.join('')}</svg>`;
  return storedFile('image/svg+xml', () => new TextEncoder().encode(picture));
}
