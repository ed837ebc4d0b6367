/*
 * Draws one page of payments with a pager below, and carries out removing and restoring. Both go
 * through `decided.decide`, which gets the row, the server call and a test that tells from the
 * row's present state whether the action took effect. Only a true answer leads on to `tell`, with
 * its message and the refresh of the badges. A removal first passes through the dialog that asks
 * for the reason, while a restore starts at once.
 */
import './ledger_rows.css';
import { useLayoutEffect, useRef } from 'react';
import { MoneyDeskApi } from '../../../api/desks/money_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Cards } from '../../../kit/page/crash_card';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asId, asMap, asText, type JsonMap } from '../../../util/parse';
import { loadOverview } from '../../load_overview';
import { useAsShown } from '../../shared/decisions/use_as_shown';
import { Pager } from '../../shared/pager';
import type { Ledger } from './ledger';
import { askRemoval } from './removal_dialog';
import { TxnRow } from './txn_row';

interface Props {
  /**
   * The load behind the rows, which `useAsShown` needs; `ledger` is the value out of it that is
   * drawn.
   */
  of: Load<Ledger>;
  ledger: Ledger;
  /** Somebody came to this page by the buttons below: it is scrolled to its first row. */
  isTurned: boolean;
  onTurn: (page: number) => void;
}

/** One page of the ledger's rows. */
export function LedgerRows({ of, ledger, isTurned, onTurn }: Props) {
  const page = usePage();
  const { rows, last } = ledger;
  const top = useRef<HTMLDivElement>(null);
  // A layout effect runs before the browser paints, so the old scroll position doesn't flash up.
  // It runs on mounting and when `isTurned` changes, so other renders leave the scroll position
  // alone.
  useLayoutEffect(() => {
    if (isTurned) top.current?.scrollIntoView();
  }, [isTurned]);
  const decided = useAsShown({
    name: 'ledger',
    of,
    rows: (now) => now.rows,
    // The kind belongs to the id because row ids count only within one kind: COURSE-7 and PLAN-7
    // are two different payments.
    idOf: (row) => `${asText(row.kind)}-${asText(row.row_id)}`,
    // Plain texts and a flag can be compared by value, whereas a row that is read again is a new
    // object even if nothing in it has changed.
    facts: (row) => [
      ...[row.target, row.status, row.amount, row.sender_number, row.txn_id].map(asText),
      asText(asMap(row.user).mobile),
      asFlag(row.is_deleted),
    ],
  });
  /** Says what was done, and updates the console's badges, which count payments for plans too. */
  const tell = (done: string) => {
    // Not awaited, and a failure is swallowed: the payment has been dealt with by now, and at
    // worst the badges lag behind.
    loadOverview().catch(() => {});
    if (page.shown) showSnack(done);
  };
  const remove = async (row: JsonMap) => {
    // Runs when the dialog is submitted, not here. The `!` relies on `TxnRow`, which offers its
    // buttons only for a row whose id can be read.
    const take = (note: string) =>
      decided.decide(
        row,
        () => MoneyDeskApi.adminDeleteTransaction(asText(row.kind), asId(row.row_id)!, note),
        (now) => asFlag(now?.is_deleted),
      );
    if (await askRemoval(page, row, take)) tell('খাতা থেকে সরানো হয়েছে — হিসাবে আর ধরা পড়বে না');
  };
  const restore = async (row: JsonMap) => {
    await page.attempt(async () => {
      // A row that is no longer found must not pass for a restored one, hence the test for
      // `undefined` before its flag is read.
      const isBack = await decided.decide(
        row,
        () => MoneyDeskApi.adminRestoreTransaction(asText(row.kind), asId(row.row_id)!),
        (now) => now !== undefined && !asFlag(now.is_deleted),
      );
      if (isBack) tell('লেনদেনটি ফিরিয়ে আনা হয়েছে');
    });
  };
  // This return has to stay below the hooks, since React needs the same hooks to run in every
  // render.
  if (rows.length === 0) {
    return <Empty>কোনো লেনদেন পাওয়া যায়নি</Empty>;
  }
  return (
    <Column gap={16}>
      <div ref={top} className="ledger-rows">
        <Cards gap={10}>
          {rows.map((row, at) => (
            <TxnRow
              key={asId(row.row_id) === null ? at : `${asText(row.kind)}-${asId(row.row_id)}`}
              row={row}
              word={decided.word(row)}
              onRemove={() => remove(row)}
              onRestore={() => restore(row)}
            />
          ))}
        </Cards>
      </div>
      {last > 1 && (
        <Pager at={ledger.page} last={last} onTurn={onTurn} back="আগের পাতা" on="পরের পাতা">
          {`পাতা ${ledger.page} / ${last}`}
        </Pager>
      )}
    </Column>
  );
}
