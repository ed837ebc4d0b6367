/*
 * Tests the demo backend over real HTTP: replies to other origins, ordered faults, and the files
 * of a built client. Every test gets a freshly started backend in the shared `backend` variable,
 * and the hook after it stops whatever that variable holds by then. A test that stops the backend
 * itself therefore puts a new one in its place.
 */
import { mkdir, mkdtemp, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type Backend, startBackend } from './backend';
import { ask, asker } from './testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('answers callers of any origin, refusals included', async () => {
  const preflight = await fetch(`${backend.url}/api/tickets/7`, {
    method: 'OPTIONS',
    headers: {
      Origin: 'https://localhost',
      'Access-Control-Request-Method': 'PATCH',
      'Access-Control-Request-Headers': 'authorization,content-type',
    },
  });
  expect(preflight.ok).toBe(true);
  expect(preflight.headers.get('Access-Control-Allow-Methods')).toMatch(/PUT.*DELETE.*PATCH/);
  expect(preflight.headers.get('Access-Control-Allow-Headers')).toMatch(/authorization/);
  const refused = await fetch(`${backend.url}/api/me`, {
    headers: { Origin: 'https://localhost' },
  });
  // Without this header on a refusal too, a browser would hide the status and the message from a
  // page of another origin.
  expect(refused.headers.get('Access-Control-Allow-Origin')).toBe('*');
});

describe('an ordered fault', () => {
  it('strikes as often as told, only where told', async () => {
    const tania = asker(backend, 1);
    const me = () => tania('GET /me');
    // Faults for one path queue up: the first uses up its two strikes, the second replaces one
    // reply, and the fourth call gets the real person 1.
    backend.faults.next('/me', { status: 500, times: 2 });
    backend.faults.next('/me', { reply: { id: 'x' } });
    expect(await ask(backend, 'GET /promos')).toMatchObject({ status: 200 });
    expect([await me(), await me(), await me(), await me()]).toMatchObject([
      { status: 500 },
      { status: 500 },
      { id: 'x' },
      { id: 1 },
    ]);
  });

  it('keeps a caller waiting, but not the backend from stopping', async () => {
    backend.faults.next('/promos', { stallMs: 60 });
    const asked = performance.now();
    expect(await ask(backend, 'GET /promos')).toMatchObject({ status: 200 });
    expect(performance.now() - asked).toBeGreaterThan(50);
    backend.faults.next('/promos', { stallMs: Infinity });
    // The expectation is attached before the stop, so the broken request is never an unhandled
    // rejection.
    const never = expect(ask(backend, 'GET /promos')).rejects.toThrow('fetch failed');
    // Gives the request time to arrive, so that the stop meets it while it stalls.
    await new Promise((resolve) => setTimeout(resolve, 50));
    await backend.stop();
    await never;
    backend = await startBackend();
  });
});

it('serves the built client: hashed files for good, pages always fresh', async () => {
  const clientDir = await mkdtemp(join(tmpdir(), 'client-'));
  await mkdir(join(clientDir, 'assets'));
  await writeFile(join(clientDir, 'index.html'), '<title>Kelvano</title>');
  await writeFile(join(clientDir, 'assets/entry-1a2b.js'), 'start()');
  await backend.stop();
  backend = await startBackend({ clientDir });
  const get = async (path: string) => {
    const reply = await fetch(backend.url + path);
    return [reply.status, reply.headers.get('Cache-Control'), await reply.text()];
  };
  const page = [200, 'no-cache', '<title>Kelvano</title>'];
  for (const path of ['/', '/app', '/app/', '/app/index.html', '/app/some/page?exam=4']) {
    expect(await get(path), path).toEqual(page);
  }
  expect(await get('/app/assets/entry-1a2b.js')).toEqual([
    200,
    expect.stringContaining('immutable'),
    'start()',
  ]);
  // A missing asset, an encoded climb out of the folder and a path outside /app must not fall back
  // to the page.
  for (const path of ['/app/assets/gone.js', '/app/..%2f..%2fpackage.json', '/package.json']) {
    expect((await get(path))[0], path).toBe(404);
  }
});
