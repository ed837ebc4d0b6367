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

/** For a form that names its price. Who has it, or has paid for it, reads that instead. */
export async function itemForSale(page: PageRoute, known: RecordMap): Promise<RecordMap | null> {
  const item = await readForSale(page, known, () => readItem(known));
  if (!item || !(asFlag(item.owned) || asFlag(item.pending))) return item;
  showSnack(
    asFlag(item.owned)
      ? 'এটি আপনার আগে থেকেই আছে।'
      : 'এর জন্য একটি পেমেন্ট আগেই পাঠিয়েছেন — অ্যাডমিন যাচাই করছে।',
  );
  return null;
}
