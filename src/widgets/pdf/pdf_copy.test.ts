/*
 * Checks when `localCopy` starts, shares, ends and repeats a download, against a store held in
 * memory. Each request lands in `store.asked` and stays open until the test calls its `end`, so
 * the test decides the order of events. `view` plays one person who opens the file. The module and
 * the stored files outlive a single test, which is why the address changes before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Download } from '../../device/kept_files';

type Asked = Download & { name: string; end(error?: Error): void };

/** The device's store, whose downloads end when the test says so. */
const store = vi.hoisted(() => ({ files: new Map<string, object>(), asked: [] as Asked[] }));

// Vitest lifts this call to the top of the file; `store` comes from `vi.hoisted` so that it exists
// by then.
vi.mock('../../device/kept_files', () => ({
  keptFiles: {
    find: async (name: string) => store.files.get(name) ?? null,
    download: (url: string, name: string, download: Download) =>
      new Promise((resolve, reject) => {
        const end = (error?: Error) => {
          // A failed download stores nothing, so the next `find` gives null and a new request
          // follows.
          if (error) return reject(error);
          store.files.set(name, { url });
          resolve(store.files.get(name));
        };
        store.asked.push({ ...download, name, end });
      }),
    renew: async () => null,
    remove: async (name: string) => void store.files.delete(name),
  },
}));

const { dropCopy, localCopy } = await import('./pdf_copy');

/** Each test has an address of its own. */
let url = 'https://example.com/';

/** Somebody opens the file: what they hear, and their way out. */
function view(more = '') {
  const leaving = new AbortController();
  const heard: number[][] = [];
  const { signal } = leaving;
  const file = localCopy(url + more, { signal, onProgress: (...now) => heard.push(now) });
  // Both outcomes become a word, so a view that no test awaits causes no unhandled rejection.
  const end = file.then(
    () => 'open',
    () => 'failed',
  );
  return { end, heard, leave: () => leaving.abort() };
}

/** Waits until this number of downloads has begun. */
const begun = (count: number) => vi.waitFor(() => expect(store.asked).toHaveLength(count));
/** Waits until whatever could happen has happened. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));

beforeEach(() => {
  url += 'x';
  store.asked.length = 0;
});

test('an address is fetched once, under a name of its own', async () => {
  const first = view();
  await begun(1);
  store.asked[0]!.end();
  expect(await first.end).toBe('open');
  expect(await view().end).toBe('open');
  // The query is part of the address: same path, but another name and a second download.
  void view('?dl=1');
  await begun(2);
  const names = store.asked.map(({ name }) => name);
  expect(names[0]).toMatch(/^[\da-f]{64}\.pdf$/);
  expect(names[1]).not.toBe(names[0]);

  await dropCopy(url);
  void view();
  await begun(3);
});

test('two views share a download, and the one that leaves does not end the other’s', async () => {
  const [first, second] = [view(), view()];
  await begun(1);
  const [download] = store.asked;
  download!.onProgress(5, 10);
  first.leave();
  const late = view();
  // The late view hears 5 of 10 at once, though no new progress has been reported since it came.
  await vi.waitFor(() => expect(late.heard).toHaveLength(1));
  download!.onProgress(7, 10);
  expect(download!.signal.aborted).toBe(false);
  expect([first.heard, second.heard, late.heard]).toEqual([
    [[5, 10]],
    [
      [5, 10],
      [7, 10],
    ],
    [
      [5, 10],
      [7, 10],
    ],
  ]);
  download!.end();
  expect([await second.end, await late.end]).toEqual(['open', 'open']);
  expect(store.asked).toHaveLength(1);
});

test('when all have left the download ends, and the next one begins after it', async () => {
  const first = view();
  await begun(1);
  first.leave();
  expect(store.asked[0]!.signal.aborted).toBe(true);
  // This one asks while the aborted download has not settled yet, so it has to wait: there is
  // still one request.
  const next = view();
  await settled();
  expect(store.asked).toHaveLength(1);
  store.asked[0]!.end(new Error('aborted'));
  await begun(2);
  expect(store.asked[1]!.signal.aborted).toBe(false);
  store.asked[1]!.end();
  // The first view fails with the download it left; the next one gets the second download.
  expect([await first.end, await next.end]).toEqual(['failed', 'open']);
});

test('a download that failed is made anew', async () => {
  const first = view();
  await begun(1);
  store.asked[0]!.end(new Error('lost'));
  expect(await first.end).toBe('failed');
  void view();
  await begun(2);
});
