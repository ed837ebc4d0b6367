import type { FailureKind } from '../util/failure';
import type { Incoming, Outgoing, Transport } from './transport';

/** A browser refuses larger bodies in a request that may outlive its page. */
const KEEPALIVE_BYTES = 64 * 1024;

/** How long it may take at most to reach the backend, in milliseconds. */
const CONNECT_LIMIT = 20_000;

/**
 * A browser tells of a connection only by the bytes of a body that go up on it. It tells nothing of
 * a request without one, and to another origin it first asks for leave, which may take the backend
 * longer.
 */
const showsConnection = ({ body, url }: Outgoing): boolean =>
  body !== undefined && url.startsWith(`${location.origin}/`);

/**
 * Silence from the beginning is a dead line rather than a slow backend: bytes that went up tell
 * nothing, for a connection from before takes them also where the line has died since.
 */
const silent = (hasBegun: boolean): FailureKind =>
  hasBegun ? 'receiveTimeout' : 'connectionTimeout';

/** XMLHttpRequest alone tells how far an upload is and when it has finished. */
const overXhr: Transport = (request) =>
  new Promise<Incoming>((resolve) => {
    const { body, signal } = request;
    if (signal?.aborted) return resolve({ failed: 'cancel' });
    const xhr = new XMLHttpRequest();
    let silence: ReturnType<typeof setTimeout> | undefined;
    let sending: ReturnType<typeof setTimeout> | undefined;
    const fail = (failed: FailureKind) => {
      resolve({ failed });
      xhr.abort();
    };
    const cancel = () => fail('cancel');
    const hearWithin = (limit: number) => {
      clearTimeout(silence);
      const hasBegun = () => xhr.readyState >= xhr.HEADERS_RECEIVED;
      silence = setTimeout(() => fail(silent(hasBegun())), limit);
    };
    const awaitReply = () => {
      clearTimeout(sending);
      hearWithin(request.silenceLimit);
    };

    xhr.open(request.method, request.url);
    xhr.responseType = request.asBytes ? 'arraybuffer' : 'text';
    for (const [name, value] of Object.entries(request.headers)) xhr.setRequestHeader(name, value);
    xhr.onreadystatechange = awaitReply;
    xhr.onload = () => resolve({ status: xhr.status, body: xhr.response });
    xhr.onloadend = () => {
      // Changes nothing after a reply. Without one the connection broke, or the browser's stop
      // button was pressed, which is no error to the browser.
      resolve({ failed: 'connectionError' });
      clearTimeout(sending);
      clearTimeout(silence);
      signal?.removeEventListener('abort', cancel);
    };
    // Also before a body: until its first bytes are on their way there may be no connection.
    hearWithin(showsConnection(request) ? CONNECT_LIMIT : request.silenceLimit);
    if (body !== undefined) {
      if (request.sendLimit) sending = setTimeout(fail, request.sendLimit, 'sendTimeout');
      xhr.upload.onprogress = (event) => {
        // However long it takes: where nothing more goes up the line has died.
        hearWithin(request.sendLimit ?? request.silenceLimit);
        request.onProgress?.(event.loaded, event.total);
      };
      xhr.upload.onload = awaitReply;
    }
    signal?.addEventListener('abort', cancel);
    xhr.send(body);
  });

const overFetch: Transport = async ({ method, url, headers, body, silenceLimit }) => {
  const signal = AbortSignal.timeout(silenceLimit);
  let reply: Response | undefined;
  try {
    reply = await fetch(url, { method, headers, body, signal, keepalive: true });
    return { status: reply.status, body: await reply.text() };
  } catch {
    return { failed: signal.aborted ? silent(reply !== undefined) : 'connectionError' };
  }
};

export const browserTransport: Transport = (request) => {
  const isSmall = ({ body = '' }: Outgoing) =>
    typeof body === 'string' && new TextEncoder().encode(body).length < KEEPALIVE_BYTES;
  return request.keepalive && isSmall(request) ? overFetch(request) : overXhr(request);
};
