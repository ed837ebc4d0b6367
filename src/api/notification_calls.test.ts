/*
 * Runs the notification calls against a scripted backend, checking the request sent and the
 * outcome. A null count reads as 0, while the text '3' fails with a TypeError instead of being
 * converted.
 */
import { notificationCalls } from './notification_calls';
import { testCalls } from './scripted';

const unread = 'GET /notifications/unread-count';

// biome-ignore format: one call a line
testCalls(notificationCalls, [
  ['GET /notifications', (api) => api.notifications(), { items: [] }],
  ['POST /notifications/read', (api) => api.markNotificationsRead(), null, undefined],
  [unread, (api) => api.notificationUnread(), { unread: 3 }, 3],
  [unread, (api) => api.notificationUnread(), { unread: null }, 0],
  [unread, (api) => api.notificationUnread(), { unread: '3' }, TypeError],
]);
