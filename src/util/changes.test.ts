/*
 * Checks how ended changes are counted, bundled and waited for, with fake timers in place of real
 * seconds. The counters and the running changes belong to the module and outlast each test, so
 * counts are compared with an earlier value, and changes that hang are ended before their test is
 * over.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { asOneChange, beginChange, changes, earlierChanges } from './changes';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** How many occasions to load anew there were meanwhile. */
function occasions(): () => number {
  let count = 0;
  changes.settled.watch(() => {
    count += 1;
  });
  return () => count;
}

test('changes that follow each other are one occasion, but none waits long for one that hangs', async () => {
  const seen = occasions();
  const hangs = beginChange();
  beginChange()();
  await vi.advanceTimersByTimeAsync(900);
  // Doesn't move the timer that the first end has started: it fires 1000 ms after that one, within
  // the 200 ms below, and not at about 1900.
  beginChange()();
  expect(seen()).toBe(0);
  await vi.advanceTimersByTimeAsync(200);
  expect(seen()).toBe(1);
  hangs();
  await vi.advanceTimersByTimeAsync(0);
  expect(seen(), 'at once where nothing else is on its way').toBe(2);
  expect(changes.settled.now).toBe(changes.ended.now);
});

test('a run of many requests is one change', async () => {
  const before = changes.ended.now;
  await asOneChange(async () => {
    for (let time = 0; time < 3; time++) beginChange()();
  });
  expect(changes.ended.now).toBe(before + 1);
});

test('who reads a record waits for what was sent before, but not for ever, nor for a long upload', async () => {
  const end = beginChange();
  // A long change is never entered as running, so its end, which isn't called here, holds nobody
  // up.
  beginChange(true);
  const heard: string[] = [];
  void earlierChanges().then(() => heard.push('first'));
  end();
  await vi.advanceTimersByTimeAsync(0);
  expect(heard).toEqual(['first']);
  const hangs = beginChange();
  void earlierChanges(5000).then(() => heard.push('second'));
  await vi.advanceTimersByTimeAsync(4900);
  expect(heard).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(heard).toEqual(['first', 'second']);
  hangs();
});
