/*
 * Runs the support desk's calls against scripted replies and checks the one request each sends.
 * The bare import of support_desk_calls is needed, because loading that module is what adds the
 * admin calls to Api.
 */
import { expect, test } from 'vitest';
import { outcomeOf, type Row } from './scripted';
import './support_desk_calls';

// biome-ignore format: one call a line
const rows: Row[] = [
  ['GET /admin/tickets', (api) => api.adminTickets(null), [7], [7]],
  ['GET /admin/tickets?status=OPEN', (api) => api.adminTickets('OPEN'), {}, TypeError],
  ['GET /admin/tickets/4', (api) => api.adminTicket(4)],
  ['POST /admin/tickets/4/reply {"body":"b"}', (api) => api.adminReplyTicket(4, 'b')],
  ['POST /admin/tickets/4/sms {"body":"b"}', (api) => api.adminTicketSms(4, 'b')],
  ['POST /admin/tickets/4/status {"status":"CLOSED"}', (api) => api.adminTicketStatus(4, 'CLOSED'), 'ok'],
];

test.each(rows)('%s', async (request, call, reply, expected) => {
  const { sent, result } = await outcomeOf(call, reply);
  expect(sent).toEqual([request]);
  // Rows without a fourth entry check their request alone. The row with the reply {} expects
  // TypeError, as list refuses a reply that is no list.
  if (expected) expect(result).toEqual(expected);
});
