/*
 * Checks the students' library on a fresh backend for each test: that files come without a token
 * while reads are counted for who is signed in, and that the folder counts agree with what the
 * folders list.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('hands its files to anybody, from any origin, and counts who says that they read', async () => {
  const file = `${backend.url}/api/doc-files/1`;
  // No token is sent here, and dl=1 is what makes the reply an attachment.
  const reply = await fetch(`${file}?dl=1`, { headers: { Origin: 'https://localhost' } });
  expect(reply.headers.get('Access-Control-Allow-Origin')).toBe('*');
  expect(reply.headers.get('Content-Disposition')).toMatch(/^attachment/);
  expect((await reply.text()).slice(0, 5)).toBe('%PDF-');

  const ask = asker(backend, 1);
  const before = await ask('GET /documents/1');
  await ask('POST /doc-files/1/hit', { action: 'download' });
  await ask('POST /doc-files/1/hit', { action: 'view' });
  const { views, downloads } = before as unknown as Record<string, number>;
  // One hit of each kind raises its own counter by one; the fetch above came before the first
  // count was taken.
  expect(await ask('GET /documents/1')).toMatchObject({
    views: views! + 1,
    downloads: downloads! + 1,
  });
});

it('has its folders on the shelves of their tracks, with as many files as it says', async () => {
  const ask = asker<Record<string, unknown[]>>(backend, 1);
  const track = await ask('GET /doc-tracks/3?category=previous');
  // Folder 1 holds all 7 and the other folder none, so the total is 7 + 0.
  expect(track).toMatchObject({ total_pdf: 7, folders: [{ id: 1, count: 7 }, { count: 0 }] });
  expect((await ask('GET /doc-folders/1')).items).toHaveLength(7);
});
