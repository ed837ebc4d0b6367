import { Api } from './api';
import { ask, get } from './http_client';
import { needWhole } from './shape';

/** The messages behind the bell. */
export const notificationCalls = ({ client: { map, nothing } }: Api) => ({
  notifications: () => map(get('/notifications')),
  markNotificationsRead: () => nothing(ask('/notifications/read')),
  notificationUnread: async () =>
    needWhole((await map(get('/notifications/unread-count'))).unread ?? 0, 'unread'),
});

export const NotificationApi = notificationCalls(Api.I);
