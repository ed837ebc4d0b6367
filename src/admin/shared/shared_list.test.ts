/*
 * Plays a `SharedList` against a backend worked by hand: requests are parked in `asked` in the
 * order they were made, and a test settles them by index. So it can hold answers back, let them
 * fail or let them overtake each other.
 */
import { expect, test, vi } from 'vitest';
import { beginChange } from '../../util/changes';
import { SharedList } from './shared_list';

/** A backend whose answers come when the test says so. */
function slowList() {
  const asked: { resolve: (rows: string[]) => void; reject: (failure: Error) => void }[] = [];
  const ask = () => new Promise<string[]>((resolve, reject) => asked.push({ resolve, reject }));
  return { list: new SharedList(ask), asked };
}

test('is asked for once, however many want it, and again after a failure, a change or a minute', async () => {
  vi.useFakeTimers();
  const { list, asked } = slowList();
  const both = [list.load(), list.load()];
  // Both callers wait for this one request. Its failure clears the kept promise, so the next
  // `load` makes request 1.
  asked[0]!.reject(new Error('offline'));
  await Promise.allSettled(both);
  const again = list.load();
  asked[1]!.resolve(['one']);
  expect(await again).toEqual(['one']);
  expect(await list.load()).toBe(await again);
  expect(asked).toHaveLength(2);

  beginChange()();
  const changed = [list.load(), list.load()];
  // Returns while request 2 is still open, because `latest` already has a row.
  await list.any();
  expect(list.latest.now, 'the old one stands until then').toEqual(['one']);
  asked[2]!.resolve(['one', 'two']);
  expect(await Promise.all(changed)).toEqual([
    ['one', 'two'],
    ['one', 'two'],
  ]);
  expect(asked).toHaveLength(3);

  vi.advanceTimersByTime(61_000);
  void list.load();
  expect(asked).toHaveLength(4);
  vi.useRealTimers();
});

test('an answer older than a change is given to who asked, and not kept', async () => {
  const { list, asked } = slowList();
  const old = list.load();
  beginChange()();
  const renewed = list.load();
  asked[1]!.resolve(['new']);
  expect(await renewed).toEqual(['new']);
  // By now the list keeps the promise of request 1, so this late answer reaches only `old`.
  asked[0]!.resolve(['old']);
  expect(await old).toEqual(['old']);
  expect(await list.load()).toEqual(['new']);
  expect(list.latest.now).toEqual(['new']);
});
