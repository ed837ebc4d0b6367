import { testCalls } from '../scripted';
import { repliesCalls } from './replies_calls';

// biome-ignore format: one call a line
testCalls(repliesCalls, [
  ['GET /admin/whatsapp/replies?filter=all', (api) => api.adminWhatsappReplies('all')],
  ['POST /admin/whatsapp/replies/4/handled {"handled":false}', (api) => api.adminWhatsappReplyHandled(4, false)],
  ['POST /admin/whatsapp/replies/4/respond {"text":"a"}', (api) => api.adminWhatsappReplyRespond(4, 'a')],
]);
