import { build, type PreviewServer, preview } from 'vite';

/** As a web server does for files whose names change with their content. */
export const KEPT = { 'Cache-Control': 'public, max-age=31536000, immutable' };

/** Serves what was built into this folder. */
export const serve = (outDir: string, headers: Record<string, string> = {}) =>
  preview({ configFile: false, base: '/app/', build: { outDir }, preview: { port: 0, headers } });

/** Builds and serves a bare page of this folder: what the client is measured against. */
export async function serveBare(name: string, headers?: Record<string, string>) {
  const outDir = `.cache/${name}`;
  await build({
    configFile: false,
    logLevel: 'warn',
    root: `bench/${name}`,
    base: '/app/',
    build: { target: 'chrome111', outDir: `../../${outDir}`, emptyOutDir: true },
  });
  return serve(outDir, headers);
}

export const addressOf = (server: PreviewServer): string => server.resolvedUrls?.local[0] ?? '';
