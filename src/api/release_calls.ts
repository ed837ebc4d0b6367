import { get, type HttpClient } from './http_client';

export const releaseCalls = ({ map }: HttpClient) => ({
  /** Whether there is a newer client than the build with this number. */
  appVersion: (code: number) => map(get('/app-version', { code, platform: 'android' })),
});
