/*
 * Lets an administrator list what people wrote back, mark a message as handled or record an answer
 * to it. The handlers work on the replies held in the world and answer with the same wire form, in
 * which times are ISO strings. A reply stays pending until it has either an answer or a handled
 * mark.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import { isWhatsappOn } from '../settings/whatsapp';
import { isPending, type Reply } from './replies';

/** What people write back. */
export const replyDesk = adminFamily();

const moment = (at: number | null) => (at === null ? null : new Date(at).toISOString());

const told = (reply: Reply) => ({
  id: reply.id,
  name: reply.name,
  phone: reply.phone,
  received_at: moment(reply.at),
  original: reply.original === null ? null : { message: reply.original },
  is_text: reply.attachment === null,
  type_label: reply.attachment ?? 'লেখা',
  body: reply.text || null,
  pending: isPending(reply),
  answered_at: moment(reply.answeredAt),
  handled_at: moment(reply.handledAt),
});

const pendingIn = (c: Asked) => c.var.world.replies.filter(isPending).length;

const replyOf = (c: Asked, id: string): Reply =>
  recordById(c.var.world.replies, id, 'বার্তাটি আর নেই।');

replyDesk.get('/whatsapp/replies', (c) => {
  const { replies, whatsapp } = c.var.world;
  const isAll = c.req.query('filter') === 'all';
  // The filter makes a new array, so sorting it leaves the stored order alone. The pending count
  // covers all replies, not just the 200 rows sent.
  const shown = replies.filter((reply) => isAll || isPending(reply)).sort((a, b) => b.at - a.at);
  return c.json({
    rows: shown.slice(0, 200).map(told),
    pending: pendingIn(c),
    connected: isWhatsappOn(whatsapp),
  });
});

replyDesk.get('/whatsapp/replies/badge', (c) => c.json({ pending: pendingIn(c) }));

replyDesk.post('/whatsapp/replies/:id/handled', async (c) => {
  const { handled } = await body(c);
  const reply = replyOf(c, c.req.param('id'));
  // Marking twice keeps the first time; anything but true clears the mark.
  reply.handledAt = handled === true ? (reply.handledAt ?? c.var.world.now()) : null;
  return c.json(told(reply));
});

replyDesk.post('/whatsapp/replies/:id/respond', async (c) => {
  const { world } = c.var;
  const answer = text((await body(c)).text).trim();
  const reply = replyOf(c, c.req.param('id'));
  // Both refusals come before the write, so a refused answer leaves the reply pending.
  if (!answer) refuse(422, 'জবাব লিখুন।');
  if (!isWhatsappOn(world.whatsapp)) refuse(409, 'WhatsApp CRM চালু নেই — জবাব যায়নি।');
  Object.assign(reply, { answer, answeredAt: world.now() });
  return c.json(told(reply));
});
