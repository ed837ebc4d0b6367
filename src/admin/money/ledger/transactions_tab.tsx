import { ClipboardClock } from 'lucide-react';
import { useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { Column, Divider, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, type Loading, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { Renewing } from '../../../kit/page/renewing';
import { asRecords, type JsonMap } from '../../../util/parse';
import { PurchaseRequests } from '../../courses/purchases/purchase_requests';
import { readLedger } from './ledger';
import { EVERYTHING, type Filters, LedgerFilters, queryOf } from './ledger_filters';
import { LedgerTotals } from './ledger_totals';
import { Transactions } from './transactions';

/** Every payment for courses, plans and items of the store, and those for courses that wait. */
export function TransactionsTab() {
  // Each is asked for once, so the same again is a new one.
  const [asked, setAsked] = useState<Filters & { page: number }>({ ...EVERYTHING, page: 1 });
  const ledger = useLoad(() => readLedger(queryOf(asked, asked.page)), [asked]);
  const requests = useLoad(
    async () => asRecords(await CoursesDeskApi.adminCoursePurchases('PENDING')),
    [],
  );
  // The totals stand on while other rows are looked for.
  const [summary, setSummary] = useState<JsonMap | null>(null);
  if (ledger.value && ledger.value.summary !== summary) setSummary(ledger.value.summary);
  // What lies below the requests and the totals waits, so that it comes to its place at once.
  const waiting: Loading<unknown> | undefined = [requests, ledger].find(
    ({ state }) => state.is === 'pending',
  );
  const [isOpen, setOpen] = useState(false);
  if (!isOpen && !waiting) setOpen(true);

  return (
    <Page
      embedded
      fill
      head={<Renewing of={ledger} />}
      onPull={() => Promise.all([ledger.pull(), requests.reload()])}
    >
      {isOpen ? (
        <ResponsiveCenter maxWidth={900} padding={[16, 16, 40, 16]}>
          <Column gap={20}>
            <PurchaseRequests requests={requests} icon={ClipboardClock} title="যাচাই করার অপেক্ষায়" />
            {summary && <LedgerTotals summary={summary} />}
            <Divider />
            <Column gap={10}>
              <Text heading={2}>সব লেনদেন</Text>
              <LedgerFilters
                chosen={asked}
                onChange={(filters) => setAsked({ ...asked, ...filters, page: 1 })}
              />
              <Loaded of={ledger}>
                {(shown) => (
                  <Transactions
                    ledger={shown}
                    onTurn={(page) => setAsked({ ...asked, page })}
                    // One that waits leaves the requests too, and comes back to them.
                    onChanged={() => Promise.all([ledger.renew(), requests.reload()])}
                  />
                )}
              </Loaded>
            </Column>
          </Column>
        </ResponsiveCenter>
      ) : (
        waiting && <Loaded of={waiting}>{() => null}</Loaded>
      )}
    </Page>
  );
}
