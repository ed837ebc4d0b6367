import { Value } from '../util/value';
import { Api } from './api';
import { ask, get } from './http_client';
import { needWhole } from './shape';

/** The messages behind the bell. */
export function notificationCalls({ client: { map, nothing } }: Api) {
  /**
   * How often notifications have been read: whoever shows the number of unread ones counts anew when this
   * changes.
   */
  const timesRead = new Value(0);
  return {
    timesRead,
    notifications: () => map(get('/notifications')),
    markNotificationsRead: async () => {
      await nothing(ask('/notifications/read'));
      timesRead.now += 1;
    },
    notificationUnread: async () =>
      needWhole((await map(get('/notifications/unread-count'))).unread ?? 0, 'unread'),
  };
}

export const NotificationApi = notificationCalls(Api.I);
