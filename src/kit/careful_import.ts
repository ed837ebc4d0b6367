/**
 * How the build loads parts of the client on first use.
 *
 * A browser remembers a failed `import()` for as long as the page lives, so on a thin connection
 * one lost file would close a page for good. Every file of a part is therefore fetched first, which
 * may fail and be tried again; the import then finds them all in the browser's cache.
 */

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
    there.get(address) ?? (address.endsWith('.css') ? style(address) : script(address));
  there.set(address, coming);
  coming.catch(() => there.delete(address));
  return coming;
}

/** The server has no such file any more: it serves another version of the client by now. */
export class GoneFile extends Error {}

async function script(address: string): Promise<void> {
  const reply = await fetch(address);
  // Some servers answer with the client's page where a file is missing.
  const page = reply.headers.get('Content-Type')?.startsWith('text/html');
  if (reply.status === 404 || (reply.ok && page)) throw new GoneFile(address);
  if (!reply.ok) throw new Error(`${reply.status} ${address}`);
  await reply.arrayBuffer();
}

function style(address: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = address;
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      // The link doesn't tell why; asking for the file does.
      script(address).then(() => reject(new Error(address)), reject);
    };
    document.head.append(link);
  });
}
