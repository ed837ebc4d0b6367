import { testCalls } from '../scripted';
import { storeDeskCalls } from './store_calls';

// biome-ignore format: one call a line
testCalls(storeDeskCalls, [
  ['GET /admin/content', (api) => api.adminContent(), [7], [7]],
  ['POST /admin/content {"title":"t","linked_item_id":null}', (api) => api.adminSaveContent({ title: 't', stock: undefined, linked_item_id: null }, null), 'ok', undefined],
  ['PUT /admin/content/4 {"title":"t"}', (api) => api.adminSaveContent({ title: 't' }, 4), 'ok', undefined],
  ['DELETE /admin/content/4', (api) => api.adminDeleteContent(4), 'ok', undefined],
]);
