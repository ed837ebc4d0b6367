import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';
import { decideContent } from './items';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

type Item = Record<string, unknown>;

it('gives the address of a file only to who may read it, and takes a payment once', async () => {
  const [student, other] = [asker<Item>(backend, 1), asker(backend, 2)];
  const ebooks = async () => {
    const { status, ...list } = await student('GET /store/ebook');
    return Object.values(list) as Item[];
  };
  expect(await ebooks()).toMatchObject([
    { id: 3, owned: false, pending: false, file_url: null, linked: { id: 5, price: 420 } },
    { id: 4, file_url: null, linked: null },
  ]);
  const payment = { sender_number: '01', txn_id: 'T1' };
  expect(await student('POST /content/3/purchase', { txn_id: 'T1' })).toMatchObject({
    status: 422,
  });
  for (let times = 0; times < 2; times++) {
    expect(await student('POST /content/3/purchase', payment)).toMatchObject({ status: 200 });
  }
  expect(await other('POST /content/3/purchase', payment)).toMatchObject({ status: 409 });
  const mine = backend.world.contentPurchases.filter(({ personId }) => personId === 1);
  expect(mine).toHaveLength(1);
  expect((await ebooks())[0]).toMatchObject({ pending: true, owned: false, file_url: null });

  decideContent(mine[0]!, true);
  const [bought] = await ebooks();
  expect(bought).toMatchObject({ pending: false, owned: true });
  const address = String(bought!.file_url);
  expect(await (await fetch(address)).text()).toMatch(/^%PDF/);
  expect((await fetch(address.replace(/[^/]+$/, 'x'))).status).toBe(404);
});

it('unlocks for points while there are enough', async () => {
  const student = asker(backend, 1);
  expect(await student('POST /content/4/redeem')).toMatchObject({ status: 200 });
  expect(await student('POST /content/4/redeem')).toMatchObject({ status: 409 });
  expect(await student('POST /content/2/redeem')).toMatchObject({ status: 422 });
  expect(backend.world.points.get(1)).toBe(10);
});
