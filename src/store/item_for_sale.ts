import { StoreApi } from '../api/store_calls';
import { showSnack } from '../kit/layers/messenger';
import type { PageRoute } from '../kit/page/navigator';
import { asFlag, asRecords, asText, type RecordMap } from '../util/parse';
import { readForSale } from '../widgets/payment/read_for_sale';

/** An item as its list has it now; nothing where it is gone. */
export async function readItem(
  { id, type }: RecordMap,
  api: Pick<typeof StoreApi, 'store'> = StoreApi,
): Promise<RecordMap | undefined> {
  const items = asRecords(await api.store(asText(type).toLowerCase()));
  return items.find((item) => item.id === id);
}

/** For a form that names its price. Who need not pay for it any more reads that instead. */
export async function itemForSale(page: PageRoute, known: RecordMap): Promise<RecordMap | null> {
  const item = await readForSale(page, known, () => readItem(known));
  const why = item && whyNotPay(item);
  if (why) showSnack(why);
  return why ? null : item;
}

/** Printed books are ordered as often as somebody wants one. */
function whyNotPay(item: RecordMap): string | null {
  if (item.type === 'BOOK') return null;
  if (asFlag(item.owned)) return 'এটি আপনার আগে থেকেই আছে।';
  if (asFlag(item.is_free)) return 'এটি এখন ফ্রি — টাকা লাগবে না।';
  if (!asFlag(item.pending)) return null;
  return 'এর জন্য একটি পেমেন্ট আগেই পাঠিয়েছেন — অ্যাডমিন যাচাই করছে।';
}
