/*
 * Takes a plan from a tap to a sent payment. The plan is read again first, then a request is made
 * for it, and PaymentDialog collects the sender and transaction id that go out with it. The
 * closing text comes from the backend's message or a fixed sentence.
 */
import { StoreApi } from '../api/store_calls';
import type { PageRoute } from '../kit/page/navigator';
import { sentMoney } from '../util/money';
import { asMap, asRecords, asText, type RecordMap } from '../util/parse';
import { isSameThing } from '../util/same';
import { SureRequest, unheardOr } from '../util/sure_request';
import { readForSale } from '../widgets/payment/read_for_sale';
import { type Payment, PaymentDialog } from './payment_dialog';
import { askAndSend, told } from './request_dialog';

type Calls = Pick<typeof StoreApi, 'requestSubscription' | 'mySubscription'>;

/**
 * The payment for a plan. It has arrived when a request waits that did not before; where that is not
 * known, nobody is told that it has.
 */
export const planRequest = (plan: RecordMap, api: Calls = StoreApi) =>
  new SureRequest(({ sender, txnId }: Payment) => api.requestSubscription(plan.id, sender, txnId), {
    read: api.mySubscription,
    // A request that was already waiting is the same before and now, so it gives null. A different
    // one that is PENDING is returned as the match; one that already has another status is not.
    find: (_, now, before) => {
      const latest = asMap(now.latest_request);
      const isNew = before !== null && !isSameThing(latest, asMap(before.latest_request));
      return isNew && latest.status === 'PENDING' ? latest : null;
    },
  });

/** Sells a plan. */
export async function subscribe(page: PageRoute, known: RecordMap) {
  // Finds the plan by id in a fresh list, so the title and price in the dialog are not taken from
  // the older record on screen.
  const plan = await readForSale(page, known, async () =>
    asRecords(await StoreApi.plans()).find(({ id }) => id === known.id),
  );
  if (!plan) return;
  // Made before the dialog opens and kept outside it, so a second try from the same dialog goes
  // through the same request.
  const request = unheardOr(`plan ${plan.id}`, () => planRequest(plan));
  await askAndSend(
    page,
    <PaymentDialog
      title={`${asText(plan.name)} — ${sentMoney(plan.price)}`}
      text="bKash/Nagad (Personal) নম্বরে টাকা পাঠান, তারপর নিচে তথ্য দিন — অ্যাডমিন যাচাই করে প্রিমিয়াম চালু করবে।"
      payeeNote=" (Personal)"
      sender={{ label: 'যে নম্বর থেকে পাঠিয়েছেন', inputMode: 'tel' }}
      txnLabel="ট্রানজেকশন আইডি (TrxID)"
      send={async (payment) => told(await request.send(payment), 'অনুরোধ পাঠানো হয়েছে')}
    />,
  );
}
