import { testCalls } from '../scripted';
import { overviewCalls } from './overview_calls';

// biome-ignore format: one call a line
testCalls(overviewCalls, [
  ['GET /admin/overview', (api) => api.adminOverview()],
  ['GET /admin/overview', (api) => api.adminOverview(), [], TypeError],
]);
