import { Api } from './api';
import { get } from './http_client';

/** What the backend says of the client itself. */
export const appCalls = ({ client: { map } }: Api) => ({
  /** Whether there is a newer client than the build with this number. */
  appVersion: (code: number) => map(get('/app-version', { code, platform: 'android' })),
  /** The features and exam tracks that the administrators have locked. */
  appLocks: () => map(get('/app-locks')),
});

export const AppApi = appCalls(Api.I);
