/*
 * Settles each request by hand, in an order of the test's choosing, to pin down when an answer is
 * shared, kept or passed over.
 */
import { expect, test } from 'vitest';
import { TopicTree } from './taxonomy';

/** A backend whose answers come when the test says so. */
function slowTree() {
  // In the order of asking, so an index names a request.
  const asked: { resolve: (answer: unknown) => void; reject: (failure: Error) => void }[] = [];
  const ask = () => new Promise((resolve, reject) => asked.push({ resolve, reject }));
  return { tree: new TopicTree(ask), asked };
}

test('is asked for once, however many want it, and again after a failure', async () => {
  const { tree, asked } = slowTree();
  const both = [tree.load(), tree.load()];
  // One rejection ends both loads, as they share request 0.
  asked[0]!.reject(new Error('offline'));
  await Promise.allSettled(both);
  const again = tree.load();
  asked[1]!.resolve([{ id: 1, name: 'বাংলা', topics: null }]);
  expect(await again).toEqual([{ id: 1, name: 'বাংলা', topics: [] }]);
  // `toBe` wants the very same list, which shows that it was kept and not read again.
  expect(await tree.load()).toBe(await again);
  expect(asked).toHaveLength(2);
});

test('an answer older than a change is given to who asked, and not kept', async () => {
  const { tree, asked } = slowTree();
  const old = tree.load();
  const renewed = tree.load(true);
  // The later request is answered first, so that the answer to the earlier one arrives when it is
  // already outdated.
  asked[1]!.resolve([{ id: 2 }]);
  expect(await renewed).toMatchObject([{ id: 2 }]);
  asked[0]!.resolve([{ id: 1 }]);
  expect(await old).toMatchObject([{ id: 1 }]);
  expect(await tree.load()).toMatchObject([{ id: 2 }]);
});
