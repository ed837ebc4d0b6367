/*
 * Shows which image addresses get the session's token, using the shared Api with a faked transport
 * and storage. Addresses outside the backend's base come back as they are, without a request.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Api } from './api';
import { loadImage } from './images';
import { fakeStorage } from './scripted';
import type { Outgoing } from './transport';

/**
 * Hoisted because vi.mock is moved above the imports, and its factory uses this array.
 */
const asked = vi.hoisted(() => [] as Outgoing[]);
vi.mock('./browser_transport', () => ({
  browserTransport: async (request: Outgoing) => {
    asked.push(request);
    return { status: request.url.endsWith('/gone') ? 401 : 200, body: new ArrayBuffer(3) };
  },
}));

const { base } = Api.I.client;

beforeEach(async () => {
  vi.stubGlobal('localStorage', fakeStorage());
  // Emptied in place, as the fake transport holds this very array.
  asked.length = 0;
  await Api.I.setToken('t');
});

test('an image of the backend is fetched with the token', async () => {
  const image = await loadImage(`${base}/pages/1?v=2`);
  expect(image.src).toMatch(/^blob:/);
  expect(asked[0]?.url).toBe(`${base}/pages/1?v=2`);
  expect(asked[0]?.headers.Authorization).toBe('Bearer t');
  image.release();
});

// Lookalikes of the base: a longer host, a path that climbs out with .., and a longer last
// segment.
test.each([
  'https://example.com/api/a.png',
  `${base}.example.com/a.png`,
  `${base}/../a.png`,
  `${base}evil/a.png`,
])('%s never gets it', async (url) => {
  expect((await loadImage(url)).src).toBe(new URL(url).href);
  expect(asked).toEqual([]);
});

test('images that are refused do not end the session', async () => {
  for (let i = 0; i < 4; i++) await expect(loadImage(`${base}/gone`)).rejects.toThrow();
  expect(asked).toHaveLength(4);
  expect(Api.I.token).toBe('t');
});
