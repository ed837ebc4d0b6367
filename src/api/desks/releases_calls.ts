import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post, remove } from '../http_client';

/** Builds of the Android client that administrators announce; `AppApi` asks for the newest. */
export const releasesCalls = ({ client: { list, map, nothing } }: Api) => ({
  adminAppReleases: () => list(get('/admin/app-releases')),
  adminAddAppRelease: (release: JsonMap) => map(post('/admin/app-releases', release)),
  adminDeleteAppRelease: (id: number) => nothing(remove(`/admin/app-releases/${id}`)),
});

export const ReleasesDeskApi = releasesCalls(Api.I);
