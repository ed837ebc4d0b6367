/*
 * Lets a signed-in student open tickets, list and read them, and add replies. The list is filtered
 * by the asker's id, and requests for a single ticket go through `mine`, which applies the same
 * rule. The routes check the input and shape the answer, while the helpers of `world/tickets` do
 * the writing.
 */
import { refuse } from '../refusal';
import { type Asked, body, family, signedIn, text } from '../request';
import { openTicket, say, see } from '../world/tickets';
import { messagesReply, ticketReply, wordsOf } from './ticket_reply';

/** A student's own questions to the support team. */
export const tickets = family();

function mine(c: Asked) {
  const me = signedIn(c);
  const { tickets } = c.var.world;
  // The owner is part of the search, so somebody else's ticket gives the same 404 as one that does
  // not exist.
  const ticket = tickets.find(
    ({ id, personId }) => id === Number(c.req.param('id')) && personId === me.id,
  );
  return ticket ?? refuse(404, 'টিকিটটি পাওয়া যায়নি।');
}

tickets.get('/tickets', (c) => {
  const { world } = c.var;
  const me = signedIn(c);
  const own = world.tickets.filter(({ personId }) => personId === me.id);
  return c.json(own.map((ticket) => ticketReply(world, ticket)).reverse());
});

tickets.post('/tickets', async (c) => {
  const { world } = c.var;
  const personId = signedIn(c).id;
  const sent = await body(c);
  const subject = text(sent.subject).trim();
  if (!subject) refuse(422, 'বিষয় লিখুন।');
  const own = { personId, subject, category: text(sent.category) || 'OTHER' };
  // `wordsOf` is awaited before `openTicket` is called, so a failure there leaves no ticket
  // behind.
  return c.json(ticketReply(world, openTicket(world, own, await wordsOf(c))));
});

tickets.get('/tickets/:id', (c) => {
  const { world } = c.var;
  const ticket = mine(c);
  see(world, ticket);
  return c.json({ ...ticketReply(world, ticket), messages: messagesReply(world, ticket) });
});

tickets.post('/tickets/:id/reply', async (c) => {
  const { world } = c.var;
  const ticket = mine(c);
  say(world, ticket, { personId: ticket.personId, byTeam: false, body: await wordsOf(c) });
  return c.json(ticketReply(world, ticket));
});
