import { Value } from '../util/value';
import { Api } from './api';
import { ask, get } from './http_client';
import { needWhole } from './shape';

/** The messages behind the bell. */
export function notificationCalls({ client: { map, nothing } }: Api) {
  /** So often they have been read: who counted the unread ones before counts them again. */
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
