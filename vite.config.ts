import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import type { Plugin, Rollup } from 'vite';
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
      const file = fileURLToPath(new URL('src/kit/page/careful_import.ts', import.meta.url));
      return `import { carefulImport } from ${JSON.stringify(file)};
        export const __vitePreload = carefulImport;
        export const __vitePreloadThunk = (load, files) =>
          carefulImport(load, files).then((next) => next?.());`;
    },
  },
};

/**
 * The fonts of the first words come along with the client: otherwise those words are laid out in
 * another font first, and jump. Low priority, so that on a thin line the script goes before them.
 */
const firstFonts = (base: string): Plugin => ({
  name: 'first-fonts',
  apply: 'build',
  transformIndexHtml: (_, { bundle = {} }) =>
    Object.keys(bundle)
      .filter((file) => /noto-sans-bengali-.*\.woff2$/.test(file))
      .map((file) => ({
        tag: 'link',
        injectTo: 'head',
        attrs: {
          rel: 'preload',
          as: 'font',
          type: 'font/woff2',
          crossorigin: true,
          fetchpriority: 'low',
          href: `${base}${file}`,
        },
      })),
});

/** The formula library brings every font in three formats; all our browsers read the first. */
const oneFontFormat: Plugin = {
  name: 'one-font-format',
  enforce: 'pre',
  transform: {
    filter: { id: /katex.*\.css$/ },
    handler: (css) => css.replace(/,url\([^)]+\) format\("(?:woff|truetype)"\)/g, ''),
  },
};

/** What the entry needs at once, in one file: each more costs a cheap phone time. */
function firstLoad() {
  let modules: Set<string> | undefined;
  return (id: string, graph: Pick<Rollup.PluginContext, 'getModuleInfo'>): string | null => {
    if (!modules) {
      modules = new Set([fileURLToPath(new URL('src/main.tsx', import.meta.url))]);
      for (const one of modules) {
        for (const needed of graph.getModuleInfo(one)?.importedIds ?? []) modules.add(needed);
      }
    }
    return modules.has(id) ? 'client' : null;
  };
}

/** Where a file of the device layer has an Android form, that one stands in the app. */
const ANDROID_FIRST = ['.android.ts', '.mjs', '.js', '.mts', '.ts', '.jsx', '.tsx', '.json'];

const baseOf = (mode: string) => (mode === 'android' ? '/' : '/app/');

const OUT_DIRS: Record<string, string> = {
  gallery: '../.cache/gallery',
  android: '.cache/android',
};

/**
 * Browsers get the client under /app/; the mode "android" builds what the Android app serves to
 * itself. The mode "gallery" builds the page that shows the kit, for journeys and for looking at it;
 * it is never shipped.
 */
export default defineConfig(({ mode }) => ({
  ...(mode === 'gallery' && { root: 'gallery' }),
  ...(mode === 'android' && { resolve: { extensions: ANDROID_FIRST } }),
  base: baseOf(mode),
  plugins: [carefulImport, firstFonts(baseOf(mode)), oneFontFormat, react({ compiler: true })],
  define: {
    __APP_VERSION__: JSON.stringify(project.version),
  },
  build: {
    target: 'chrome111',
    outDir: OUT_DIRS[mode] ?? 'dist',
    emptyOutDir: true,
    assetsInlineLimit: 0,
    rolldownOptions: {
      output: { codeSplitting: { groups: [{ name: firstLoad(), debugName: 'first load' }] } },
      // The sign-in page is a page like others, and yet comes with the client.
      checks: { ineffectiveDynamicImport: false },
    },
    // All files of a part, its own one included.
    modulePreload: {
      polyfill: false,
      resolveDependencies: (file, others) => [...new Set([file, ...others])],
    },
  },
  test: {
    include: [
      'src/**/*.test.{ts,tsx}',
      'backend/**/*.test.ts',
      'android/checks/*.test.ts',
      'scripts/**/*.test.ts',
    ],
  },
}));
