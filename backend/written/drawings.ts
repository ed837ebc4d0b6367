/**
 * Draws the demo's pages as SVG, encoded to bytes so that they can be kept like uploaded files.
 * Both kinds of page share one size and go through `svg`, which adds the outer element. Nothing is
 * random: the same arguments give the same page each time.
 */
const WIDTH = 960;
const HEIGHT = 1280;

/** Pages of the demo are this large. */
export const PAGE_SIZE = { width: WIDTH, height: HEIGHT };

const svg = (content: string): Uint8Array<ArrayBuffer> =>
  new TextEncoder().encode(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">${content}</svg>`,
  );

/** A printed page of a question paper. */
export function printedPage(title: string, lines: string[]): Uint8Array<ArrayBuffer> {
  // Lines stand 76 apart from y 260, so the fourteenth sits at 1248 and a fifteenth would fall
  // below the page. Long lines aren't wrapped.
  const text = lines.map((line, index) => `<text x="80" y="${260 + index * 76}">${line}</text>`);
  return svg(
    `<rect width="100%" height="100%" fill="#fff"/>
    <g font-family="Noto Sans Bengali, sans-serif" font-size="32" fill="#1c1c1e">
    <text x="480" y="130" font-size="42" font-weight="700" text-anchor="middle">${title}</text>
    <path d="M80 170h800" stroke="#1c1c1e" stroke-width="2"/>${text.join('')}</g>`,
  );
}

/** A page of lined paper with handwriting that nobody has to read. */
export function handwrittenPage(seed: number): Uint8Array<ArrayBuffer> {
  const rows = Array.from({ length: 17 }, (_, row) => 150 + row * 62);
  const rules = rows.map((y) => `M0 ${y + 14}H${WIDTH}`).join('');
  const words = rows.flatMap((y, row) => {
    // Rows go in cycles of seven: one is left empty and the one before it ends early, like the end
    // of a paragraph. With seed 0, rows 5 and 12 are short and rows 6 and 13 empty.
    if ((row + seed) % 7 === 6) return [];
    const end = (row + seed) % 7 === 5 ? 420 : 860;
    const path: string[] = [];
    for (let x = 130; x < end; ) {
      // Two to six letters, worked out from place and seed. At x 130, y 150 and seed 0 the sum is
      // 1360, which gives 2 letters and a headline 40 wide.
      const letters = 2 + ((x * 7 + y * 3 + seed * 11) % 5);
      path.push(`M${x} ${y - 18}h${letters * 20}`);
      for (let letter = 0; letter < letters; letter++) {
        // Between -4 and 4, so that neighbouring letters curve differently.
        const bend = ((x + letter * 13 + y + seed) % 9) - 4;
        path.push(`M${x + letter * 20 + 4} ${y - 18}q${10 + bend} 10 0 24q-8 2 ${bend} -8`);
      }
      // The word's width and a gap of 24: after the two letters at 130, the next word starts at
      // 194. It also ends the loop, whose header has no step.
      x += letters * 20 + 24;
    }
    return path;
  });
  return svg(
    `<rect width="100%" height="100%" fill="#f6f3ea"/>
    <path d="${rules}" stroke="#b9c8d8" stroke-width="2"/><path d="M100 0V${HEIGHT}" stroke="#e2a5a5" stroke-width="2"/>
    <path d="${words.join('')}" fill="none" stroke="#27408b" stroke-width="3.4" stroke-linecap="round"/>`,
  );
}
