import { withLimit } from '../../util/failure';

/**
 * How the build loads parts of the client on first use.
 *
 * A browser remembers a failed `import()` for as long as the page lives, so on a thin connection
 * one lost file would close a page for good. Every file of a part is therefore fetched first, which
 * may fail and be tried again; the import then finds them all in the browser's cache.
 */

/** A connection that says nothing for so long is lost. */
const SILENCE = 60_000;

const there = new Map<string, Promise<void>>();

export function carefulImport<T>(load: () => Promise<T>, files: string[] = []): Promise<T> {
  if (there.size === 0) {
    const first = 'script[src], link[rel=modulepreload], link[rel=stylesheet]';
    for (const element of document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>(first)) {
      there.set(element.src || element.href, Promise.resolve());
    }
  }
  return Promise.all(
    files.map((file) => bring(new URL(import.meta.env.BASE_URL + file, location.href).href)),
  ).then(load);
}

function bring(address: string): Promise<void> {
  const coming =
    there.get(address) ??
    fetchFile(address).then(() => (address.endsWith('.css') ? addStyle(address) : undefined));
  there.set(address, coming);
  coming.catch(() => there.delete(address));
  return coming;
}

/** The server has no such file any more: it serves another version of the client by now. */
export class GoneFile extends Error {}

export async function fetchFile(address: string): Promise<void> {
  const connection = new AbortController();
  try {
    const reply = await withLimit(fetch(address, { signal: connection.signal }), SILENCE);
    // Some servers answer with the client's page where a file is missing.
    const page = reply.headers.get('Content-Type')?.startsWith('text/html');
    if (reply.status === 404 || (reply.ok && page)) throw new GoneFile(address);
    if (!reply.ok) throw new Error(`${reply.status} ${address}`);
    const content = reply.body!.getReader();
    while (!(await withLimit(content.read(), SILENCE)).done);
  } catch (failure) {
    connection.abort();
    throw failure;
  }
}

function addStyle(address: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = address;
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error(address));
    };
    document.head.append(link);
  });
}
