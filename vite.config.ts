import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import project from './package.json' with { type: 'json' };

/** Parts of the client are loaded by `careful_import.ts`, which can be tried again. */
const carefulImport: Plugin = {
  name: 'careful-import',
  enforce: 'pre',
  apply: 'build',
  load: {
    filter: { id: /^\0vite\/preload-helper\.js$/ },
    handler: () => {
      const file = fileURLToPath(new URL('src/kit/careful_import.ts', import.meta.url));
      return `export { carefulImport as __vitePreload } from ${JSON.stringify(file)};`;
    },
  },
};

/**
 * The client is served under /app/; a packaged build sets its own base. The mode "gallery" builds
 * the page that shows the kit, for journeys and for looking at it; it is never shipped.
 */
export default defineConfig(({ mode }) => ({
  ...(mode === 'gallery' && { root: 'gallery' }),
  base: process.env.KELVANO_BASE ?? '/app/',
  plugins: [carefulImport, react({ compiler: true })],
  define: {
    __APP_VERSION__: JSON.stringify(project.version),
    __APP_BUILD__: Number(process.env.KELVANO_BUILD ?? 1),
  },
  build: {
    target: 'chrome111',
    outDir: mode === 'gallery' ? '../.cache/gallery' : 'dist',
    emptyOutDir: true,
    assetsInlineLimit: 0,
    // All files of a part, its own one included.
    modulePreload: {
      polyfill: false,
      resolveDependencies: (file, others) => [...new Set([file, ...others])],
    },
  },
  test: { include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts'] },
}));
