/*
 * Takes one plan through its whole life at the console: added, changed in part, refused when
 * wrong, deleted and then missing. The steps build on each other, and the expected plan is carried
 * along from sent to changed to emptied.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('lists, adds, changes and deletes plans', async () => {
  const admin = asker(backend, 4);
  const plans = async () => {
    const { status, ...list } = await admin('GET /admin/plans');
    return Object.values(list);
  };
  const sent = {
    name: 'তিন মাস',
    price: 399,
    original_price: 447,
    duration_days: 90,
    description: '',
    features: 'এক\n\nদুই',
    is_offer: false,
    is_active: true,
  };
  // The demo plans have ids 1 to 3, so the new one gets 4.
  expect(await admin('POST /admin/plans', sent)).toEqual({ status: 200, id: 4, ...sent });

  await admin('PUT /admin/plans/4', { is_active: false, original_price: 420 });
  const changed = { id: 4, ...sent, is_active: false, original_price: 420 };
  expect((await plans()).at(-1), 'the rest stays').toEqual(changed);
  // A price of 0 is valid. The original price is the one field that is cleared when a change
  // leaves it out.
  await admin('PUT /admin/plans/4', { price: 0 });
  const emptied = { ...changed, price: 0, original_price: null };
  expect((await plans()).at(-1), 'left out means none').toEqual(emptied);

  // Each has a single wrong field, and the refusal must name that field both for a change and for
  // a new plan.
  for (const wrong of [{ name: ' ' }, { price: -1 }, { price: '10' }, { duration_days: 0 }]) {
    const [field] = Object.keys(wrong);
    const refusal = { status: 422, errors: { [field!]: [expect.any(String)] } };
    expect(await admin('PUT /admin/plans/4', wrong)).toMatchObject(refusal);
    expect(await admin('POST /admin/plans', { ...sent, ...wrong })).toMatchObject(refusal);
  }
  // None of the refused changes or additions has left a trace.
  expect((await plans()).at(-1)).toEqual(emptied);

  expect(await admin('DELETE /admin/plans/4')).toMatchObject({ status: 200 });
  expect(await plans()).toMatchObject([{ id: 1 }, { id: 2 }, { id: 3 }]);
  for (const gone of ['DELETE /admin/plans/4', 'PUT /admin/plans/4']) {
    expect(await admin(gone, sent), gone).toMatchObject({ status: 404 });
  }
});
