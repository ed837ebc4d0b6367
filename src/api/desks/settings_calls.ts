/*
 * Turns the console's settings forms into requests for the general settings, the WhatsApp, SMS,
 * mail and Telegram channels, and the locks. Most calls hand back the reply as `map` reads it; the
 * lock calls go through `turn`, which boils the reply down to one boolean, and the replies badge
 * becomes a number. Setups pass through `given`, which leaves null and undefined fields out of the
 * body but keeps empty strings, zeros, false and empty lists. `map` is taken off the client and
 * called on its own, so it can't depend on `this`.
 */
import { inAddress } from '../../util/address';
import { asInt, type JsonMap } from '../../util/parse';
import { Api } from '../api';
import { ask, get, given, post } from '../http_client';

/** What the log of text messages is narrowed by; days as 2026-01-07. */
export interface SmsFilter {
  /**
   * An empty search is left out of the query.
   */
  search: string;
  status: string | null;
  type: string | null;
  from: string | null;
  to: string | null;
}

/** What administrators set for the whole service. */
export const settingsCalls = ({ client: { map } }: Api) => {
  /** Sends one switch, and answers whether it is on now. */
  const turn = async (path: string, key: string, on: boolean) =>
    ((await map(post(path, { [key]: on }))) as JsonMap)[key] === true;
  return {
    adminSettings: () => map(get('/admin/settings')),
    adminSaveSettings: (settings: JsonMap) => map(post('/admin/settings', settings)),

    // Of every channel the stored key, password or token stays where the new one is empty.

    adminWhatsapp: () => map(get('/admin/whatsapp')),
    /** Without `enabled` it stays on or off. */
    adminWhatsappSetup: (setup: {
      /**
       * False is sent and switches the channel off; only undefined leaves the field out.
       */
      enabled?: boolean;
      /**
       * Sent even when it is empty, unlike the key.
       */
      baseUrl: string;
      apiKey: string;
      /**
       * Null leaves the rate out of the body, while 0 is sent as a rate.
       */
      rate: number | null;
      /**
       * The whole list goes each time, so an empty one is sent as `[]`.
       */
      types: readonly string[];
    }) =>
      map(
        post(
          '/admin/whatsapp',
          given({
            enabled: setup.enabled,
            base_url: setup.baseUrl,
            api_key: setup.apiKey || null,
            rate: setup.rate,
            types: setup.types,
          }),
        ),
      ),
    adminWhatsappTest: (mobile: string) => map(ask('/admin/whatsapp/test', { mobile })),
    adminWhatsappCheck: (mobile: string) => map(get('/admin/whatsapp/check', { mobile })),
    /** How many customers wait for an answer. */
    adminWhatsappRepliesBadge: async () => {
      const { pending } = await map(get('/admin/whatsapp/replies/badge'));
      // A reply without a usable count gives 0: `{}` becomes 0, `{ pending: 3 }` becomes 3.
      return asInt(pending) ?? 0;
    },

    adminSms: () => map(get('/admin/sms')),
    adminSmsSetup: (setup: {
      driver: string;
      apiKey: string;
      /**
       * An empty sender is sent as `""`, not left out.
       */
      senderId: string;
      rate: number | null;
    }) =>
      map(
        post(
          '/admin/sms',
          given({
            driver: setup.driver,
            api_key: setup.apiKey || null,
            sender_id: setup.senderId,
            rate: setup.rate,
          }),
        ),
      ),
    adminSmsTest: (mobile: string) => map(post('/admin/sms/test', { mobile })),
    // Pages hold 30 rows; null filters drop out, so a bare first page is `page=1&per_page=30`.
    adminSmsLogs: ({ search, status, type, from, to }: SmsFilter, page: number) =>
      map(
        get('/admin/sms/logs', { q: search || null, status, type, from, to, page, per_page: 30 }),
      ),

    adminMail: () => map(get('/admin/mail')),
    adminMailSetup: (setup: {
      host: string;
      port: number;
      username: string;
      password: string;
      scheme: string;
      fromAddress: string;
    }) =>
      map(
        post(
          '/admin/mail',
          given({
            host: setup.host,
            port: setup.port,
            username: setup.username,
            password: setup.password || null,
            scheme: setup.scheme,
            from_address: setup.fromAddress,
          }),
        ),
      ),
    adminMailTest: (email: string) => map(ask('/admin/mail/test', { email })),

    adminTelegram: () => map(get('/admin/telegram')),
    // A null token drops out of the body, but an empty `adminChats` still goes out as `""`.
    adminTelegramSetup: (adminChats: string, token: string | null) =>
      map(post('/admin/telegram', given({ token, admin_chats: adminChats }))),

    adminLocks: () => map(get('/admin/locks')),
    // The key is text, so it passes through `inAddress` before it joins the path; the ids below
    // are numbers and go in directly.
    adminSetFeatureLock: (key: string, locked: boolean) =>
      turn(`/admin/locks/feature/${inAddress(key)}`, 'is_locked', locked),
    // Only a literal true counts as locked: a reply of `{ is_locked: 1 }` gives false.
    adminSetTrackLock: (id: number, locked: boolean) =>
      turn(`/admin/locks/track/${id}`, 'is_locked', locked),
    // A reply without `is_doc_visible` gives false too.
    adminSetTrackDocVisible: (id: number, visible: boolean) =>
      turn(`/admin/locks/track/${id}/doc`, 'is_doc_visible', visible),
  };
};

export const SettingsDeskApi = settingsCalls(Api.I);
