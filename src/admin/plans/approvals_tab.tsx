import { Inbox } from 'lucide-react';
import { useEffect } from 'react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { showSnack } from '../../kit/layers/messenger';
import { Empty } from '../../kit/look/empty';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { sentMoney } from '../../util/money';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { countAlerts } from '../alerts';
import { DeskPage } from '../shared/desk_page';
import { PaymentCard } from '../shared/payment_card';

/** Payments for plans that wait for somebody to compare them with the account, and say yes or no. */
export function ApprovalsTab() {
  const page = usePage();
  const requests = useLoad(async () => asRecords(await PlansDeskApi.adminRequests()), []);

  // All that wait are listed here, so the badge follows each list and each decision.
  const { value } = requests;
  useEffect(() => {
    if (value) countAlerts({ pending: value.length });
  }, [value]);

  const decide = async ({ id }: RecordMap, approve: boolean) => {
    if (await page.attempt(() => PlansDeskApi.adminDecide(id, approve))) {
      showSnack(approve ? 'অনুমোদিত ✓' : 'বাতিল করা হয়েছে');
    }
  };

  return (
    // Below the last card is room for the message about the one before.
    <DeskPage of={requests} padding={[16, 16, 80, 16]}>
      {(list) =>
        list.length > 0 ? (
          <Cards gap={10}>
            {list.map((request) => {
              const [buyer, plan] = [asMap(request.user), asMap(request.plan)];
              return (
                <PaymentCard
                  key={request.id}
                  buyer={`${asText(buyer.name) || '—'} • ${asText(buyer.mobile)}`}
                  target={`${asText(plan.name)} • ${asText(plan.duration_days)} দিন`}
                  price={sentMoney(plan.price)}
                  payment={request}
                  onDecide={(approve) => decide(request, approve)}
                />
              );
            })}
          </Cards>
        ) : (
          <Empty icon={<Inbox size={56} />}>কোনো অপেক্ষমাণ অনুরোধ নেই</Empty>
        )
      }
    </DeskPage>
  );
}
