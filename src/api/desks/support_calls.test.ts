import { testCalls } from '../scripted';
import { supportCalls } from './support_calls';

// biome-ignore format: one call a line
testCalls(supportCalls, [
  ['GET /admin/tickets', (api) => api.adminTickets(null), [7], [7]],
  ['GET /admin/tickets?status=OPEN', (api) => api.adminTickets('OPEN'), {}, TypeError],
  ['GET /admin/tickets/4', (api) => api.adminTicket(4)],
  ['POST /admin/tickets/4/reply {"body":"b"}', (api) => api.adminReplyTicket(4, 'b')],
  ['POST /admin/tickets/4/sms {"body":"b"}', (api) => api.adminTicketSms(4, 'b')],
  ['POST /admin/tickets/4/status {"status":"CLOSED"}', (api) => api.adminTicketStatus(4, 'CLOSED'), 'ok', undefined],
]);
