import { progressCalls } from './progress_calls';
import { testCalls } from './scripted';

// biome-ignore format: one call a line
testCalls(progressCalls, [
  ['GET /progress', (api) => api.progress(), []],
  ['GET /stats/summary', (api) => api.statsSummary()],
  ['GET /streak', (api) => api.streak()],
]);
