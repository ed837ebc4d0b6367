import { expect, test } from 'vitest';
import { outcomeOf, type Row } from './scripted';

const unread = 'GET /notifications/unread-count';

// biome-ignore format: one call a line
const rows: Row[] = [
  ['GET /notifications', (api) => api.notifications(), { items: [] }, { items: [] }],
  ['POST /notifications/read', (api) => api.markNotificationsRead(), null],
  [unread, (api) => api.notificationUnread(), { unread: 3 }, 3],
  [unread, (api) => api.notificationUnread(), { unread: null }, 0],
  [unread, (api) => api.notificationUnread(), { unread: '3' }, TypeError],
];

test.each(rows)('%s', async (request, call, reply, expected) => {
  const { sent, result } = await outcomeOf(call, reply);
  expect(sent).toEqual([request]);
  expect(result).toEqual(expected);
});
