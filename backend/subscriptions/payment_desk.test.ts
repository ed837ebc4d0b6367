/*
 * Follows one payment from the student's request through the administrator's decision to the sales
 * figures, on a backend started anew for each test. It reads the world directly for the record's
 * id and end date, and goes through the endpoints for the rest.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { DAY } from '../labels';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('turns premium on once, however often the payment is approved', async () => {
  const { world } = backend;
  const [student, admin] = [asker(backend, 1), asker<JsonMap>(backend, 4)];
  // An array answer comes back as an object with index keys beside status, so status is taken off
  // before the values are listed.
  const pending = async () => {
    const { status, ...list } = await admin('GET /admin/subscription-requests?status=PENDING');
    return Object.values(list);
  };
  await student('POST /subscriptions/request', {
    plan_id: 1,
    sender_number: '01000000001',
    txn_id: 'DD77',
  });
  const own = world.subscriptionRequests.at(-1)!;
  expect((await pending()).at(-1)).toEqual({
    id: own.id,
    user: { name: 'তানিয়া রহমান', mobile: '01000000001' },
    plan: { name: 'মাসিক প্রিমিয়াম', price: 149, duration_days: 30 },
    sender_number: '01000000001',
    txn_id: 'DD77',
  });
  // Taken before the decision, as the demo world already has revenue of its own.
  const before = await admin('GET /admin/plan-sales');

  const decide = (approve: boolean) =>
    admin(`POST /admin/subscription-requests/${own.id}/decide`, { approve });
  // The second approval gets the same 200 but must change nothing.
  for (const status of [200, 200]) expect(await decide(true)).toMatchObject({ status });
  expect(await decide(false), 'a second opinion comes too late').toMatchObject({ status: 409 });
  // This student had no premium before, so days granted twice would end about 60 days ahead.
  expect(own.until! - world.now()).toBeLessThanOrEqual(30 * DAY);
  expect(await student('GET /subscriptions/mine')).toMatchObject({ is_premium: true });
  expect(await pending()).not.toContainEqual(expect.objectContaining({ id: own.id }));

  const sales = await admin('GET /admin/plan-sales');
  expect(sales).toMatchObject({
    total_revenue: Number(before.total_revenue) + 149,
    pending: (await pending()).length,
  });
  // Newest first: this request was made just now, the demo one 60 days ago.
  expect(sales).toHaveProperty('recent.0', {
    name: 'তানিয়া রহমান',
    mobile: '01000000001',
    when: 'এইমাত্র',
    plan: 'মাসিক প্রিমিয়াম',
    price: 149,
  });
});
