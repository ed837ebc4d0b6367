import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** Files whose names change with what is in them, as they were first sent. */
const kept = new Map<string, { body: ArrayBuffer; headers: Headers }>();

/** The built client under /app/. Hashed files are kept for good, the page itself never. */
export function clientFiles(dir: string): Hono {
  const app = new Hono();
  app.get('/', (c) => c.redirect('/app/'));
  app.get('/app', (c) => c.redirect('/app/'));
  app.get('/app/assets/*', async (c, next) => {
    const file = join(dir, c.req.path);
    const known = kept.get(file);
    if (known) return c.body(known.body, 200, Object.fromEntries(known.headers));
    await next();
    if (c.res.status !== 200) return;
    const body = await c.res.clone().arrayBuffer();
    kept.set(file, { body, headers: new Headers(c.res.headers) });
  });
  app.get(
    '/app/*',
    serveStatic({
      root: dir,
      rewriteRequestPath: (path) => path.slice('/app'.length),
      onFound: (path, c) =>
        c.header(
          'Cache-Control',
          path.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
        ),
    }),
    async (c, next) => {
      // An address without an ending is a page of the client, not a missing file.
      if (c.req.path.split('/').at(-1)?.includes('.')) return next();
      const page = await readFile(join(dir, 'index.html'), 'utf8').catch(() => null);
      if (page === null) return c.text('The client is not built yet: run "npm start".', 503);
      c.header('Cache-Control', 'no-cache');
      return c.html(page);
    },
  );
  return app;
}
