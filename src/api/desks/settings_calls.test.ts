import { testCalls } from '../scripted';
import { settingsCalls } from './settings_calls';

// biome-ignore format: one call a line
testCalls(settingsCalls, [
  ['GET /admin/settings', (api) => api.adminSettings()],
  ['POST /admin/settings {"seat_sms_enabled":"1"}', (api) => api.adminSaveSettings({ seat_sms_enabled: '1' })],
  ['GET /admin/whatsapp', (api) => api.adminWhatsapp()],
  ['POST /admin/whatsapp {"base_url":"","types":[]}', (api) => api.adminWhatsappSetup({ baseUrl: '', apiKey: '', rate: null, types: [] })],
  ['POST /admin/whatsapp {"enabled":false,"base_url":"u","api_key":"k","rate":0,"types":["otp"]}', (api) => api.adminWhatsappSetup({ enabled: false, baseUrl: 'u', apiKey: 'k', rate: 0, types: ['otp'] })],
  ['POST /admin/whatsapp/test {"mobile":"01700000000"}', (api) => api.adminWhatsappTest('01700000000')],
  ['GET /admin/whatsapp/check?mobile=01700000000', (api) => api.adminWhatsappCheck('01700000000')],
  ['GET /admin/whatsapp/replies/badge', (api) => api.adminWhatsappRepliesBadge(), { pending: 3 }, 3],
  ['GET /admin/whatsapp/replies/badge', (api) => api.adminWhatsappRepliesBadge(), {}, 0],
  ['GET /admin/sms', (api) => api.adminSms()],
  ['POST /admin/sms {"driver":"log","sender_id":""}', (api) => api.adminSmsSetup({ driver: 'log', apiKey: '', senderId: '', rate: null })],
  ['POST /admin/sms {"driver":"gateway","api_key":"k","sender_id":"s","rate":0.35}', (api) => api.adminSmsSetup({ driver: 'gateway', apiKey: 'k', senderId: 's', rate: 0.35 })],
  ['POST /admin/sms/test {"mobile":"01700000000"}', (api) => api.adminSmsTest('01700000000')],
  ['GET /admin/sms/logs?page=1&per_page=30', (api) => api.adminSmsLogs({ search: '', status: null, type: null, from: null, to: null }, 1)],
  ['GET /admin/sms/logs?q=a&status=sent&type=otp&from=2025-03-05&to=2025-03-09&page=2&per_page=30', (api) => api.adminSmsLogs({ search: 'a', status: 'sent', type: 'otp', from: '2025-03-05', to: '2025-03-09' }, 2)],
  ['GET /admin/mail', (api) => api.adminMail()],
  ['POST /admin/mail {"host":"h","port":587,"username":"u","scheme":"smtp","from_address":"f"}', (api) => api.adminMailSetup({ host: 'h', port: 587, username: 'u', password: '', scheme: 'smtp', fromAddress: 'f' })],
  ['POST /admin/mail/test {"email":"a@example.com"}', (api) => api.adminMailTest('a@example.com')],
  ['GET /admin/telegram', (api) => api.adminTelegram()],
  ['POST /admin/telegram {"admin_chats":""}', (api) => api.adminTelegramSetup('', null)],
  ['POST /admin/telegram {"token":"1:a","admin_chats":"5"}', (api) => api.adminTelegramSetup('5', '1:a')],
  ['GET /admin/locks', (api) => api.adminLocks()],
  ['POST /admin/locks/feature/ai_tutor {"is_locked":true}', (api) => api.adminSetFeatureLock('ai_tutor', true), { is_locked: true }, true],
  ['POST /admin/locks/track/4 {"is_locked":false}', (api) => api.adminSetTrackLock(4, false), { is_locked: 1 }, false],
  ['POST /admin/locks/track/4/doc {"is_doc_visible":false}', (api) => api.adminSetTrackDocVisible(4, false), {}, false],
]);
