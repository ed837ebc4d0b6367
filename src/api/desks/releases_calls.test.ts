import { testCalls } from '../scripted';
import { releasesCalls } from './releases_calls';

// biome-ignore format: one call a line
testCalls(releasesCalls, [
  ['GET /admin/app-releases', (api) => api.adminAppReleases(), [{ id: 1 }]],
  ['POST /admin/app-releases {"version_code":46}', (api) => api.adminAddAppRelease({ version_code: 46 })],
  ['DELETE /admin/app-releases/4', (api) => api.adminDeleteAppRelease(4), {}, undefined],
]);
