import { createReadStream, readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import library from '../node_modules/pdfjs-dist/package.json' with { type: 'json' };

const LIBRARY = new URL('../node_modules/pdfjs-dist/', import.meta.url);

/** The library's version is part of the address, as browsers keep these files for good. */
const PLACE = `assets/pdf-${library.version}`;

/**
 * What PDFs ask for that bring no fonts, character maps or colours of their own, and what decodes the
 * pictures of scanners. The library fetches each file when a document first needs it.
 */
export const pdfSupplies: Plugin = {
  name: 'pdf-supplies',
  generateBundle() {
    for (const folder of ['cmaps', 'standard_fonts', 'wasm', 'iccs']) {
      for (const file of readdirSync(new URL(folder, LIBRARY))) {
        const source = readFileSync(new URL(`${folder}/${file}`, LIBRARY));
        this.emitFile({ type: 'asset', fileName: `${PLACE}/${folder}/${file}`, source });
      }
    }
  },
  configureServer({ middlewares, config }) {
    middlewares.use(`${config.base}${PLACE}`, ({ url = '' }, reply, next) => {
      const file = /^\/(\w+\/[\w.-]+)$/.exec(url)?.[1];
      if (!file) return next();
      createReadStream(new URL(file, LIBRARY)).on('error', next).pipe(reply);
    });
  },
};
