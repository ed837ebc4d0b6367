/*
 * Runs a `PagedList` against a small backend in memory, and checks which rows stand, what its
 * promises answer and which requests went out in what order. `setUp` gives each test a list and a
 * world of its own, so rows can be added, renamed or removed between two calls. Tests that need a
 * request under way hold its answer, let pending work run with `settle`, act, and then release it.
 */
import { expect, test, vi } from 'vitest';
import { beginChange } from '../../util/changes';
import { PagedList } from './paged';

const SIZE = 10;

/** Numbers up to 35, or only the odd ones, in pages of ten. Answers wait for `answer` when told to. */
function setUp() {
  const world = Array.from({ length: 35 }, (_, at) => ({ id: at + 1, name: `${at + 1}` }));
  const asked: string[] = [];
  const held: (() => void)[] = [];
  const order = { isHeld: false, fails: 0 };
  const list = new PagedList({
    idOf: ({ id }: { id: number; name: string }) => id,
    ask: async (page: number, odd: boolean) => {
      asked.push(`${odd ? 'odd' : 'all'} ${page}`);
      const found = world.filter(({ id }) => !odd || id % 2 === 1);
      // Rows are picked and copied before the answer is held, so a late reply carries the state
      // from when it was asked. Fresh copies also mean that an identical object later can only be
      // one the list has kept.
      const rows = found.slice((page - 1) * SIZE, page * SIZE).map((row) => ({ ...row }));
      const reply = { rows, total: found.length, last: Math.ceil(found.length / SIZE) };
      if (order.isHeld) await new Promise<void>((answer) => held.push(answer));
      // It counts on below zero, so setting it to 1 fails just the next answer.
      if (order.fails-- > 0) throw new Error('no line');
      return reply;
    },
  });
  const ids = () => list.state.now.shown?.rows.map(({ id }) => id) ?? [];
  return { world, asked, held, order, list, ids };
}

/**
 * A timer fires only after the promise callbacks already queued, which lets a request reach `ask`.
 */
const settle = () => new Promise((done) => setTimeout(done));

const upTo = (last: number) => Array.from({ length: last }, (_, at) => at + 1);

test('old rows stand until those of the newest question are there, one request at a time', async () => {
  const { list, ids, asked, held, order } = setUp();
  await list.open(false);
  order.isHeld = true;
  const first = list.open(true);
  // Without this the first question would be outdated before it was sent, and 'odd 1' never asked.
  await settle();
  const others = [list.open(true), list.open(false)];
  await settle();
  expect(asked).toEqual(['all 1', 'odd 1']);
  order.isHeld = false;
  held[0]!();
  await settle();
  expect(ids()).toEqual(upTo(10));
  await Promise.all([first, ...others]);
  expect(asked).toEqual(['all 1', 'odd 1', 'all 1']);
});

test('a later page goes on with what the first one was loaded with', async () => {
  const { list, ids, order } = setUp();
  await list.open(false);
  order.fails = 1;
  expect(await list.open(true)).toBe(false);
  expect(list.state.now.failed?.page).toBe('first');
  // The failed `open(true)` left the old filters in place, so this asks for page 2 of all numbers.
  await list.more();
  expect(ids()).toEqual(upTo(20));
  order.fails = 1;
  await list.more();
  expect(list.state.now.failed?.page).toBe('more');
  await list.more();
  expect(ids()).toEqual(upTo(30));
  expect(list.state.now).toMatchObject({ failed: undefined, shown: { total: 35, hasMore: true } });
});

test('whoever asks for more sees more, also when others have added rows', async () => {
  const { list, ids, asked, world } = setUp();
  await list.open(false);
  // Page 2 now holds 1 to 10, all known, so `more` goes on to page 3, with 11 to 20.
  world.unshift(...Array.from({ length: 10 }, (_, at) => ({ id: 100 + at, name: 'new' })));
  await list.more();
  expect(ids()).toEqual(upTo(20));
  expect(asked).toEqual(['all 1', 'all 2', 'all 3']);
});

test('all pages are loaded, unless another question is asked', async () => {
  const { list, ids, asked } = setUp();
  await list.open(false);
  await list.all();
  expect(ids()).toEqual(upTo(35));
  await list.open(false);
  // Not awaited, so that `open` overtakes it before its page 2 is asked for.
  const all = list.all();
  await list.open(true);
  await all;
  expect(ids()).toHaveLength(10);
  expect(asked.at(-1)).toBe('odd 1');
});

test('what has been loaded is loaded anew, as far as it goes', async () => {
  const { list, ids, world, order, held } = setUp();
  await list.open(false);
  await list.more();
  world.unshift({ id: 100, name: 'new' });
  await list.renew(false);
  expect(ids()).toEqual([100, ...upTo(19)]);
  // A page that is on its way comes too, and is none of the old ones.
  order.isHeld = true;
  // Page 3 is under way here, so `renew` asks for three pages, not two.
  const more = list.more();
  await settle();
  world.splice(0, 6);
  order.isHeld = false;
  const renewed = list.renew(false);
  for (const answer of held) answer();
  await Promise.all([more, renewed]);
  expect(ids()).toEqual(world.slice(0, 30).map(({ id }) => id));
  // Ten rows fill one page: pages 2 and 3 come back empty, and the page count falls from 3 to 1.
  world.splice(10);
  await list.renew(false);
  expect(ids()).toHaveLength(10);
  expect(list.state.now.shown?.hasMore).toBe(false);
  // Where those that fit another question did not come, they are what is asked for.
  order.fails = 1;
  expect(await list.open(true)).toBe(false);
  await list.renew(true);
  expect(ids().every((id) => id % 2 === 1)).toBe(true);
});

test('what is drawn already and has stayed the same is not drawn again', async () => {
  const { list, world } = setUp();
  await list.open(false);
  const before = list.state.now.shown!.rows;
  world[3]!.name = 'other';
  await list.renew(false);
  const after = list.state.now.shown!.rows;
  expect(after.map((row, at) => row === before[at])).toEqual(upTo(10).map((id) => id !== 4));
});

test('a list that is left before it has come ends without a fault', async () => {
  const { list, held, order } = setUp();
  order.isHeld = true;
  const opening = list.open(false);
  await settle();
  list.end();
  held[0]!();
  // `end` puts a promise of true in place of the running one, and the outdated request answers
  // with that.
  expect(await opening).toBe(true);
  expect(list.state.now.shown).toBeUndefined();
});

test('only what has loaded the rows themselves anew has heard of a change', async () => {
  const { list } = setUp();
  await list.open(false);
  const before = list.heard.now;
  beginChange()();
  await list.more();
  expect(list.heard.now).toBe(before);
  await list.renew(false);
  expect(list.heard.now).toBe(before + 1);
});

test('a request that hangs gives way to the next one', async () => {
  const { list, ids, asked, world, order } = setUp();
  await list.open(false);
  vi.useFakeTimers();
  order.isHeld = true;
  void list.renew(false);
  await vi.advanceTimersByTimeAsync(0);
  order.isHeld = false;
  world.shift();
  const renewed = list.renew(false);
  // Well past the 10 seconds that a request waits for the one before it.
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  expect(await renewed).toBe(true);
  expect(asked).toHaveLength(3);
  expect(ids()).toEqual(upTo(11).slice(1));
});
