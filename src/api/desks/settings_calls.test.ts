import { testCalls } from '../scripted';
import { settingsCalls } from './settings_calls';

// biome-ignore format: one call a line
testCalls(settingsCalls, [
  ['GET /admin/locks', (api) => api.adminLocks()],
  ['POST /admin/locks/feature/ai_tutor {"is_locked":true}', (api) => api.adminSetFeatureLock('ai_tutor', true), { is_locked: true }, true],
  ['POST /admin/locks/track/4 {"is_locked":false}', (api) => api.adminSetTrackLock(4, false), { is_locked: 1 }, false],
  ['POST /admin/locks/track/4/doc {"is_doc_visible":false}', (api) => api.adminSetTrackDocVisible(4, false), {}, false],
]);
