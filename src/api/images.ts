import { Api } from './api';
import { browserTransport } from './browser_transport';
import { get, HttpClient } from './http_client';

export interface LoadedImage {
  src: string;
  /** Frees the image's memory: call it when the image is no longer shown. */
  release(): void;
}

/** An image that cannot be had says nothing about the session, so no hook counts these replies. */
const quiet = new HttpClient(Api.I.client.base, browserTransport, {
  request: ({ headers }) => Object.assign(headers, Api.I.authHeaders),
  reply: () => {},
  failure: () => {},
});

/**
 * What an `<img>` needs to show an address. The backend's own images are fetched with the sign-in
 * token; any other address is left to the `<img>`, so that the token never goes elsewhere.
 */
export async function loadImage(url: string, signal?: AbortSignal): Promise<LoadedImage> {
  const { href } = new URL(url, quiet.base);
  if (Api.I.token === null || !href.startsWith(`${quiet.base}/`)) {
    return { src: href, release: () => {} };
  }
  const bytes = await quiet.bytes(get(href.slice(quiet.base.length), undefined, { signal }));
  // A browser knows a photo by its first bytes, but a drawing only by its type.
  const type = new Uint8Array(bytes)[0] === '<'.charCodeAt(0) ? 'image/svg+xml' : '';
  const src = URL.createObjectURL(new Blob([bytes], { type }));
  return { src, release: () => URL.revokeObjectURL(src) };
}
