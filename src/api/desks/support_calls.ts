/*
 * Turns support-desk actions on tickets into requests under /admin/tickets and hands each to the
 * client method that checks the reply's shape. A null status is left out of the query, so the list
 * is then asked for unfiltered.
 */
import { Api } from '../api';
import { get, post } from '../http_client';

/** The support team's side of the tickets. */
export const supportCalls = ({ client: { map, list, nothing } }: Api) => ({
  adminTickets: (status: string | null) => list(get('/admin/tickets', { status })),
  adminTicket: (id: number) => map(get(`/admin/tickets/${id}`)),
  adminReplyTicket: (id: number, text: string) =>
    map(post(`/admin/tickets/${id}/reply`, { body: text })),
  adminTicketSms: (id: number, text: string) =>
    map(post(`/admin/tickets/${id}/sms`, { body: text })),
  adminTicketStatus: (id: number, status: string) =>
    nothing(post(`/admin/tickets/${id}/status`, { status })),
});

export const SupportDeskApi = supportCalls(Api.I);
