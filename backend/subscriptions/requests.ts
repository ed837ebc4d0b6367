import type { Person } from '../accounts/people';
import { DAY } from '../labels';
import { add, recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted, type Removable } from '../removal';
import { body, family, signedIn, text } from '../request';
import type { World } from '../world';

/** A payment for a plan. It turns nothing on until an administrator has looked. */
export interface SubscriptionRequest extends Removable {
  id: number;
  personId: number;
  /** The plan as it was sold, whatever becomes of it. */
  planName: string;
  price: number;
  durationDays: number;
  senderNumber: string;
  txnId: string;
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  at: number;
  /** The end of what it has bought. */
  until: number | null;
}

/** What premium costs, as students see it, and asking for it. */
export const premium = family();

premium.get('/plans', (c) => {
  signedIn(c);
  return c.json(
    c.var.world.plans
      .filter(({ isActive }) => isActive)
      .map((plan) => ({
        id: plan.id,
        name: plan.name,
        description: plan.description,
        price: plan.price,
        original_price: plan.originalPrice,
        duration_days: plan.durationDays,
        features: plan.features.split('\n').filter((line) => line.trim()),
        is_offer: plan.isOffer,
      })),
  );
});

premium.get('/subscriptions/mine', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const latest = requestsOf(world, person).at(-1);
  const until = premiumUntil(world, person);
  return c.json({
    is_premium: person.isPremium,
    premium_until: until && new Date(until).toISOString(),
    latest_request: latest ? { id: latest.id, plan: latest.planName, status: latest.status } : null,
  });
});

premium.post('/subscriptions/request', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const sent = await body(c);
  const onSale = world.plans.filter(({ isActive }) => isActive);
  const plan = recordById(onSale, sent.plan_id, 'প্ল্যানটি আর বিক্রি হচ্ছে না।');
  const [senderNumber, txnId] = [text(sent.sender_number).trim(), text(sent.txn_id).trim()];
  if (!senderNumber || !txnId) refuse(422, 'প্রেরকের নম্বর ও TrxID দুটোই লিখুন।');
  const received = { message: 'অনুরোধ পেয়েছি — অ্যাডমিন যাচাই করলেই প্রিমিয়াম চালু হবে।' };

  const used = world.subscriptionRequests.find(
    (old) => old.status !== 'REJECTED' && isCounted(old) && old.txnId === txnId,
  );
  if (used && used.personId !== person.id) {
    refuse(409, 'এই পেমেন্ট দিয়ে আগেই একটি অনুরোধ পাঠানো হয়েছে।');
  }
  const asked = {
    planName: plan.name,
    price: plan.price,
    durationDays: plan.durationDays,
    senderNumber,
    txnId,
  };
  // Another payment buys more days. The same one is sent again since its answer was lost, or corrected.
  if (used?.status === 'PENDING') Object.assign(used, asked);
  else if (used && used.planName !== plan.name) {
    refuse(409, 'এই পেমেন্ট দিয়ে আগেই একটি প্ল্যান চালু হয়েছে।');
  } else if (!used) {
    add<SubscriptionRequest>(world.subscriptionRequests, {
      ...asked,
      personId: person.id,
      status: 'PENDING',
      at: world.now(),
      until: null,
    });
  }
  return c.json(received);
});

const requestsOf = (world: World, { id }: Person) =>
  world.subscriptionRequests.filter(({ personId }) => personId === id);

const premiumUntil = (world: World, person: Person): number | null =>
  requestsOf(world, person).reduce<number | null>(
    (last, { until }) => (until === null ? last : Math.max(last ?? 0, until)),
    null,
  );

/** What an administrator says to a payment for a plan: its days follow those that are paid already. */
export function decideSubscription(
  world: World,
  request: SubscriptionRequest,
  approve: boolean,
): void {
  request.status = approve ? 'APPROVED' : 'REJECTED';
  const person = world.people.find(({ id }) => id === request.personId);
  if (!approve || !person) return;
  const from = Math.max(world.now(), premiumUntil(world, person) ?? 0);
  request.until = from + request.durationDays * DAY;
  person.isPremium = true;
}
