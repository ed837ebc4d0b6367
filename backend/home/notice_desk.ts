/*
 * Lists the latest notices to everybody and sends new ones. Both work on the same `notices` of the
 * world from which students get theirs, so a notice sent here is in their next answer.
 */
import { refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import { sendNotice } from './notices';

/** How many notices are listed. */
const LATEST = 30;

/** Notices to everybody. */
export const noticeDesk = adminFamily();

noticeDesk.get('/notifications', (c) => {
  const toAll = c.var.world.notices.filter(({ personId }) => personId === null);
  const newestFirst = toAll.toSorted((a, b) => b.createdAt - a.createdAt);
  return c.json(
    newestFirst.slice(0, LATEST).map(({ title, body, type, createdAt }) => ({
      title,
      body: body || null,
      type,
      created_at: new Date(createdAt).toISOString(),
    })),
  );
});

noticeDesk.post('/notifications', async (c) => {
  const sent = await body(c);
  const title = text(sent.title).trim() || refuseField('title', 'শিরোনাম দিন।');
  // Without a `personId`, the notice takes the default null and goes to everybody.
  sendNotice(c.var.world, { title, body: text(sent.body).trim() });
  return c.json({});
});
