/*
 * Builds the calls for a person's own tickets and for problem reports. Each one hands its pending
 * request to the client's map or list, depending on the shape of reply it expects. SupportApi
 * binds them to the shared Api.I, while a test can pass an Api of its own.
 */
import type { JsonMap } from '../util/parse';
import { Api } from './api';
import { get, given, post } from './http_client';

interface ProblemReport {
  message: string;
  category: string;
  subject?: string | null;
  examId?: number | null;
  questionId?: number | null;
  contact?: string;
  /** Where the reporter was. */
  context: JsonMap;
}

/** Tickets, as those see them who ask for help, and reports of a fault. */
export const supportCalls = ({ client: { map, list } }: Api) => ({
  myTickets: () => list(get('/tickets')),
  ticket: (id: number) => map(get(`/tickets/${id}`)),
  createTicket: (subject: string, text: string, category: string) =>
    map(post('/tickets', { subject, body: text, category })),
  replyTicket: (id: number, text: string) => map(post(`/tickets/${id}/reply`, { body: text })),
  // An empty subject or contact becomes null first, so that given leaves it out of the body just
  // like an id that is missing.
  sendReport: (report: ProblemReport) =>
    map(
      post(
        '/reports',
        given({
          message: report.message,
          category: report.category,
          subject: report.subject || null,
          exam_event_id: report.examId,
          question_id: report.questionId,
          contact: report.contact || null,
          context: report.context,
        }),
      ),
    ),
});

export const SupportApi = supportCalls(Api.I);
