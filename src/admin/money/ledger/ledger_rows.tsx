import './ledger_rows.css';
import { useLayoutEffect, useRef } from 'react';
import { MoneyDeskApi } from '../../../api/desks/money_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Cards } from '../../../kit/page/crash_card';
import { usePage } from '../../../kit/page/page_context';
import { asId, asText, type JsonMap } from '../../../util/parse';
import { loadOverview } from '../../load_overview';
import { Pager } from '../../shared/pager';
import type { Ledger } from './ledger';
import { askRemoval } from './removal_dialog';
import { TxnRow } from './txn_row';

interface Props {
  ledger: Ledger;
  /** Somebody has turned to it, and begins to read at its first row. */
  isTurned: boolean;
  onTurn: (page: number) => void;
}

/** One page of the ledger's rows. */
export function LedgerRows({ ledger, isTurned, onTurn }: Props) {
  const page = usePage();
  const { rows, last } = ledger;
  const top = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (isTurned) top.current?.scrollIntoView();
  }, [isTurned]);
  /** A payment for a plan that waits stands in the console's badges too. */
  const tell = (done: string) => {
    loadOverview().catch(() => {});
    if (page.shown) showSnack(done);
  };
  const remove = async (row: JsonMap) => {
    if (await askRemoval(page, row)) tell('খাতা থেকে সরানো হয়েছে — হিসাবে আর ধরা পড়বে না');
  };
  const restore = async (row: JsonMap) => {
    const [kind, id] = [asText(row.kind), asId(row.row_id)!];
    if (await page.attempt(() => MoneyDeskApi.adminRestoreTransaction(kind, id))) {
      tell('লেনদেনটি ফিরিয়ে আনা হয়েছে');
    }
  };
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
