import { type LedgerQuery, MoneyDeskApi } from '../../../api/desks/money_calls';
import { asInt, asList, asMap, type JsonMap } from '../../../util/parse';

/** One page of all payments, and the totals. */
export interface Ledger {
  rows: readonly JsonMap[];
  summary: JsonMap;
  page: number;
  last: number;
}

/** Reads one page of the ledger. If there are fewer pages by now, it reads the last one. */
export async function readLedger(query: LedgerQuery): Promise<Ledger> {
  const ledger = ledgerOf(await MoneyDeskApi.adminTransactions(query), query.page);
  if (ledger.rows.length > 0 || query.page <= ledger.last) return ledger;
  const { last } = ledger;
  return ledgerOf(await MoneyDeskApi.adminTransactions({ ...query, page: last }), last);
}

function ledgerOf(reply: JsonMap, page: number): Ledger {
  return {
    // The rows are no `RecordMap`s: their ids count only within one kind of payment.
    rows: asList(reply.data).map(asMap),
    summary: asMap(reply.summary),
    page,
    last: Math.max(1, asInt(reply.last_page) ?? 1),
  };
}
