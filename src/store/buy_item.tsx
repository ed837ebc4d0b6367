import { StoreApi } from '../api/store_calls';
import { Text } from '../kit/look/text';
import type { PageRoute } from '../kit/page/navigator';
import { asFlag, asRecords, asText, type RecordMap } from '../util/parse';
import { SureRequest } from '../widgets/payment/sure_request';
import { type Payment, PaymentDialog } from './payment_dialog';
import { askAndSend, RequestDialog } from './request_dialog';

type Calls = Pick<typeof StoreApi, 'store' | 'purchaseContent' | 'redeemContent'>;

/** The item as the backend has it now, under the name of its list. */
async function itemNow(api: Calls, item: RecordMap): Promise<RecordMap | undefined> {
  const items = asRecords(await api.store(asText(item.type).toLowerCase()));
  return items.find(({ id }) => id === item.id);
}

/** Pays for an item that is neither owned nor waiting: when it is either, the payment has arrived. */
export const itemPurchase = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest<Payment>({
    send: ({ sender, txnId }) => api.purchaseContent(item.id, sender, txnId),
    hasArrived: async () => {
      const now = await itemNow(api, item);
      return asFlag(now?.pending) || asFlag(now?.owned);
    },
    sent: 'পাঠানো হয়েছে',
  });

export const itemUnlock = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest<void>({
    send: () => api.redeemContent(item.id),
    hasArrived: async () => asFlag((await itemNow(api, item))?.owned),
    sent: 'হয়েছে',
  });

/** Sells an item for money. Answers what became of it. */
export function buyItem(page: PageRoute, item: RecordMap) {
  const request = itemPurchase(item);
  return askAndSend(
    page,
    request,
    <PaymentDialog
      title={`${asText(item.title)} — ৳${asText(item.price)}`}
      text="bKash/Nagad (Personal)-এ টাকা পাঠিয়ে তথ্য দিন — অ্যাডমিন আনলক করবে।"
      sender={{ label: 'প্রেরক নম্বর' }}
      txnLabel="TrxID"
      request={request}
    />,
  );
}

/** Gives an item for the student's points. Answers what became of it. */
export function unlockItem(page: PageRoute, item: RecordMap) {
  const request = itemUnlock(item);
  return askAndSend(
    page,
    request,
    <RequestDialog title="পয়েন্টে আনলক?" no="না" yes="আনলক" send={() => request.send()}>
      <Text height={1.55}>
        {`"${asText(item.title)}" আনলক করতে ${asText(item.price)} পয়েন্ট খরচ হবে।`}
      </Text>
    </RequestDialog>,
  );
}
