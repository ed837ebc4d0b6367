import { useEffect } from 'react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { useLoad } from '../../kit/page/load';
import { sentMoney } from '../../util/money';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { countAlerts } from '../alerts';
import { PaymentCards } from '../shared/decisions/payment_cards';
import { DeskPage } from '../shared/desk_page';

const read = async () => asRecords(await PlansDeskApi.adminRequests());

/** Payments for plans that wait for somebody to compare them with the account, and say yes or no. */
export function ApprovalsTab() {
  const requests = useLoad(read, []);

  // The list has all payments that wait, so the badge is set to its length.
  const { value } = requests;
  useEffect(() => {
    if (value) countAlerts({ pending: value.length });
  }, [value]);

  return (
    <DeskPage of={requests}>
      {() => (
        <PaymentCards
          of={requests}
          kind="PLAN"
          bought={bought}
          send={PlansDeskApi.adminDecide}
          empty="কোনো অপেক্ষমাণ অনুরোধ নেই"
        />
      )}
    </DeskPage>
  );
}

function bought(request: RecordMap) {
  const [buyer, plan] = [asMap(request.user), asMap(request.plan)];
  return {
    buyer: `${asText(buyer.name) || '—'} • ${asText(buyer.mobile)}`,
    target: `${asText(plan.name)} • ${asText(plan.duration_days)} দিন`,
    price: sentMoney(plan.price),
  };
}
