import { readFileSync, realpathSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { parseEnv } from 'node:util';
import react from '@vitejs/plugin-react';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import project from './package.json' with { type: 'json' };
import { guideFonts } from './scripts/guide_fonts.ts';
import { pdfSupplies } from './scripts/pdf_supplies.ts';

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

/**
 * Nearly all of these files runs as soon as they are there. So told, Chromium reads their functions beside
 * the page's own thread, while the rest arrives, and not one by one as they are first called.
 */
const RUN_AT_ONCE = ['client'];

const readAhead: Plugin = {
  name: 'read-ahead',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && RUN_AT_ONCE.includes(file.name)) {
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
        }
      }
    },
  },
};

/** The oldest browsers and web views that read the client. */
const OLDEST = 111;

/**
 * In the app an older web view says so, in place of an empty page. The page itself asks: what the phone
 * tells of its web views is about the packages that it knows, not about the one that runs.
 */
const oldWebView: Plugin = {
  name: 'old-web-view',
  apply: (_, { mode }) => mode === 'android',
  transformIndexHtml: () => [
    {
      tag: 'script',
      injectTo: 'head-prepend',
      children: `var engine = /Chrome\\/(\\d+)/.exec(navigator.userAgent);
if (engine && engine[1] < ${OLDEST}) location.replace('/old_web_view.html');`,
    },
  ],
};

/**
 * Gradle reads the backend from `.env.android` alone, for the links that open the app. One that the client
 * got from elsewhere, as from the command line, is told of at the end, where it is seen.
 */
const linkedBackend: Plugin = {
  name: 'linked-backend',
  apply: (_, { mode }) => mode === 'android',
  closeBundle() {
    const { env, logger } = this.environment.config;
    const file = readFileSync(new URL('.env.android', import.meta.url), 'utf8');
    if (env.VITE_BACKEND === parseEnv(file).VITE_BACKEND) return;
    logger.warn(
      `The client calls ${env.VITE_BACKEND}. Links open the app only if .env.android names that backend too.`,
    );
  },
};

/** The formula library brings every font in three formats; all our browsers read the first. */
const oneFontFormat: Plugin = {
  name: 'one-font-format',
  enforce: 'pre',
  transform: {
    filter: { id: /katex.*\.css$/ },
    handler: (css) => css.replace(/,url\([^)]+\) format\("(?:woff|truetype)"\)/g, ''),
  },
};

/**
 * What these pages need comes in one file, as each more costs a thin line time. Nothing else joins
 * them, so a page that opens rarely adds nothing here. Fails when one of them has moved.
 */
function together(name: string, ...pages: string[]) {
  const files = pages.map((page) => realpathSync(new URL(`src/${page}`, import.meta.url)));
  return { name, test: (id: string) => files.includes(id) };
}

/**
 * Which files the client comes in; the first group that fits takes a module, and what it imports.
 * All the rest is divided by which pages need it, so that no page loads another's code.
 */
const GROUPS = [
  // What the entry needs at once.
  { name: 'client', tags: ['$initial' as const] },
  // What everybody opens next.
  together('home', 'shell/root_screen.tsx'),
  // An icon of several pages is too small for a file of its own.
  { name: 'icons', test: /[\\/]lucide-react[\\/]/, minShareCount: 2 },
  // The next tap, whose code the home loads ahead. Visitors who follow a link load the exam's alone.
  together('exam', 'exam/exam_screen.tsx'),
  together(
    'next',
    'shell/news.ts',
    'catalogue/exam_sections_screen.tsx',
    'account/profile_screen.tsx',
    'courses/purchase/course_buy_form.tsx',
  ),
  // What stands around every desk.
  together('console', 'admin/admin_screen.tsx', 'admin/shared/desk_page.tsx'),
];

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
  plugins: [
    carefulImport,
    firstFonts(baseOf(mode)),
    readAhead,
    oneFontFormat,
    oldWebView,
    linkedBackend,
    guideFonts,
    pdfSupplies,
    react({ compiler: true }),
  ],
  define: {
    __APP_VERSION__: JSON.stringify(project.version),
  },
  build: {
    target: `chrome${OLDEST}`,
    outDir: OUT_DIRS[mode] ?? 'dist',
    emptyOutDir: true,
    assetsInlineLimit: 0,
    rolldownOptions: {
      output: { codeSplitting: { groups: GROUPS } },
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
    // Each file has globals and modules of its own all the same, and starts in half the time.
    pool: 'vmForks',
    // A busy machine may take this long to load a screen with all that it needs, or to start a backend.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    include: [
      'src/**/*.test.{ts,tsx}',
      'backend/**/*.test.ts',
      'android/checks/*.test.ts',
      'scripts/**/*.test.ts',
    ],
  },
}));
