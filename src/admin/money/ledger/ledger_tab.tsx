/*
 * Puts the waiting purchase requests, the totals, the filters and the rows of the ledger on one
 * page. `asked`, the filters together with the page number, determines what `readLedger` fetches.
 * A change of filter goes back to page 1, because the old page number means nothing in another
 * result; turning a page keeps the filters. Both go through `ask`, which comes from the load
 * itself.
 */
import { ClipboardClock } from 'lucide-react';
import { useState } from 'react';
import { Column, Divider, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, type Loading, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { Renewing } from '../../../kit/page/renewing';
import type { JsonMap } from '../../../util/parse';
import { PurchaseRequests } from '../../courses/purchases/purchase_requests';
import { waitingPurchases } from '../../courses/purchases/waiting_purchases';
import { readLedger } from './ledger';
import { EVERYTHING, type Filters, LedgerFilters, queryOf } from './ledger_filters';
import { LedgerRows } from './ledger_rows';
import { LedgerTotals } from './ledger_totals';

/** Every payment for courses, plans and items of the store, and those for courses that wait. */
export function LedgerTab() {
  // The load depends on this object, so a change has to hand over a new one; altering it in place
  // would go unnoticed.
  const [asked, setAsked] = useState<Filters & { page: number }>({ ...EVERYTHING, page: 1 });
  const ledger = useLoad(() => readLedger(queryOf(asked, asked.page)), [asked]);
  const requests = useLoad(waitingPurchases, []);
  const ask = ledger.choosing(asked, setAsked);
  // Whether somebody came to this page by the buttons below the rows.
  const [isTurned, setTurned] = useState(false);
  // The totals stay while another search is being loaded.
  const [summary, setSummary] = useState<JsonMap | null>(null);
  // Setting state while rendering makes React render again at once, before the children are drawn
  // with the old totals. The comparison ends this: after the update both sides are the same
  // object. While `ledger.value` is empty, the last summary stays.
  if (ledger.value && ledger.value.summary !== summary) setSummary(ledger.value.summary);
  // The page opens once both the requests and the ledger have come, so that nothing is pushed down later.
  const waiting: Loading<unknown> | undefined = [requests, ledger].find(
    ({ state }) => state.is === 'pending',
  );
  const [isOpen, setOpen] = useState(false);
  // Nothing sets this back to false, so later searches don't close the page. Only a pending load
  // holds it shut: one that has failed lets it open too, and the part concerned can then show its
  // own state.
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
                onChange={(filters) => {
                  // A search starts from the filters above the rows, so the view should stay there
                  // instead of jumping to the first row.
                  setTurned(false);
                  ask({ ...asked, ...filters, page: 1 });
                }}
              />
              <Loaded of={ledger}>
                {(shown) => (
                  <LedgerRows
                    of={ledger}
                    ledger={shown}
                    isTurned={isTurned}
                    onTurn={(page) => {
                      // Set together with the new page, so that the rows know of the turn when
                      // they are drawn and can scroll to their top.
                      setTurned(true);
                      ask({ ...asked, page });
                    }}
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
