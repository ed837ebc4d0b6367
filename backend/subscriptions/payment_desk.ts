/*
 * Lets administrators list plan payments, decide on them and see what was sold. A decision changes
 * the request through decideSubscription, which also sets the end of the days and the person's
 * premium flag; the sales figures are then computed from the requests on every call, so no totals
 * are stored. Requests that isCounted turns down are left out of lists and sums and can't be
 * decided.
 */
import { ago } from '../../src/util/dates';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted } from '../removal';
import { adminFamily, body } from '../request';
import type { World } from '../world';
import { decideSubscription, type SubscriptionRequest } from './requests';

/** How many of the latest buyers are listed. */
const RECENT = 20;

/** Payments for plans: those that wait for a decision, and what was sold. */
export const paymentDesk = adminFamily();

paymentDesk.get('/subscription-requests', (c) => {
  const { world } = c.var;
  // Without a status, or with an empty one, requests of every status are listed.
  const wanted = c.req.query('status');
  return c.json(
    world.subscriptionRequests
      .filter((request) => isCounted(request) && (!wanted || request.status === wanted))
      .map((request) => ({
        id: request.id,
        user: buyerOf(world, request),
        plan: {
          name: request.planName,
          price: request.price,
          duration_days: request.durationDays,
        },
        sender_number: request.senderNumber,
        txn_id: request.txnId,
      })),
  );
});

paymentDesk.post('/subscription-requests/:id/decide', async (c) => {
  const { world } = c.var;
  const request = recordById(world.subscriptionRequests, c.req.param('id'), 'অনুরোধটি আর নেই।');
  // Only a literal true approves; a missing field or the text "true" counts as a rejection.
  const approve = (await body(c)).approve === true;
  if (!isCounted(request)) refuse(409, 'পেমেন্টটি খাতা থেকে সরানো হয়েছে।');
  // Only a pending request may get here: decideSubscription starts from the latest paid end, so a
  // second run for 30 days would make them 60.
  if (request.status === 'PENDING') decideSubscription(world, request, approve);
  // Sent again, since the answer was lost on the way or two decided at once: nobody gets the days twice.
  else if (approve !== (request.status === 'APPROVED')) {
    refuse(409, 'এই অনুরোধে আগেই সিদ্ধান্ত নেওয়া হয়েছে।');
  }
  return c.json({});
});

paymentDesk.get('/plan-sales', (c) => {
  const { world } = c.var;
  const counted = world.subscriptionRequests.filter(isCounted);
  const sold = counted.filter(({ status }) => status === 'APPROVED');
  // Groups the sales by name, price and duration together. A plan sold at 149 and later at 199
  // gives two entries under one name.
  const plans = new Map<string, SubscriptionRequest[]>();
  for (const sale of sold) {
    // A plan that was changed since is another one.
    const plan = JSON.stringify([sale.planName, sale.price, sale.durationDays]);
    plans.set(plan, [...(plans.get(plan) ?? []), sale]);
  }
  const recent = sold.toSorted((a, b) => b.at - a.at).slice(0, RECENT);
  return c.json({
    total_buyers: buyersOf(sold),
    total_revenue: revenueOf(sold),
    pending: counted.filter(({ status }) => status === 'PENDING').length,
    plans: [...plans.values()]
      .map((sales) => ({
        name: sales[0]!.planName,
        price: sales[0]!.price,
        days: sales[0]!.durationDays,
        buyers: buyersOf(sales),
        revenue: revenueOf(sales),
      }))
      .sort((a, b) => b.revenue - a.revenue),
    recent: recent.map((sale) => ({
      ...buyerOf(world, sale),
      when: ago(new Date(sale.at), new Date(world.now())),
      plan: sale.planName,
      price: sale.price,
    })),
  });
});

/**
 * Gives undefined when the person is gone: the list then has no user, and spreading it into a
 * recent sale adds no name or mobile.
 */
function buyerOf(world: World, { personId }: SubscriptionRequest) {
  const person = world.people.find(({ id }) => id === personId);
  return person && { name: person.name, mobile: person.mobile };
}

/**
 * Counts people, not sales: somebody who bought twice is one buyer. One who bought two different
 * plans counts under both, so the plans' buyers can add up to more than total_buyers.
 */
const buyersOf = (sales: readonly SubscriptionRequest[]): number =>
  new Set(sales.map(({ personId }) => personId)).size;

const revenueOf = (sales: readonly SubscriptionRequest[]): number =>
  sales.reduce((sum, { price }) => sum + price, 0);
