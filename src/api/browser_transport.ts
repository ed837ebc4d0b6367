import type { FailureKind } from '../util/failure';
import type { Incoming, Transport } from './transport';

/** A browser refuses larger bodies in a request that may outlive its page. */
const KEEPALIVE_BYTES = 64 * 1024;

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
    const awaitReply = () => {
      clearTimeout(sending);
      clearTimeout(silence);
      silence = setTimeout(fail, request.silenceLimit, 'receiveTimeout');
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
    awaitReply();
    if (body !== undefined) {
      if (request.sendLimit) sending = setTimeout(fail, request.sendLimit, 'sendTimeout');
      xhr.upload.onprogress = (event) => {
        clearTimeout(silence);
        request.onProgress?.(event.loaded, event.total);
      };
      xhr.upload.onload = awaitReply;
    }
    signal?.addEventListener('abort', cancel);
    xhr.send(body);
  });

const overFetch: Transport = async ({ method, url, headers, body, silenceLimit }) => {
  const signal = AbortSignal.timeout(silenceLimit);
  try {
    const reply = await fetch(url, { method, headers, body, signal, keepalive: true });
    return { status: reply.status, body: await reply.text() };
  } catch {
    return { failed: signal.aborted ? 'receiveTimeout' : 'connectionError' };
  }
};

export const browserTransport: Transport = (request) => {
  // No character takes more than three bytes.
  const small =
    typeof request.body !== 'object' && (request.body?.length ?? 0) * 3 < KEEPALIVE_BYTES;
  return request.keepalive && small ? overFetch(request) : overXhr(request);
};
