/*
 * Checks how promotion replies of different shapes become the three lists, and how long a loaded
 * set is kept. The table covers single calls, each with a fresh `promoCalls`; the last test keeps
 * one instance through failure, reuse and clearing.
 */
import { expect, test } from 'vitest';
import { promoCalls } from './promo_calls';
import { scripted, testCalls } from './scripted';

const none = { popups: [], heroes: [], products: [] };

// biome-ignore format: one call a line
testCalls(promoCalls, [
  ['GET /promos', (api) => api.promoSets(), { heroes: [1], popups: null }, { ...none, heroes: [1] }],
  ['GET /promos', (api) => api.promoSets(), [{ id: 1 }], { ...none, popups: [{ id: 1 }] }],
  ['GET /promos', (api) => api.promoSets(), '', none],
  ['GET /promos', (api) => api.promoSets(), { products: {} }, TypeError],
  ['GET /promos', (api) => api.promos(), { popups: [2] }, [2]],
  ['POST /promos/4/seen {"click":false}', (api) => api.promoSeen(4), {}, undefined],
  ['POST /promos/4/seen {"click":true}', (api) => api.promoSeen(4, { click: true }), {}, undefined],
]);

test('promotions are asked for once, again after a failure, and anew when they were changed', async () => {
  // One answer for each expected request: a failure, then [1], then [2].
  const { api, sent } = scripted({ failed: 'connectionError' }, { json: [1] }, { json: [2] });
  const promo = promoCalls(api);
  expect(await Promise.allSettled([promo.promos(), promo.promoSets()])).toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  // Both callers shared the one failed request, which is then forgotten, so the next call sends a
  // second.
  expect(sent).toHaveLength(1);
  expect([await promo.promos(), await promo.promos()]).toEqual([[1], [1]]);
  promo.clearPromoCache();
  expect(await promo.promos()).toEqual([2]);
  expect(sent).toHaveLength(3);
});
