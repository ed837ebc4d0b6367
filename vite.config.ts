import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

/** The client is served under /app/; a packaged build sets its own base. */
export default defineConfig({
  base: process.env.KELVANO_BASE ?? '/app/',
  plugins: [react({ compiler: true })],
  build: { target: 'chrome111', outDir: 'dist', assetsInlineLimit: 0 },
  test: { include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts'] },
});
