import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { ask, get, post, remove } from '../http_client';

/** Who may use the console. */
export const adminsCalls = ({ client: { map, nothing } }: Api) => ({
  // Each change of administrators needs the own password of whoever makes it.
  adminAdmins: () => map(get('/admin/admins')),
  adminAdminLookup: (contact: string) => map(ask('/admin/admins/lookup', { contact })),
  adminAdminGrant: (userId: number, currentPassword: string) =>
    map(post('/admin/admins', { user_id: userId, current_password: currentPassword })),
  adminAdminCreate: (administrator: JsonMap) => map(post('/admin/admins/create', administrator)),
  adminAdminRevoke: (id: number, currentPassword: string) =>
    nothing(remove(`/admin/admins/${id}`, { current_password: currentPassword })),
});

export const AdminsDeskApi = adminsCalls(Api.I);
