/*
 * Runs uploadDocFile against scripted answers on a fake clock, so that waits between attempts take
 * no real time. The helper sends ten bytes and gathers the outcome, the pieces, the progress and
 * whether the upload was cancelled, and the tests compare these with what the answers should lead
 * to. The last test moves the clock itself and takes the device's line away through the stubbed
 * window and navigator.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { errorMessage } from '../../util/failure';
import { scripted } from '../scripted';
import { uploadDocFile } from './document_upload';

const LOST = { failed: 'connectionError' } as const;
/**
 * Pieces of 4 bytes cut the ten bytes at 0, 4 and 8, as long as each piece is taken whole.
 */
const begun = { json: { token: 'T', chunk_bytes: 4 } };
const has = (received: number) => ({ json: { received } });
/**
 * A 409 tells where the backend stands; without a number it has no count to go by.
 */
const stands = (received?: unknown) => ({ status: 409, json: { received } });
const fault = { status: 502, json: {} };

let line: EventTarget;
const device = { onLine: true };
beforeEach(() => {
  vi.useFakeTimers();
  // A new target for each test, so that listeners left by an earlier one hear nothing.
  line = new EventTarget();
  device.onLine = true;
  vi.stubGlobal('window', line);
  vi.stubGlobal('navigator', device);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Uploads ten bytes; tells the pieces by where they were sent to, and how it ended. */
async function upload(...answers: Parameters<typeof scripted>) {
  const { api, sent, requests } = scripted(...answers);
  const told: number[] = [];
  const end = uploadDocFile(api.client, new File(['0123456789'], 'ক.pdf'), (now) => told.push(now));
  // The handler is attached before the clock moves; a rejection during the wait would otherwise
  // count as unhandled.
  const result = end.catch(errorMessage);
  await vi.advanceTimersByTimeAsync(20_000);
  // Only pieces travel as FormData, so the beginning and the cancelling are not counted. "4:4567"
  // is a piece sent from byte 4.
  const pieces = await Promise.all(
    requests.flatMap(({ body }) =>
      body instanceof FormData
        ? [(body.get('chunk') as File).text().then((text) => `${body.get('offset')}:${text}`)]
        : [],
    ),
  );
  const cancelled = sent.includes('DELETE /admin/doc-uploads/T');
  return { result: await result, pieces, told, cancelled, sent };
}

// The second piece covers bytes 4 to 8, but the backend answers 6, so the third begins at 6 and
// sends "6789".
test('a file goes up piece by piece, each from where the backend stands', async () => {
  const whole = await upload(begun, has(4), has(6), has(10));
  expect(whole).toMatchObject({
    result: 'T',
    pieces: ['0:0123', '4:4567', '6:6789'],
    told: [4, 6, 10],
    cancelled: false,
  });
  expect(whole.sent[0]).toBe(
    'POST /admin/doc-uploads {"name":"ক.pdf","size":10,"mime":"application/pdf"}',
  );
  // Without a size of its own the backend takes it in large ones.
  expect((await upload({ json: { token: 'T' } }, has(10))).pieces).toEqual(['0:0123456789']);
});

const MISMATCH = 'ত্রুটি: আপলোড মিলছে না — আবার শুরু করুন।';

// biome-ignore format: one upload a line
test.each<[string, Parameters<typeof scripted>, string, number, string]>([
  ['an answer that was lost', [begun, LOST, stands(4), has(8), has(10)], 'T', 4, ''],
  ['faults of the backend', [begun, fault, stands(0), has(4), has(8), has(10)], 'T', 5, ''],
  ['three lost attempts', [begun, LOST, LOST, LOST, has(4)], 'ইন্টারনেট দেখুন', 3, 'cancelled'],
  ['three times at its start', [begun, stands(0)], '409', 3, 'cancelled'],
  ['a backend that stands elsewhere', [begun, stands(2)], MISMATCH, 1, 'cancelled'],
  ['a backend that stands nowhere', [begun, stands()], MISMATCH, 1, 'cancelled'],
  ['a refusal', [begun, { status: 413, json: {} }], '413', 1, 'cancelled'],
  ['a reply without a count', [begun, { json: {} }], 'received', 1, 'cancelled'],
  ['a backend that takes nothing', [begun, has(0)], 'পুরো ফাইল পাঠানো যায়নি (0/10 বাইট)।', 1, 'cancelled'],
  ['more than was sent', [begun, has(9)], 'পুরো ফাইল পাঠানো যায়নি (9/10 বাইট)।', 1, 'cancelled'],
  ['a beginning without an answer', [LOST, begun, has(4), has(8), has(10)], 'T', 3, ''],
  ['a refused beginning', [{ status: 422, json: { message: 'না' } }], 'না', 0, ''],
])('%s', async (_, answers, result, pieces, cancelled) => {
  // Repeated pieces count too: after a lost answer the first piece goes out again, the 409 with 4
  // equals its end, and two more follow, which makes four.
  const end = await upload(...answers);
  expect(end.result).toContain(result);
  expect(end.pieces).toHaveLength(pieces);
  expect(end.cancelled).toBe(cancelled !== '');
});

test('while the device has no line nothing is used up', async () => {
  // Five losses are more than the three that end an upload while the device is online. Three fall
  // while it is offline and two after that, and the sixth attempt succeeds.
  const lost = Array(5).fill(LOST);
  const { api, requests } = scripted({ json: { token: 'T' } }, ...lost, has(10));
  const end = uploadDocFile(api.client, new File(['0123456789'], 'ক.pdf'), () => {});
  for (const gone of [1, 2, 3]) {
    device.onLine = false;
    await vi.advanceTimersByTimeAsync(600_000);
    // The beginning plus one piece for each round: ten minutes offline bring no further attempt
    // until the "online" event.
    expect(requests).toHaveLength(1 + gone);
    device.onLine = true;
    line.dispatchEvent(new Event('online'));
  }
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await end).toBe('T');
});
