/*
 * Gives the support team every ticket, whoever opened it: to list, read, answer, note an SMS on,
 * or set to another status. Each route that names a ticket finds it through `ticketOf` first, so
 * an unknown id is refused before the body is read.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import { deskReply, messagesReply, wordsOf } from './ticket_reply';
import { say } from './tickets';

/** The support team's side of the tickets. */
export const ticketDesk = adminFamily();

const ticketOf = (c: Asked) =>
  recordById(c.var.world.tickets, c.req.param('id'), 'টিকিটটি পাওয়া যায়নি।');

ticketDesk.get('/tickets', (c) => {
  const { world } = c.var;
  const status = c.req.query('status');
  const wanted = world.tickets.filter((ticket) => !status || ticket.status === status);
  return c.json(wanted.map((ticket) => deskReply(world, ticket)).reverse());
});

ticketDesk.get('/tickets/:id', (c) => {
  const { world } = c.var;
  const ticket = ticketOf(c);
  return c.json({ ...deskReply(world, ticket), messages: messagesReply(world, ticket) });
});

ticketDesk.post('/tickets/:id/reply', async (c) => {
  const { world, admin } = c.var;
  const ticket = ticketOf(c);
  // `byTeam` marks the answer as the team's, under the id of the admin who wrote it.
  say(world, ticket, { personId: admin.id, byTeam: true, body: await wordsOf(c) });
  return c.json(deskReply(world, ticket));
});

ticketDesk.post('/tickets/:id/sms', async (c) => {
  const ticket = ticketOf(c);
  // The text is kept in the ticket's `smsCopies`, apart from the replies that go through `say`.
  ticket.smsCopies.push(await wordsOf(c));
  return c.json({ message: 'SMS পাঠানো হয়েছে।' });
});

ticketDesk.post('/tickets/:id/status', async (c) => {
  const ticket = ticketOf(c);
  const status = text((await body(c)).status);
  // Anything outside these three is refused before the ticket is touched, and so is a missing
  // status.
  if (!['OPEN', 'ANSWERED', 'CLOSED'].includes(status)) refuse(422, 'এমন কোনো অবস্থা নেই।');
  ticket.status = status;
  return c.json({});
});
