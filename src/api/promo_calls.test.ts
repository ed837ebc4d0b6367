import { expect, test } from 'vitest';
import { outcomeOf, type Row, scripted } from './scripted';

const none = { popups: [], heroes: [], products: [] };

// biome-ignore format: one call a line
const rows: Row[] = [
  ['GET /promos', (api) => api.promoSets(), { heroes: [1], popups: null }, { ...none, heroes: [1] }],
  ['GET /promos', (api) => api.promoSets(), [{ id: 1 }], { ...none, popups: [{ id: 1 }] }],
  ['GET /promos', (api) => api.promoSets(), '', none],
  ['GET /promos', (api) => api.promoSets(), { products: {} }, TypeError],
  ['GET /promos', (api) => api.promos(), { popups: [2] }, [2]],
  ['POST /promos/4/seen {"click":false}', (api) => api.promoSeen(4)],
  ['POST /promos/4/seen {"click":true}', (api) => api.promoSeen(4, { click: true })],
  ['GET /app-version?code=7&platform=android', (api) => api.appVersion(7), { mandatory: true }, { mandatory: true }],
];

test.each(rows)('%s', async (request, call, reply, expected) => {
  const { sent, result } = await outcomeOf(call, reply);
  expect(sent).toEqual([request]);
  expect(result).toEqual(expected);
});

test('promotions are asked for once, again after a failure, and anew when they were changed', async () => {
  const { api, sent } = scripted({ failed: 'connectionError' }, { json: [1] }, { json: [2] });
  expect(await Promise.allSettled([api.promos(), api.promoSets()])).toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  expect(sent).toHaveLength(1);
  expect([await api.promos(), await api.promos()]).toEqual([[1], [1]]);
  api.clearPromoCache();
  expect(await api.promos()).toEqual([2]);
  expect(sent).toHaveLength(3);
});
