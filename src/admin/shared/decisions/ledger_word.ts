import { MoneyDeskApi } from '../../../api/desks/money_calls';
import { asFlag, asId, asList, asMap, asText, type RecordMap } from '../../../util/parse';

export type Kind = 'PLAN' | 'COURSE' | 'CONTENT';

/**
 * What the ledger says of a payment. The lists of those that wait can't tell a yes from a no. Nothing where
 * it is not found.
 */
export async function ledgerWord(kind: Kind, { id, user, txn_id }: RecordMap): Promise<string> {
  const { data } = await MoneyDeskApi.adminTransactions({
    text: asText(asMap(user).mobile) || asText(txn_id),
    status: null,
    kind,
    from: null,
    to: null,
    page: 1,
  });
  const row = asList(data)
    .map(asMap)
    .find((one) => one.kind === kind && asId(one.row_id) === id);
  return asFlag(row?.is_deleted) ? 'REMOVED' : asText(row?.status);
}
