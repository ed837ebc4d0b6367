import { get, type HttpClient, post } from './http_client';
import { needWhole } from './shape';

/** A student's own pages outside the exams. */
export const studentCalls = ({ map, nothing }: HttpClient) => ({
  notifications: () => map(get('/notifications')),
  markNotificationsRead: () => nothing(post('/notifications/read')),
  notificationUnread: async () =>
    needWhole((await map(get('/notifications/unread-count'))).unread ?? 0, 'unread'),
});
