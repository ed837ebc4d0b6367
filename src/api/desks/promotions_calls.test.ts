import { testCalls } from '../scripted';
import { promotionsCalls } from './promotions_calls';

// biome-ignore format: one call a line
testCalls(promotionsCalls, [
  ['GET /admin/promos', (api) => api.adminPromos(), [{ id: 1 }]],
  ['POST /admin/promos {"title":"a"}', (api) => api.adminSavePromo({ title: 'a' }, null)],
  ['POST /admin/promos/4 {"is_active":false}', (api) => api.adminSavePromo({ is_active: false }, 4)],
  ['DELETE /admin/promos/4', (api) => api.adminDeletePromo(4), {}, undefined],
  ['GET /admin/notifications', (api) => api.adminNotifications(), [{ title: 'a' }]],
  ['POST /admin/notifications {"title":"a","body":"b"}', (api) => api.adminSendNotification('a', 'b'), {}, undefined],
  ['POST /admin/notifications {"title":"a"}', (api) => api.adminSendNotification('a', ''), {}, undefined],
]);
