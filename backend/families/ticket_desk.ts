/*
 * Lets administrators list tickets, read one, answer it, record an SMS for it and set its status.
 * Requests that name a ticket go through `asked`, which calls for the administrator first and then
 * finds the ticket, before anything is changed. What changes is the ticket object in the world
 * itself.
 */
import { refuse } from '../refusal';
import { type Asked, administrator, body, family, text } from '../request';
import { say } from '../world/tickets';
import { deskReply, messagesReply, wordsOf } from './ticket_reply';

/** The support team's side of the tickets. */
export const ticketDesk = family();

function asked(c: Asked) {
  const admin = administrator(c);
  // An id that is no number becomes NaN, which equals no id, and so ends in the 404.
  const ticket = c.var.world.tickets.find(({ id }) => id === Number(c.req.param('id')));
  return { admin, ticket: ticket ?? refuse(404, 'টিকিটটি পাওয়া যায়নি।') };
}

ticketDesk.get('/admin/tickets', (c) => {
  administrator(c);
  const { world } = c.var;
  const status = c.req.query('status');
  const wanted = world.tickets.filter((ticket) => !status || ticket.status === status);
  return c.json(wanted.map((ticket) => deskReply(world, ticket)).reverse());
});

ticketDesk.get('/admin/tickets/:id', (c) => {
  const { world } = c.var;
  const { ticket } = asked(c);
  return c.json({ ...deskReply(world, ticket), messages: messagesReply(world, ticket) });
});

ticketDesk.post('/admin/tickets/:id/reply', async (c) => {
  const { world } = c.var;
  const { admin, ticket } = asked(c);
  say(world, ticket, { personId: admin.id, byTeam: true, body: await wordsOf(c) });
  return c.json(deskReply(world, ticket));
});

ticketDesk.post('/admin/tickets/:id/sms', async (c) => {
  const { ticket } = asked(c);
  // Kept apart from the messages: `say` is not called here, and the status stays as it is.
  ticket.smsCopies.push(await wordsOf(c));
  return c.json({ message: 'SMS পাঠানো হয়েছে।' });
});

ticketDesk.post('/admin/tickets/:id/status', async (c) => {
  const { ticket } = asked(c);
  const status = text((await body(c)).status);
  if (!['OPEN', 'ANSWERED', 'CLOSED'].includes(status)) refuse(422, 'এমন কোনো অবস্থা নেই।');
  ticket.status = status;
  return c.json({});
});
