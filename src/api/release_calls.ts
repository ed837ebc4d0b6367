import { Api } from './api';
import { get } from './http_client';

export const releaseCalls = ({ client: { map } }: Api) => ({
  /** Whether there is a newer client than the build with this number. */
  appVersion: (code: number) => map(get('/app-version', { code, platform: 'android' })),
});

export const ReleaseApi = releaseCalls(Api.I);
