import { ago } from '../../src/util/dates';
import { refuse } from '../refusal';
import { type Asked, body, text } from '../request';
import type { World } from '../world';
import type { Ticket } from './tickets';

/** A ticket as the lists show it. */
export const ticketReply = (world: World, ticket: Ticket) => ({
  id: ticket.id,
  subject: ticket.subject,
  category: ticket.category,
  status: ticket.status,
  messages_count: ticket.messages.length,
  unread: ticket.messages.slice(ticket.seen).filter(({ byTeam }) => byTeam).length,
  ago: agoLabel(world, ticket.messages.at(-1)?.at),
});

/** A ticket as the team's lists show it, who also see whose it is. */
export function deskReply(world: World, ticket: Ticket) {
  const person = world.people.find(({ id }) => id === ticket.personId);
  return {
    ...ticketReply(world, ticket),
    user: person && { name: person.name, mobile: person.mobile },
    user_seen_label: agoLabel(world, ticket.seenAt),
  };
}

export const messagesReply = (world: World, { messages }: Ticket) =>
  messages.map((message) => ({
    id: message.id,
    body: message.body,
    author: world.people.find(({ id }) => id === message.personId)?.name,
    is_admin: message.byTeam,
    ago: agoLabel(world, message.at),
  }));

/** The words of a new message; there must be some. */
export async function wordsOf(c: Asked): Promise<string> {
  return text((await body(c)).body).trim() || refuse(422, 'কিছু লিখুন।');
}

const agoLabel = (world: World, at: number | null | undefined) =>
  at ? ago(new Date(at), new Date(world.now())) : null;
