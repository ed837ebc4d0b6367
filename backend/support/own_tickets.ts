/*
 * Serves a signed-in person's own tickets: listing them, opening one, reading one with its
 * messages, and replying. The two routes that name a ticket go through `mine`, which searches only
 * among the caller's tickets, so somebody else's id is answered just like an id that does not
 * exist.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, body, family, signedIn, text } from '../request';
import { messagesReply, ticketReply, wordsOf } from './ticket_reply';
import { openTicket, say, see } from './tickets';

/** A student's own questions to the support team. */
export const ownTickets = family();

function mine(c: Asked) {
  const me = signedIn(c);
  const own = c.var.world.tickets.filter(({ personId }) => personId === me.id);
  return recordById(own, c.req.param('id'), 'টিকিটটি পাওয়া যায়নি।');
}

ownTickets.get('/tickets', (c) => {
  const { world } = c.var;
  const me = signedIn(c);
  const own = world.tickets.filter(({ personId }) => personId === me.id);
  return c.json(own.map((ticket) => ticketReply(world, ticket)).reverse());
});

ownTickets.post('/tickets', async (c) => {
  const { world } = c.var;
  const personId = signedIn(c).id;
  const sent = await body(c);
  const subject = text(sent.subject).trim();
  // A subject of blanks alone is trimmed to nothing and refused before a ticket is opened.
  if (!subject) refuse(422, 'বিষয় লিখুন।');
  const own = { personId, subject, category: text(sent.category) || 'OTHER' };
  return c.json(ticketReply(world, openTicket(world, own, await wordsOf(c))));
});

ownTickets.get('/tickets/:id', (c) => {
  const { world } = c.var;
  const ticket = mine(c);
  see(world, ticket);
  return c.json({ ...ticketReply(world, ticket), messages: messagesReply(world, ticket) });
});

ownTickets.post('/tickets/:id/reply', async (c) => {
  const { world } = c.var;
  const ticket = mine(c);
  // The writer can be read off the ticket, since `mine` has already matched its `personId` to the
  // caller.
  say(world, ticket, { personId: ticket.personId, byTeam: false, body: await wordsOf(c) });
  return c.json(ticketReply(world, ticket));
});
