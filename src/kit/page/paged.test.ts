import { expect, test } from 'vitest';
import { PagedList } from './paged';

const SIZE = 10;

/** Numbers up to 35, or only the odd ones, in pages of ten. Answers wait for `answer` when told to. */
function setUp() {
  const world = Array.from({ length: 35 }, (_, at) => ({ id: at + 1, name: `${at + 1}` }));
  const asked: string[] = [];
  const held: (() => void)[] = [];
  const order = { isHeld: false, fails: 0 };
  const list = new PagedList({
    size: SIZE,
    idOf: ({ id }: { id: number }) => id,
    ask: async (page: number, odd: boolean) => {
      asked.push(`${odd ? 'odd' : 'all'} ${page}`);
      const found = world.filter(({ id }) => !odd || id % 2 === 1);
      const rows = found.slice((page - 1) * SIZE, page * SIZE).map((row) => ({ ...row }));
      const reply = { rows, total: found.length, last: Math.ceil(found.length / SIZE) };
      if (order.isHeld) await new Promise<void>((answer) => held.push(answer));
      if (order.fails-- > 0) throw new Error('no line');
      return reply;
    },
  });
  const ids = () => list.state.now.shown?.rows.map(({ id }) => id) ?? [];
  const drop = (...gone: number[]) => {
    for (const id of gone)
      world.splice(
        world.findIndex((row) => row.id === id),
        1,
      );
    list.change(gone, () => null);
  };
  return { world, asked, held, order, list, ids, drop };
}

const upTo = (last: number) => Array.from({ length: last }, (_, at) => at + 1);

test('old rows stand until those of the newest question are there', async () => {
  const { list, ids, asked, held, order } = setUp();
  await list.open(false);
  order.isHeld = true;
  const first = list.open(true);
  const second = list.open(false);
  expect(ids()).toEqual(upTo(10));
  held[1]!();
  await second;
  held[0]!();
  await first;
  expect(ids()).toEqual(upTo(10));
  expect(asked).toEqual(['all 1', 'odd 1', 'all 1']);
});

test('a later page goes on with what the first one was loaded with', async () => {
  const { list, ids, order } = setUp();
  await list.open(false);
  order.fails = 1;
  expect(await list.open(true)).toBe(false);
  expect(list.state.now.failed?.page).toBe('first');
  await list.more();
  expect(ids()).toEqual(upTo(20));
  order.fails = 1;
  await list.more();
  expect(list.state.now.failed?.page).toBe('more');
  await list.more();
  expect(ids()).toEqual(upTo(30));
  expect(list.state.now).toMatchObject({ failed: undefined, shown: { total: 35, hasMore: true } });
});

test('no row is passed over because others have gone', async () => {
  const { list, ids, asked, drop, held, order, world } = setUp();
  await list.open(false);
  await list.more();
  drop(3, 4);
  expect(list.state.now.shown?.total).toBe(33);
  await list.more();
  expect(ids().at(-1)).toBe(22);
  await list.more();
  expect(ids().at(-1)).toBe(32);
  // One that goes while a page is on its way: that is asked for anew.
  order.isHeld = true;
  const more = list.more();
  drop(5);
  order.isHeld = false;
  for (const answer of held) answer();
  await more;
  await list.more();
  expect(ids()).toEqual(world.map(({ id }) => id));
  expect(asked).toEqual(['all 1', 'all 2', 'all 2', 'all 3', 'all 4', 'all 3', 'all 4']);
});

test('rows that the filter has lost stay in sight, and are not counted', async () => {
  const { list, ids, world } = setUp();
  await list.open(true);
  for (const id of [1, 3]) world[id - 1]!.id += 99;
  list.change([1, 3], (row) => ({ ...row, name: 'moved' }), { stray: true });
  await list.more();
  expect(ids()).toEqual([1, 3, 5, 7, 9, 11, 13, 15, 17, 19, 21, 23]);
});

test('all pages are loaded, unless another question is asked', async () => {
  const { list, ids, asked } = setUp();
  await list.open(false);
  await list.all();
  expect(ids()).toEqual(upTo(35));
  await list.open(false);
  const all = list.all();
  await list.open(true);
  await all;
  expect(ids()).toHaveLength(10);
  expect(asked.at(-1)).toBe('odd 1');
});

test('what has been loaded is loaded anew, as far as it goes', async () => {
  const { list, ids, world } = setUp();
  await list.open(false);
  await list.more();
  world.unshift({ id: 100, name: 'new' });
  await list.renew();
  expect(ids()).toEqual([100, ...upTo(19)]);
});
