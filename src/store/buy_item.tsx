import { StoreApi } from '../api/store_calls';
import { Text } from '../kit/look/text';
import type { PageRoute } from '../kit/page/navigator';
import { sentMoney } from '../util/money';
import { asText, type JsonMap, type RecordMap } from '../util/parse';
import { newFlag, SureRequest, unheardOr } from '../util/sure_request';
import { itemForSale, readItem } from './item_for_sale';
import { type Payment, PaymentDialog } from './payment_dialog';
import { askAndSend, RequestDialog, told } from './request_dialog';

type Calls = Pick<typeof StoreApi, 'store' | 'purchaseContent' | 'redeemContent'>;

/** The item as the backend has it now, under the name of its list; empty where it is gone. */
const itemNow = (api: Calls, item: RecordMap) => async (): Promise<JsonMap> =>
  (await readItem(item, api)) ?? {};

/** The payment for an item. When it waits or is owned, and was neither, the payment has arrived. */
export const itemPurchase = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest(
    ({ sender, txnId }: Payment) => api.purchaseContent(item.id, sender, txnId),
    newFlag(itemNow(api, item), ['pending', 'owned']),
  );

export const itemUnlock = (item: RecordMap, api: Calls = StoreApi) =>
  new SureRequest(() => api.redeemContent(item.id), newFlag(itemNow(api, item), ['owned']));

/** Sells an item for money. */
export async function buyItem(page: PageRoute, known: RecordMap) {
  const item = await itemForSale(page, known);
  if (!item) return;
  const request = unheardOr(`item ${item.id}`, () => itemPurchase(item));
  await askAndSend(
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
export async function unlockItem(page: PageRoute, known: RecordMap) {
  const item = await itemForSale(page, known);
  if (!item) return;
  const request = unheardOr(`points ${item.id}`, () => itemUnlock(item));
  await askAndSend(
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
