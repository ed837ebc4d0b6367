import { StoreApi } from '../api/store_calls';
import { Text } from '../kit/look/text';
import type { PageRoute } from '../kit/page/navigator';
import { sentMoney } from '../util/money';
import { asRecords, asText, type JsonMap, type RecordMap } from '../util/parse';
import { newFlag, SureRequest, unheardOr } from '../util/sure_request';
import { type Payment, PaymentDialog } from './payment_dialog';
import { askAndSend, RequestDialog, told } from './request_dialog';

type Calls = Pick<typeof StoreApi, 'store' | 'purchaseContent' | 'redeemContent'>;

/** The item as the backend has it now, under the name of its list; empty where it is gone. */
const itemNow = (api: Calls, item: RecordMap) => async (): Promise<JsonMap> => {
  const items = asRecords(await api.store(asText(item.type).toLowerCase()));
  return items.find(({ id }) => id === item.id) ?? {};
};

/** The payment for an item. When it waits or is owned, and was neither, the payment has arrived. */
export const itemPurchase = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest(
    ({ sender, txnId }: Payment) => api.purchaseContent(item.id, sender, txnId),
    newFlag(itemNow(api, item), ['pending', 'owned'], item),
  );

export const itemUnlock = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest(() => api.redeemContent(item.id), newFlag(itemNow(api, item), ['owned'], item));

/** Sells an item for money. */
export function buyItem(page: PageRoute, item: RecordMap) {
  const request = unheardOr(`item ${item.id}`, () => itemPurchase(item));
  return askAndSend(
    page,
    <PaymentDialog
      title={`${asText(item.title)} — ${sentMoney(item.price)}`}
      text="bKash/Nagad (Personal)-এ টাকা পাঠিয়ে তথ্য দিন — অ্যাডমিন আনলক করবে।"
      sender={{ label: 'প্রেরক নম্বর' }}
      txnLabel="TrxID"
      send={async (payment) => told(await request.send(payment), 'পাঠানো হয়েছে')}
    />,
  );
}

/** Gives an item for the student's points. */
export function unlockItem(page: PageRoute, item: RecordMap) {
  const request = unheardOr(`points ${item.id}`, () => itemUnlock(item));
  return askAndSend(
    page,
    <RequestDialog
      title="পয়েন্টে আনলক?"
      no="না"
      yes="আনলক"
      send={async () => told(await request.send(undefined), 'হয়েছে')}
    >
      <Text height={1.55}>
        {`"${asText(item.title)}" আনলক করতে ${asText(item.price)} পয়েন্ট খরচ হবে।`}
      </Text>
    </RequestDialog>,
  );
}
