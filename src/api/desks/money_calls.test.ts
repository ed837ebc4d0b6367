/*
 * Checks the requests for the payment list, and that deleting and restoring a payment answer
 * nothing, whatever the backend replies.
 */
import { testCalls } from '../scripted';
import { moneyCalls } from './money_calls';

/**
 * No filter at all: the blank text is trimmed away and the nulls drop out, which leaves page=1 and
 * per_page=25.
 */
const ALL = { text: ' ', status: null, kind: null, from: null, to: null, page: 1 };
const MARCH = { from: '2026-03-05', to: '2026-03-09' };

// biome-ignore format: one call a line
testCalls(moneyCalls, [
  ['GET /admin/transactions?page=1&per_page=25', (api) => api.adminTransactions(ALL)],
  ['GET /admin/transactions?status=PENDING&kind=PLAN&page=1&per_page=25', (api) => api.adminTransactions({ ...ALL, status: 'PENDING', kind: 'PLAN' })],
  ['GET /admin/transactions?q=CK5&from=2026-03-05&to=2026-03-09&page=3&per_page=25', (api) => api.adminTransactions({ ...ALL, ...MARCH, text: ' CK5 ', page: 3 })],
  ['POST /admin/transactions/COURSE/7/delete {"note":"ডেমো"}', (api) => api.adminDeleteTransaction('COURSE', 7, ' ডেমো '), {}, undefined],
  ['POST /admin/transactions/PLAN/7/restore', (api) => api.adminRestoreTransaction('PLAN', 7), 'ok', undefined],
]);
