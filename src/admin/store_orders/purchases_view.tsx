/*
 * Loads the purchases of store content and shows them as payment cards to decide on. The page gets
 * the load to show its state, while the cards take the same load rather than the list, along with
 * the call that sends a decision and a function that words each purchase.
 */
import { StoreOrdersDeskApi } from '../../api/desks/store_orders_calls';
import { useLoad } from '../../kit/page/load';
import { sentMoney } from '../../util/money';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { PaymentCards } from '../shared/decisions/payment_cards';
import { DeskPage } from '../shared/desk_page';

const read = async () => asRecords(await StoreOrdersDeskApi.adminContentPurchases());

/** Payments for documents and e-books: approved, the buyer can read them. */
export function PurchasesView() {
  const purchases = useLoad(read, []);
  return (
    <DeskPage of={purchases} retry onPull={undefined}>
      {() => (
        <PaymentCards
          of={purchases}
          kind="CONTENT"
          bought={bought}
          send={StoreOrdersDeskApi.adminDecidePurchase}
          empty="কোনো অপেক্ষমাণ কেনা নেই"
        />
      )}
    </DeskPage>
  );
}

/**
 * The buyer and the item are nested records, each read through `asMap` before its fields are.
 */
function bought(purchase: RecordMap) {
  const [buyer, item] = [asMap(purchase.user), asMap(purchase.item)];
  return {
    buyer: `${asText(buyer.name)} • ${asText(buyer.mobile)}`,
    target: `${asText(item.title)} • ${sentMoney(item.price)}`,
  };
}
