import { inAddress } from '../../util/address';
import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post } from '../http_client';

/** What administrators set for the whole service. */
export const settingsCalls = ({ client: { map } }: Api) => {
  /** Sends one switch, and answers whether it is on now. */
  const turn = async (path: string, key: string, on: boolean) =>
    ((await map(post(path, { [key]: on }))) as JsonMap)[key] === true;
  return {
    adminLocks: () => map(get('/admin/locks')),
    adminSetFeatureLock: (key: string, locked: boolean) =>
      turn(`/admin/locks/feature/${inAddress(key)}`, 'is_locked', locked),
    adminSetTrackLock: (id: number, locked: boolean) =>
      turn(`/admin/locks/track/${id}`, 'is_locked', locked),
    adminSetTrackDocVisible: (id: number, visible: boolean) =>
      turn(`/admin/locks/track/${id}/doc`, 'is_doc_visible', visible),
  };
};

export const SettingsDeskApi = settingsCalls(Api.I);
