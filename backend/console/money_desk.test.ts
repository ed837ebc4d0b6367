/*
 * Tries the money desk on a backend started anew for each test, so neither test sees the other's
 * changes. One takes a payment out of the ledger and puts it back, the other adds seats to a
 * course purchase and then removes that purchase. Most expected sums are worked out from figures
 * read before the change.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { asList, asMap, type JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('counts a payment nowhere while it is out of the ledger, and everywhere again after', async () => {
  const admin = asker<JsonMap>(backend, 4);
  // Four answers that report money, so a removal that one of them overlooks shows as a difference.
  const figures = async () => ({
    ledger: asMap((await admin('GET /admin/transactions')).summary),
    sales: await admin('GET /admin/plan-sales'),
    revenue: (await admin('GET /admin/overview')).revenue_total,
    spent: asMap((await admin('GET /admin/students/2')).stats).spent,
  });
  const row = async () => asMap(asList((await admin('GET /admin/transactions?q=BD09LM')).data)[0]);
  const before = await figures();
  const { kind, row_id, amount } = await row();
  const path = `POST /admin/transactions/${kind}/${row_id}`;

  // A note of spaces is trimmed to nothing and refused, so the payment is still in the ledger when
  // the loop begins.
  expect(await admin(`${path}/delete`, { note: ' ' })).toMatchObject({ status: 422 });
  // Sent again since the answer was lost, or by somebody else: the first reason stays.
  for (const note of ['ডেমো', 'আবার']) {
    expect(await admin(`${path}/delete`, { note })).toMatchObject({ status: 200 });
  }
  // The removed payment can still be found and keeps its status: removal is a mark beside the
  // status, not another status.
  expect(await row()).toMatchObject({ is_deleted: true, delete_note: 'ডেমো', status: 'APPROVED' });
  // The amount is taken off once although the removal was sent twice. A deleted_count of exactly 1
  // relies on a ledger that starts with nothing removed.
  expect(await figures()).toMatchObject({
    ledger: {
      approved_amount: Number(before.ledger.approved_amount) - Number(amount),
      deleted_count: 1,
    },
    sales: { total_revenue: Number(before.sales.total_revenue) - Number(amount) },
    revenue: Number(before.revenue) - Number(amount),
    spent: Number(before.spent) - Number(amount),
  });

  await admin(`${path}/restore`);
  expect(await figures()).toEqual(before);
});

it('adds seats only to payments that count, and gives nobody two of one course', async () => {
  const { world } = backend;
  const admin = asker<JsonMap>(backend, 4);
  const stranded = async () => asList((await admin('GET /admin/seats/stranded')).items).map(asMap);
  const [first] = await stranded();
  const seat = world.seats.find(({ id }) => id === first!.id)!;
  const add = (body: object) =>
    admin(`POST /admin/course-purchases/${seat.purchaseId}/seats`, body);
  const before = (await stranded()).length;
  // No seat at all, a number that has a seat already, and a part of a seat.
  for (const body of [{ count: 0 }, { count: 1, mobiles: [seat.mobile] }, { count: 1.5 }]) {
    expect(await add(body)).toMatchObject({ status: 422 });
  }
  // One seat gets a number and the other none, and both are stranded, so the list grows by two.
  expect(await add({ count: 2, mobiles: ['01711111111', ''] })).toMatchObject({ status: 200 });
  expect(await stranded()).toHaveLength(before + 2);

  // Takes the number off but keeps the seat, which therefore stays in the list.
  await admin(`POST /admin/course-seats/${seat.id}`, { mobile: '', release: false });
  expect((await stranded())[0]).toMatchObject({ no_mobile: true, mobile: null });
  await admin(`POST /admin/transactions/COURSE/${seat.purchaseId}/delete`, { note: 'ডেমো' });
  expect(await stranded()).toHaveLength(0);
  // The same kind of request that could succeed before is now a conflict, because its payment no
  // longer counts.
  expect(await add({ count: 1 })).toMatchObject({ status: 409 });
});
