/*
 * Serves a person's notices, their unread count, and the request that marks them as read. All
 * three go through `mine`, which asks for the signed-in person and picks that person's notices
 * from the world. Reading is recorded on the notice itself, by adding the person's id to `readBy`.
 */
import { type Asked, family, signedIn } from '../request';

/** What the bell shows. */
export const notifications = family();

const mine = (c: Asked) => {
  const me = signedIn(c);
  // A null `personId` stands for everybody: it is replaced by the asker's own id, so the
  // comparison holds.
  const notices = c.var.world.notices.filter(({ personId }) => (personId ?? me.id) === me.id);
  return { me, notices };
};

notifications.get('/notifications', (c) => {
  const { me, notices } = mine(c);
  const newestFirst = notices.toSorted((a, b) => b.createdAt - a.createdAt);
  return c.json({
    items: newestFirst.map((notice) => ({
      id: notice.id,
      title: notice.title,
      body: notice.body,
      type: notice.type,
      created_at: new Date(notice.createdAt).toISOString(),
      is_read: notice.readBy.includes(me.id),
      written_exam_id: notice.writtenExamId,
    })),
  });
});

notifications.get('/notifications/unread-count', (c) => {
  const { me, notices } = mine(c);
  return c.json({ unread: notices.filter(({ readBy }) => !readBy.includes(me.id)).length });
});

notifications.post('/notifications/read', (c) => {
  const { me, notices } = mine(c);
  for (const { readBy } of notices) if (!readBy.includes(me.id)) readBy.push(me.id);
  return c.json({});
});
