import { appCalls } from './app_calls';
import { testCalls } from './scripted';

// biome-ignore format: one call a line
testCalls(appCalls, [
  ['GET /app-version?code=7&platform=android', (api) => api.appVersion(7), { mandatory: true }, { mandatory: true }],
  ['GET /app-locks', (api) => api.appLocks()],
]);
