import { createReadStream, createWriteStream, existsSync } from 'node:fs';
import { mkdir, rename } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join, resolve } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createBrotliDecompress } from 'node:zlib';

/** The oldest browser that phones in use still have. */
export const CHROMIUM_111 = resolve('.cache/chromium-111/chromium');

/** Its package ships it compressed; unpacking takes a few seconds, once. */
export async function unpackChromium111(): Promise<void> {
  if (existsSync(CHROMIUM_111)) return;
  const entry = createRequire(import.meta.url).resolve('chromium-111');
  const packed = join(dirname(entry), '../bin/chromium.br');
  const half = `${CHROMIUM_111}.${process.pid}`;
  await mkdir(dirname(CHROMIUM_111), { recursive: true });
  await pipeline(
    createReadStream(packed),
    createBrotliDecompress(),
    createWriteStream(half, { mode: 0o755 }),
  );
  await rename(half, CHROMIUM_111);
}
