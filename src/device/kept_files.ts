/** A file that the device keeps. */
export type KeptFile = Pick<Blob, 'arrayBuffer'>;

export interface Download {
  signal: AbortSignal;
  /** How many bytes have arrived, and how many will; 0 where nobody knows. */
  onProgress(received: number, total: number): void;
}

/** A line that says nothing for so long is dead. */
const SILENCE = 600_000;

const folder = async () =>
  (await navigator.storage.getDirectory()).getDirectoryHandle('pdfs', { create: true });

/** Files fetched once, to be read again without a network. The device may clear them at any time. */
export const keptFiles = {
  /** Nothing where there is none, or an empty one. */
  async find(name: string): Promise<KeptFile | null> {
    const place = await folder();
    try {
      const file = await (await place.getFileHandle(name)).getFile();
      return file.size > 0 ? file : null;
    } catch (e) {
      if (e instanceof DOMException && e.name === 'NotFoundError') return null;
      throw e;
    }
  },

  /** Keeps what an address answers. Until all of it is here nothing stands under the name. */
  async download(url: string, name: string, { signal, onProgress }: Download): Promise<KeptFile> {
    const place = await folder();
    // Half a file from a browser that was ended while it wrote.
    await place.removeEntry(`${name}.crswap`).catch(() => {});
    const line = new AbortController();
    const leave = () => line.abort(signal.reason);
    if (signal.aborted) leave();
    signal.addEventListener('abort', leave);
    let silence: ReturnType<typeof setTimeout> | undefined;
    const hear = () => {
      clearTimeout(silence);
      silence = setTimeout(() => line.abort(new DOMException(url, 'TimeoutError')), SILENCE);
    };
    try {
      hear();
      const reply = await fetch(url, {
        credentials: 'omit',
        referrerPolicy: 'no-referrer',
        // It is kept here: the browser needs no second copy.
        cache: 'no-store',
        signal: line.signal,
      });
      if (!reply.ok || !reply.body) throw new Error(`${reply.status} ${url}`);
      const announced = Number(reply.headers.get('Content-Length'));
      let received = 0;
      const passing = new TransformStream<Uint8Array, Uint8Array<ArrayBuffer>>({
        transform(piece, out) {
          hear();
          received += piece.length;
          // What was packed for the way is announced with its smaller size.
          onProgress(received, received > announced ? 0 : announced);
          out.enqueue(piece as Uint8Array<ArrayBuffer>);
        },
      });
      const handle = await place.getFileHandle(name, { create: true });
      // Its content takes the name when it is closed, and is dropped where the line breaks.
      const writable = await handle.createWritable();
      await reply.body.pipeThrough(passing).pipeTo(writable, { signal: line.signal });
      return await handle.getFile();
    } finally {
      clearTimeout(silence);
      signal.removeEventListener('abort', leave);
    }
  },

  async remove(name: string): Promise<void> {
    await (await folder()).removeEntry(name);
  },
};
