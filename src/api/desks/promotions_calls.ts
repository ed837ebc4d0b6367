import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post, remove } from '../http_client';

/** What administrators show and tell to everybody. */
export const promotionsCalls = ({ client: { list, map, nothing } }: Api) => ({
  adminPromos: () => list(get('/admin/promos')),
  /** Changes only what the map holds, or without an id makes a new one. */
  adminSavePromo: (promo: JsonMap, id: number | null) =>
    map(post(id === null ? '/admin/promos' : `/admin/promos/${id}`, promo)),
  adminDeletePromo: (id: number) => nothing(remove(`/admin/promos/${id}`)),

  adminNotifications: () => list(get('/admin/notifications')),
  /** Reaches everybody at once. */
  adminSendNotification: (title: string, body: string) =>
    nothing(post('/admin/notifications', { title, body: body || undefined })),
});

export const PromotionsDeskApi = promotionsCalls(Api.I);
