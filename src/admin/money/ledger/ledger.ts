import { type LedgerQuery, MoneyDeskApi } from '../../../api/desks/money_calls';
import { asInt, asList, asMap, type JsonMap } from '../../../util/parse';

/** One page of all payments, and the totals. */
export interface Ledger {
  rows: readonly JsonMap[];
  summary: JsonMap;
  page: number;
  last: number;
}

/**
 * Reads the page that is asked for. Where there are no longer so many, as after the last payment of one
 * was decided, it reads the last.
 */
export async function readLedger(query: LedgerQuery): Promise<Ledger> {
  const ledger = ledgerOf(await MoneyDeskApi.adminTransactions(query), query.page);
  if (ledger.rows.length > 0 || query.page <= ledger.last) return ledger;
  const { last } = ledger;
  return ledgerOf(await MoneyDeskApi.adminTransactions({ ...query, page: last }), last);
}

function ledgerOf(reply: JsonMap, page: number): Ledger {
  return {
    // A payment for a course and one for a plan may have the same id: these are no `RecordMap`s.
    rows: asList(reply.data).map(asMap),
    summary: asMap(reply.summary),
    page,
    last: Math.max(1, asInt(reply.last_page) ?? 1),
  };
}
