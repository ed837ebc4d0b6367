/*
 * Lists one page of payments, with a pager when there is more than one page. It doesn't alter the
 * rows itself: after a change it waits for `onChanged`, by which the parent loads them again, and
 * only then shows the message, so that the message and the rows agree.
 */
import { MoneyDeskApi } from '../../../api/desks/money_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Cards } from '../../../kit/page/crash_card';
import { usePage } from '../../../kit/page/page_context';
import { asId, asText, type JsonMap } from '../../../util/parse';
import { Pager } from '../../shared/pager';
import type { Ledger } from './ledger';
import { askRemoval } from './removal_dialog';
import { TxnRow } from './txn_row';

interface Props {
  ledger: Ledger;
  onTurn: (page: number) => void;
  /** A row was taken out or put back. Ends when the new rows are there. */
  onChanged: () => Promise<unknown>;
}

/** One page of the ledger's rows. */
export function Transactions({ ledger, onTurn, onChanged }: Props) {
  const page = usePage();
  const { rows, last } = ledger;
  const remove = async (row: JsonMap) => {
    if (!(await askRemoval(page, row))) return;
    await onChanged();
    if (page.shown) showSnack('খাতা থেকে সরানো হয়েছে — হিসাবে আর ধরা পড়বে না');
  };
  const restore = async (row: JsonMap) => {
    // The `!` holds because `TxnRow` shows the restore button only when `asId` finds an id. The
    // kind goes along, as the id alone doesn't identify a payment.
    const [kind, id] = [asText(row.kind), asId(row.row_id)!];
    // Without a truthy answer from `attempt` it ends here, so a failed restore brings neither a
    // reload nor a message.
    if (!(await page.attempt(() => MoneyDeskApi.adminRestoreTransaction(kind, id)))) return;
    await onChanged();
    // The reload takes time, and the admin may have left the page by now.
    if (page.shown) showSnack('লেনদেনটি ফিরিয়ে আনা হয়েছে');
  };
  if (rows.length === 0) {
    return <Empty>কোনো লেনদেন পাওয়া যায়নি</Empty>;
  }
  // A row's key is its kind and id, such as COURSE-7; where no id can be read, its position stands
  // in.
  return (
    <Column gap={16}>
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
      {last > 1 && (
        <Pager at={ledger.page} last={last} onTurn={onTurn} back="আগের পাতা" on="পরের পাতা">
          {`পাতা ${ledger.page} / ${last}`}
        </Pager>
      )}
    </Column>
  );
}
