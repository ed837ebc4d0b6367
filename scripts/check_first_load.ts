import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { parseAst } from 'vite';

/**
 * The script that index.html loads before the first screen, on the thin lines of the people who
 * use it: the entry, what it imports at once, and what is preloaded with it.
 */
const AT_MOST_KB = 120;

const files = new Set<string>();

function load(file: string): void {
  if (files.has(file)) return;
  files.add(file);
  for (const node of parseAst(readFileSync(file, 'utf8')).body) {
    if ('source' in node && node.source) load(join(file, '..', String(node.source.value)));
  }
}

const page = readFileSync('dist/index.html', 'utf8');
const tags = page.match(/<script\b[^>]*\bsrc=[^>]*>|<link\b[^>]*\bmodulepreload\b[^>]*>/g) ?? [];
for (const tag of tags) {
  const address = /\b(?:src|href)="([^"]+)"/.exec(tag)?.[1];
  if (address) load(join('dist', address.replace(/^\/app\//, '')));
}

const bytes = [...files].reduce((sum, file) => sum + gzipSync(readFileSync(file)).length, 0);
const line = `Script before the first screen: ${(bytes / 1000).toFixed(1)} kB (at most ${AT_MOST_KB})`;
if (files.size === 0) throw new Error('dist/index.html loads no script');
if (bytes > AT_MOST_KB * 1000) throw new Error(line);
console.log(line);
