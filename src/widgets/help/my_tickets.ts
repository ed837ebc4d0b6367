import { SupportApi } from '../../api/support_calls';
import { asInt, asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { Value } from '../../util/value';

/** The student's tickets with an answer that they have not read, as far as we know: their ids. */
export const answeredTickets = new Value<readonly number[]>([]);

export const hasNewAnswer = (ticket: JsonMap): boolean => (asInt(ticket.unread) ?? 0) > 0;

export async function readMyTickets(): Promise<RecordMap[]> {
  const tickets = asRecords(await SupportApi.myTickets());
  answeredTickets.now = tickets.filter(hasNewAnswer).map(({ id }) => id);
  return tickets;
}

/** One of them with its messages, which the student has read with that. */
export async function readMyTicket(id: number): Promise<JsonMap> {
  const ticket = await SupportApi.ticket(id);
  answeredTickets.now = answeredTickets.now.filter((answered) => answered !== id);
  return ticket;
}
