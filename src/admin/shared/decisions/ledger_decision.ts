import { MoneyDeskApi } from '../../../api/desks/money_calls';
import { asFlag, asId, asList, asMap, asText, type RecordMap } from '../../../util/parse';

export type Kind = 'PLAN' | 'COURSE' | 'CONTENT';

/**
 * Reads in the ledger what was decided about a payment, as it has just left the list of those that wait.
 * Empty where it is not found.
 */
export async function decidedInLedger(
  kind: Kind,
  { id, user, txn_id }: RecordMap,
): Promise<string> {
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

const WORDS = new Map([
  ['APPROVED', 'অনুমোদিত ✓'],
  ['COURSE APPROVED', 'অনুমোদন হয়েছে — কোর্সটি খুলে গেছে'],
  ['REJECTED', 'বাতিল করা হয়েছে'],
  ['COURSE REJECTED', 'অনুরোধ বাতিল করা হয়েছে'],
  ['REMOVED', 'খাতা থেকে সরানো হয়েছে'],
]);

/** What was decided about a payment, in words. */
export const decidedWords = (kind: Kind, decided: string): string =>
  WORDS.get(`${kind} ${decided}`) ?? WORDS.get(decided) ?? 'আগেই সিদ্ধান্ত নেওয়া হয়েছে';
