export interface Download {
  signal: AbortSignal;
  /** How many bytes have arrived, and how many will; 0 where nobody knows. */
  onProgress(received: number, total: number): void;
}

/** How long, in milliseconds, a line may say nothing before it counts as dead. */
const SILENCE = 600_000;

interface Incoming {
  headers: Headers;
  body: ReadableStream<Uint8Array<ArrayBuffer>>;
  /** Ends whatever takes the body, when the line is dead or nobody waits any more. */
  signal: AbortSignal;
}

/**
 * Fetches a file for `take`, piece by piece, with nothing that tells who asks. Nothing where the server
 * has none that is newer than `conditions` say.
 */
export async function fetchFile<T>(
  url: string,
  conditions: Record<string, string>,
  { signal, onProgress }: Download,
  take: (file: Incoming) => Promise<T>,
): Promise<T | null> {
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
      headers: conditions,
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
      // It is kept here: the browser needs no second copy.
      cache: 'no-store',
      signal: line.signal,
    });
    if (reply.status === 304) return null;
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
    const body = reply.body.pipeThrough(passing);
    return await take({ headers: reply.headers, body, signal: line.signal });
  } finally {
    clearTimeout(silence);
    signal.removeEventListener('abort', leave);
  }
}
