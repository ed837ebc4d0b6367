/*
 * Checks the request that each support call sends, written as method, path and JSON body. The two
 * reports show both ends of the optional fields: empty strings and missing ids stay out of the
 * body, while filled ones go in under the backend's names, such as examId 7 as exam_event_id.
 */
import { testCalls } from './scripted';
import { supportCalls } from './support_calls';

const context = { screen: 's' };

// biome-ignore format: one call a line
testCalls(supportCalls, [
  ['GET /tickets', (api) => api.myTickets(), []],
  ['GET /tickets/6', (api) => api.ticket(6)],
  ['POST /tickets {"subject":"s","body":"b","category":"c"}', (api) => api.createTicket('s', 'b', 'c')],
  ['POST /tickets/6/reply {"body":"b"}', (api) => api.replyTicket(6, 'b')],
  ['POST /reports {"message":"m","category":"c","context":{"screen":"s"}}', (api) => api.sendReport({ message: 'm', category: 'c', subject: '', contact: '', context })],
  ['POST /reports {"message":"m","category":"c","subject":"s","exam_event_id":7,"question_id":5,"contact":"a","context":{"screen":"s"}}', (api) => api.sendReport({ message: 'm', category: 'c', subject: 's', examId: 7, questionId: 5, contact: 'a', context })],
]);
