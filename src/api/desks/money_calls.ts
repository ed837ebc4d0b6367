import { Api } from '../api';
import { get, post } from '../http_client';

/** Which payments are asked for; null where all count. */
export interface LedgerQuery {
  text: string;
  status: string | null;
  kind: string | null;
  /** Days as 2026-03-05. */
  from: string | null;
  to: string | null;
  page: number;
}

/** Every payment that was made, for whatever it was. A row's id counts only within its kind. */
export const moneyCalls = ({ client: { map, nothing } }: Api) => ({
  adminTransactions: ({ text, status, kind, from, to, page }: LedgerQuery) =>
    map(
      get('/admin/transactions', {
        q: text.trim() || null,
        status,
        kind,
        from,
        to,
        page,
        per_page: 25,
      }),
    ),
  /** Takes a payment out of all totals. It stays on the list. */
  adminDeleteTransaction: (kind: string, rowId: number, note: string) =>
    nothing(post(`/admin/transactions/${kind}/${rowId}/delete`, { note: note.trim() })),
  adminRestoreTransaction: (kind: string, rowId: number) =>
    nothing(post(`/admin/transactions/${kind}/${rowId}/restore`)),
});

export const MoneyDeskApi = moneyCalls(Api.I);
