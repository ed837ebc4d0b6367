/*
 * Follows a form through the client to the transport, to show that the body arrives as a form with
 * its parts intact and that the send limit is passed on.
 */
import { expect, test } from 'vitest';
import { filePart, form } from './form';
import { post } from './http_client';
import { scripted } from './scripted';

test('a form keeps the order of its parts and names each file and its type', async () => {
  const bytes = new Uint8Array([1, 2]);
  const { api, requests } = scripted();
  const body = form({
    question_id: 7,
    part: null,
    image: filePart(bytes, 'a.b.JPG'),
    chunk: filePart(bytes, 'chunk'),
  });
  await api.client.map(post('/a', body, { sendLimit: 180_000 }));

  const sent = requests[0];
  expect(sent?.headers).not.toHaveProperty('Content-Type');
  expect(sent?.sendLimit).toBe(180_000);
  // Files are flattened to name, type and size, since those are what the test compares.
  const parts = [...(sent?.body instanceof FormData ? sent.body : [])].map(([name, part]) =>
    part instanceof File ? [name, part.name, part.type, part.size] : [name, part],
  );
  // The null part is gone, and the number 7 has become text.
  expect(parts).toEqual([
    ['question_id', '7'],
    ['image', 'a.b.JPG', 'image/jpeg', 2],
    ['chunk', 'chunk', 'application/octet-stream', 2],
  ]);
});
