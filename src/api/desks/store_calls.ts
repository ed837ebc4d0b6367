/*
 * Lists, saves and deletes the store's items; saving and deleting resolve to undefined whatever
 * the reply holds.
 */
import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post, put, remove } from '../http_client';

/** What the store sells. */
export const storeDeskCalls = ({ client: { list, nothing } }: Api) => ({
  adminContent: () => list(get('/admin/content')),
  // Null creates by POST; an id such as 4 replaces by PUT at `/admin/content/4`.
  adminSaveContent: (item: JsonMap, id: number | null) =>
    nothing(id === null ? post('/admin/content', item) : put(`/admin/content/${id}`, item)),
  adminDeleteContent: (id: number) => nothing(remove(`/admin/content/${id}`)),
});

export const StoreDeskApi = storeDeskCalls(Api.I);
