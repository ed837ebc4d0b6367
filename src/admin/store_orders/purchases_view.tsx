import { Inbox } from 'lucide-react';
import { StoreOrdersDeskApi } from '../../api/desks/store_orders_calls';
import { Empty } from '../../kit/look/empty';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { usePage } from '../../kit/page/page_context';
import { sentMoney } from '../../util/money';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { DeskPage } from '../shared/desk_page';
import { PaymentCard } from '../shared/payment_card';

/** Payments for documents and e-books: approved, the buyer can read them. */
export function PurchasesView() {
  const page = usePage();
  const purchases = useLoad(
    async () => asRecords(await StoreOrdersDeskApi.adminContentPurchases()),
    [],
  );

  const decide = ({ id }: RecordMap, approve: boolean) =>
    page.attempt(() => StoreOrdersDeskApi.adminDecidePurchase(id, approve));

  return (
    <DeskPage of={purchases} retry onPull={undefined}>
      {(list) =>
        list.length > 0 ? (
          <LongList>
            {list.map((purchase) => {
              const [buyer, item] = [asMap(purchase.user), asMap(purchase.item)];
              return (
                <PaymentCard
                  key={purchase.id}
                  buyer={`${asText(buyer.name)} • ${asText(buyer.mobile)}`}
                  target={`${asText(item.title)} • ${sentMoney(item.price)}`}
                  payment={purchase}
                  onDecide={(approve) => decide(purchase, approve)}
                />
              );
            })}
          </LongList>
        ) : (
          <Empty icon={<Inbox size={56} />}>কোনো অপেক্ষমাণ কেনা নেই</Empty>
        )
      }
    </DeskPage>
  );
}
