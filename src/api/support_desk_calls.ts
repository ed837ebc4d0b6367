/*
 * Defines the admin calls for tickets and adds them to Api as a side effect of being loaded, so a
 * user of these calls must import this module somewhere.
 */
import { Api } from './api';
import { get, type HttpClient, post } from './http_client';

/** The support team's side of the tickets. */
export const supportDeskCalls = ({ map, list, nothing }: HttpClient) => ({
  // A null status leaves the query out and gives plain /admin/tickets, while 'OPEN' gives
  // /admin/tickets?status=OPEN.
  adminTickets: (status: string | null) => list(get('/admin/tickets', { status })),
  adminTicket: (id: number) => map(get(`/admin/tickets/${id}`)),
  adminReplyTicket: (id: number, text: string) =>
    map(post(`/admin/tickets/${id}/reply`, { body: text })),
  adminTicketSms: (id: number, text: string) =>
    map(post(`/admin/tickets/${id}/sms`, { body: text })),
  adminTicketStatus: (id: number, status: string) =>
    nothing(post(`/admin/tickets/${id}/status`, { status })),
});

/**
 * Gives the compiler the calls that Api.add puts in at run time; the two must stay together.
 */
declare module './api' {
  interface Calls extends ReturnType<typeof supportDeskCalls> {}
}

Api.add(supportDeskCalls);
