/*
 * Checks that a load whose file stops halfway fails without running the import, and that the next
 * try fetches the file again.
 */
import { expect, test, vi } from 'vitest';
import { carefulImport } from './careful_import';

test('a file whose connection falls silent is asked for anew on the next try', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { querySelectorAll: () => [] });
  vi.stubGlobal('location', { href: 'https://example.com/' });
  // Nine bytes come and the stream never closes, so the second read waits until the limit ends it.
  const half = new ReadableStream({ start: (body) => body.enqueue(new Uint8Array(9)) });
  const ask = vi.fn(async () => new Response(half));
  vi.stubGlobal('fetch', ask);
  const load = vi.fn(async () => 'page');

  const first = carefulImport(load, ['a.js']).catch(() => 'lost');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await first).toBe('lost');
  expect(load).not.toHaveBeenCalled();

  ask.mockResolvedValue(new Response('page'));
  expect(await carefulImport(load, ['a.js'])).toBe('page');
  expect(ask).toHaveBeenCalledTimes(2);
});
