import { StoreApi } from '../api/store_calls';
import type { PageRoute } from '../kit/page/navigator';
import { asMap, asText, type JsonMap, type RecordMap } from '../util/parse';
import { SureRequest } from '../widgets/payment/sure_request';
import { type Payment, PaymentDialog } from './payment_dialog';
import { askAndSend } from './request_dialog';

/**
 * The payment for a plan. It has arrived when a request waits that is not the one of `before`; where
 * that is not known, nobody is told that it has.
 */
export const planRequest = (
  plan: RecordMap,
  before: JsonMap | null,
  api: Pick<typeof StoreApi, 'requestSubscription' | 'mySubscription'> = StoreApi,
) =>
  new SureRequest<Payment>({
    send: ({ sender, txnId }) => api.requestSubscription(plan.id, sender, txnId),
    hasArrived: async () => {
      const now = asMap((await api.mySubscription()).latest_request);
      const isOther = JSON.stringify(now) !== JSON.stringify(asMap(before?.latest_request));
      return before !== null && now.status === 'PENDING' && isOther;
    },
    sent: 'অনুরোধ পাঠানো হয়েছে',
  });

/** Sells a plan to who has this status. Answers what became of it. */
export function subscribe(page: PageRoute, plan: RecordMap, status: JsonMap | null) {
  const request = planRequest(plan, status);
  return askAndSend(
    page,
    request,
    <PaymentDialog
      title={`${asText(plan.name)} — ৳${asText(plan.price)}`}
      text="bKash/Nagad (Personal) নম্বরে টাকা পাঠান, তারপর নিচে তথ্য দিন — অ্যাডমিন যাচাই করে প্রিমিয়াম চালু করবে।"
      payeeNote=" (Personal)"
      sender={{ label: 'যে নম্বর থেকে পাঠিয়েছেন', inputMode: 'tel' }}
      txnLabel="ট্রানজেকশন আইডি (TrxID)"
      request={request}
    />,
  );
}
