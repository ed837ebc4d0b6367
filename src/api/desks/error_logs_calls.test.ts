import { testCalls } from '../scripted';
import { errorLogsCalls } from './error_logs_calls';

// biome-ignore format: one call a line
testCalls(errorLogsCalls, [
  ['GET /admin/error-logs?unresolved=1&page=1&per_page=50', (api) => api.adminErrorLogs('', true)],
  ['GET /admin/error-logs?source=CLIENT&page=1&per_page=50', (api) => api.adminErrorLogs('CLIENT', false)],
  ['POST /admin/error-logs/4/resolve {"is_resolved":true,"note":"n"}', (api) => api.adminResolveError(4, true, 'n'), 'ok', undefined],
  ['POST /admin/error-logs/4/resolve {"is_resolved":false}', (api) => api.adminResolveError(4, false, null), 'ok', undefined],
]);
