/*
 * Drives `browserTransport` with a fake XMLHttpRequest and fake timers, so that minutes of silence
 * pass at once. `start` sends a request and hands back its pending reply with the `FakeRequest`
 * that was last constructed. A test then calls that request's handlers, moves the clock and awaits
 * the reply. The request that must outlive its page goes through a stubbed `fetch` instead.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { browserTransport } from './browser_transport';
import type { Outgoing } from './transport';

/** The browser's request, moved on by hand. */
class FakeRequest {
  static last: FakeRequest;
  /**
   * The transport compares `readyState` with this to choose between "receiveTimeout" and
   * "connectionTimeout".
   */
  readonly HEADERS_RECEIVED = 2;
  readyState = 1;
  upload: Record<string, (event?: object) => void> = {};
  status = 0;
  response: unknown;
  sent = vi.fn();
  aborted = false;
  onreadystatechange = () => {};
  onload = () => {};
  onloadend = () => {};

  constructor() {
    FakeRequest.last = this;
  }
  open() {}
  setRequestHeader() {}
  send(body: unknown) {
    this.sent(body);
  }
  abort() {
    this.aborted = true;
    // Aborting also ends the request, as in a browser. The transport resolves before it aborts, so
    // the "connectionError" from here comes too late to count.
    this.onloadend();
  }
  /** The reply's first lines are there. */
  begin() {
    this.readyState = 2;
    this.onreadystatechange();
  }
  answer(status: number, response: string) {
    Object.assign(this, { status, response });
    this.begin();
    this.onload();
    this.onloadend();
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  // The default address "/a" does not begin with this origin, so `start` alone gets the 60 seconds
  // of `silenceLimit`, not the 20 for connecting.
  vi.stubGlobal('location', { origin: 'http://here' });
  vi.stubGlobal('XMLHttpRequest', FakeRequest);
});
afterEach(() => vi.useRealTimers());

function start(options: Partial<Outgoing> = {}) {
  const reply = browserTransport({
    method: 'POST',
    url: '/a',
    headers: {},
    silenceLimit: 60_000,
    ...options,
  });
  return { reply, xhr: FakeRequest.last };
}

test('a request may take any time, and the silence starts again with each sign of life', async () => {
  const onProgress = vi.fn();
  const { reply, xhr } = start({ body: 'x', onProgress });
  // Ten rounds of 59 seconds make 590 in all, but no single silence reaches 60.
  for (let loaded = 1; loaded <= 10; loaded++) {
    xhr.upload.onprogress?.({ loaded, total: 10 });
    vi.advanceTimersByTime(59_000);
  }
  expect(onProgress).toHaveBeenLastCalledWith(10, 10);
  xhr.upload.onload?.();
  vi.advanceTimersByTime(59_000);
  xhr.begin();
  vi.advanceTimersByTime(59_000);
  expect(xhr.aborted).toBe(false);
  vi.advanceTimersByTime(1000);
  expect(await reply).toEqual({ failed: 'receiveTimeout' });
  expect(xhr.aborted).toBe(true);
});

test.each([
  ['a body that does not go up: there is no connection', 20, { url: 'http://here/a', body: 'x' }],
  ['the same elsewhere, where the browser asks for leave first', 60, { body: 'x' }],
  ['nothing to send, so nothing to tell it by', 60, { url: 'http://here/a' }],
])('where nothing at all arrives the line is dead: %s', async (_, seconds, options) => {
  const { reply, xhr } = start(options);
  vi.advanceTimersByTime(seconds * 1000 - 1);
  expect(xhr.aborted).toBe(false);
  vi.advanceTimersByTime(1);
  expect(await reply).toEqual({ failed: 'connectionTimeout' });
});

test('an upload that no longer moves ends by itself', async () => {
  const { reply, xhr } = start({ body: 'x' });
  xhr.upload.onprogress?.({ loaded: 1, total: 2 });
  vi.advanceTimersByTime(60_000);
  expect(await reply).toEqual({ failed: 'connectionTimeout' });
  expect(xhr.aborted).toBe(true);
});

test('only a request that says so has a limit for sending', async () => {
  const { reply, xhr } = start({ body: 'x', sendLimit: 180_000 });
  // Progress restarts the silence clock with `sendLimit`, here 180 seconds; left at 60 it would
  // end the request first. Both clocks are now due together, and the one for sending was set
  // earlier, so it fires first.
  xhr.upload.onprogress?.({ loaded: 1, total: 2 });
  vi.advanceTimersByTime(180_000);
  expect(await reply).toEqual({ failed: 'sendTimeout' });
});

test('a reply ends all clocks; a broken connection and a cancelled request are told apart', async () => {
  const answered = start();
  answered.xhr.answer(404, 'no');
  expect(await answered.reply).toEqual({ status: 404, body: 'no' });
  expect(vi.getTimerCount()).toBe(0);

  const broken = start();
  broken.xhr.onloadend();
  expect(await broken.reply).toEqual({ failed: 'connectionError' });

  const stop = new AbortController();
  const cancelled = start({ signal: stop.signal });
  stop.abort();
  expect(await cancelled.reply).toEqual({ failed: 'cancel' });
  expect(cancelled.xhr.aborted).toBe(true);
  // The signal has already aborted, so no XMLHttpRequest is made and `last` is still the one
  // before.
  const never = start({ signal: stop.signal });
  expect(await never.reply).toEqual({ failed: 'cancel' });
  expect(never.xhr).toBe(cancelled.xhr);
});

test('a request that must outlive the page does, unless the browser would refuse its size', async () => {
  const fetched = vi.fn(async (_url: string, _options: RequestInit) => new Response('ok'));
  vi.stubGlobal('fetch', fetched);
  expect(await start({ body: 'x', keepalive: true }).reply).toEqual({ status: 200, body: 'ok' });
  expect(fetched.mock.lastCall?.[1].keepalive).toBe(true);
  // The letter takes three bytes in UTF-8: 90,000 bytes are over the limit of 65,536, though
  // 30,000 characters are not. Counting characters would send this through `fetch`.
  const { xhr } = start({ body: 'ক'.repeat(30_000), keepalive: true });
  expect(xhr.sent).toHaveBeenCalled();
  expect(fetched).toHaveBeenCalledTimes(1);
});
