import { SupportDeskApi } from '../api/desks/support_calls';
import { SupportApi } from '../api/support_calls';
import { asFlag, asList, asMap, asText, type JsonMap } from '../util/parse';
import { newRow, SureRequest } from '../util/sure_request';

interface Question {
  subject: string;
  text: string;
  category: string;
}

/** Sends a new ticket. After a lost reply it has arrived if it stands among the student's own. */
export const newTicket = () =>
  new SureRequest(
    ({ subject, text, category }: Question) => SupportApi.createTicket(subject, text, category),
    newRow<Question>(SupportApi.myTickets, ['subject']),
  );

/** What a student, or the team, adds to a ticket: it has arrived when they say it once more than before. */
export function ticketMessage(id: number, byTeam: boolean) {
  const [read, send] = byTeam
    ? [SupportDeskApi.adminTicket, SupportDeskApi.adminReplyTicket]
    : [SupportApi.ticket, SupportApi.replyTicket];
  return new SureRequest((text: string) => send(id, text), {
    read: async () => asList((await read(id)).messages).map(asMap),
    find: (text, now, before) => {
      const isIt = ({ is_admin, body }: JsonMap) =>
        asFlag(is_admin) === byTeam && asText(body).trim() === text;
      const count = (messages: JsonMap[]) => messages.filter(isIt).length;
      if (!before) return count(now) > 0 ? 'maybe' : null;
      return count(now) > count(before) || null;
    },
  });
}
