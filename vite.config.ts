import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { version } from './package.json' with { type: 'json' };

/**
 * The client is served under /app/; a packaged build sets its own base. The mode "gallery" builds
 * the page that shows the kit, for journeys and for looking at it; it is never shipped.
 */
export default defineConfig(({ mode }) => ({
  ...(mode === 'gallery' && { root: 'gallery' }),
  base: mode === 'gallery' ? '/gallery/' : (process.env.KELVANO_BASE ?? '/app/'),
  plugins: [react({ compiler: true })],
  define: {
    __APP_VERSION__: JSON.stringify(version),
    __APP_BUILD__: Number(process.env.KELVANO_BUILD ?? 1),
  },
  build: {
    target: 'chrome111',
    outDir: mode === 'gallery' ? '../.cache/gallery' : 'dist',
    emptyOutDir: true,
    assetsInlineLimit: 0,
  },
  test: { include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts'] },
}));
