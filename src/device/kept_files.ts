import { type Download, fetchFile } from './incoming_file';

export type { Download };

/** A file that the device keeps. */
export type KeptFile = Pick<Blob, 'arrayBuffer'>;

const folder = async () =>
  (await navigator.storage.getDirectory()).getDirectoryHandle('pdfs', { create: true });

/** PDFs fetched once, to be read again without a network. The device may clear them at any time. */
export const keptFiles = {
  /** Nothing where there is none, or an empty one. */
  async find(name: string): Promise<KeptFile | null> {
    try {
      const file = await (await (await folder()).getFileHandle(name)).getFile();
      return file.size > 0 ? file : null;
    } catch {
      // There is none, or this browser keeps no files at all.
      return null;
    }
  },

  /**
   * Keeps what an address answers. Until all of it is here nothing stands under the name. Without free
   * space it is only in memory.
   */
  async download(url: string, name: string, download: Download): Promise<KeptFile> {
    return (await keep(url, name, download, null))!;
  },

  /**
   * Asks for a newer version of a file that is kept, which takes its place once it is whole. Nothing
   * where there is none, or where the server had not named the version.
   */
  async renew(url: string, name: string, download: Download): Promise<KeptFile | null> {
    const version = await versionOf(name);
    return version && keep(url, name, download, version);
  },

  async remove(name: string): Promise<void> {
    const place = await folder();
    await place.removeEntry(versionName(name)).catch(() => {});
    await place.removeEntry(name);
  },
};

async function keep(
  url: string,
  name: string,
  download: Download,
  version: Version | null,
): Promise<KeptFile | null> {
  let isFull = false;
  const file = await fetchFile(url, version ?? {}, download, async ({ headers, body, signal }) => {
    const content = version ? body.pipeThrough(onlyPdf()) : body;
    const place = await openPlace(name).catch(() => null);
    if (!place) return new Response(content).blob();
    try {
      // Its content takes the name when it is closed, and is dropped where the line breaks.
      await content.pipeTo(place.stream, { signal });
    } catch (failure) {
      isFull = failure instanceof DOMException && failure.name === 'QuotaExceededError';
      if (isFull) return null;
      throw failure;
    }
    await keepVersion(name, headers).catch(() => {});
    return place.handle.getFile();
  });
  return isFull ? fetchFile(url, {}, download, ({ body }) => new Response(body).blob()) : file;
}

async function openPlace(name: string) {
  const place = await folder();
  // Half a file from a browser that was ended while it wrote.
  await place.removeEntry(`${name}.crswap`).catch(() => {});
  const handle = await place.getFileHandle(name, { create: true });
  return { handle, stream: await handle.createWritable() };
}

/** A network that wants a sign-in first answers with its own page: no good copy makes room for that. */
function onlyPdf() {
  let isFirst = true;
  return new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(piece, out) {
      if (isFirst && !new TextDecoder('latin1').decode(piece.subarray(0, 1024)).includes('%PDF')) {
        throw new Error('no PDF');
      }
      isFirst = false;
      out.enqueue(piece);
    },
  });
}

/** The headers with which the server answers only what is newer. */
type Version = Record<string, string>;

const versionName = (name: string) => `${name}.version`;

async function versionOf(name: string): Promise<Version | null> {
  try {
    const handle = await (await folder()).getFileHandle(versionName(name));
    return JSON.parse(await (await handle.getFile()).text());
  } catch {
    return null;
  }
}

async function keepVersion(name: string, headers: Headers): Promise<void> {
  const [tag, changed] = [headers.get('ETag'), headers.get('Last-Modified')];
  const version = tag ? { 'If-None-Match': tag } : changed && { 'If-Modified-Since': changed };
  if (!version) return (await folder()).removeEntry(versionName(name));
  const { stream } = await openPlace(versionName(name));
  await stream.write(JSON.stringify(version));
  await stream.close();
}
