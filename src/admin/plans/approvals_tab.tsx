import { Inbox } from 'lucide-react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { showSnack } from '../../kit/layers/messenger';
import { Cards } from '../../kit/page/crash_card';
import { Empty, useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asRecords, type RecordMap } from '../../util/parse';
import { DeskPage } from '../shared/desk_page';
import { RequestCard } from './request_card';

/** Payments for plans that wait for somebody to compare them with the account, and say yes or no. */
export function ApprovalsTab() {
  const page = usePage();
  const requests = useLoad(async () => asRecords(await PlansDeskApi.adminRequests()), []);

  const decide = async ({ id }: RecordMap, approve: boolean) => {
    if (await page.attempt(() => PlansDeskApi.adminDecide(id, approve))) {
      showSnack(approve ? 'অনুমোদিত ✓' : 'বাতিল করা হয়েছে');
      // It goes at once, so that nobody decides it again while the list is on its way.
      requests.change((list) => list.filter((request) => request.id !== id));
      void requests.reload();
    }
  };

  return (
    // Below the last card is room for the message about the one before.
    <DeskPage of={requests} padding={[16, 16, 80, 16]}>
      {(list) =>
        list.length > 0 ? (
          <Cards gap={10}>
            {list.map((request) => (
              <RequestCard
                key={request.id}
                request={request}
                onDecide={(approve) => decide(request, approve)}
              />
            ))}
          </Cards>
        ) : (
          <Empty icon={<Inbox size={56} />}>কোনো অপেক্ষমাণ অনুরোধ নেই</Empty>
        )
      }
    </DeskPage>
  );
}
