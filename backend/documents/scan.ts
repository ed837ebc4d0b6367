import { deflateSync } from 'node:zlib';

/** A page from a scanner: shades of grey, and how many of them in a row. */
export interface Scan {
  width: number;
  height: number;
  /** Compressed as a PDF takes it. */
  pixels: Buffer;
}

const scans = new Map<string, Scan>();

/**
 * An old sheet of printed lines, a little askew. The same number always gives the same sheet, which is
 * drawn once for all worlds.
 */
export function scan(number: number, width = 620): Scan {
  const name = `${number} ${width}`;
  const known = scans.get(name) ?? draw(number, width);
  scans.set(name, known);
  return known;
}

function draw(number: number, width: number): Scan {
  const height = Math.round(width * Math.SQRT2);
  const paper = Buffer.alloc(width * height);
  for (let y = 0; y < height; y++) paper.fill(232 - Math.round((14 * y) / height), y * width);
  const random = dice(number);
  const size = width / 62;
  const dot = (x: number, y: number, shade: number) => {
    const row = Math.round(y + (x - width / 2) * 0.012);
    const at = row * width + Math.round(x);
    if (row >= 0 && row < height && x >= 0 && x < width) paper[at] = Math.min(paper[at]!, shade);
  };
  const block = (x: number, y: number, wide: number, high: number) => {
    for (let right = 0; right < wide; right++) {
      for (let down = 0; down < high; down++) dot(x + right, y + down, 52 + 8 * (down % 3));
    }
  };
  for (let y = size * 7; y < height - size * 6; y += size * 2.4) {
    const end = width - size * (random() < 0.2 ? 20 * random() + 10 : 6);
    for (let x = size * 6; x < end; ) {
      const letters = 2 + Math.floor(random() * 5);
      // Bengali words hang from a line.
      block(x, y, letters * size * 0.8, size * 0.16);
      for (let letter = 0; letter < letters; letter++) {
        const left = x + letter * size * 0.8;
        block(left + size * 0.55, y, size * 0.14, size * (0.7 + random() * 0.5));
        block(left + size * 0.1, y + size * (0.4 + random() * 0.4), size * 0.5, size * 0.14);
      }
      x += (letters * 0.8 + 0.7) * size;
    }
  }
  return { width, height, pixels: deflateSync(paper, { level: 3 }) };
}

function dice(seed: number): () => number {
  let state = seed * 7919 + 17;
  return () => {
    state = (state * 48271) % 0x7fffffff;
    return state / 0x7fffffff;
  };
}
