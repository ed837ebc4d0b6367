import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { filePart, form } from '../form';
import { ask, get, given, post, remove } from '../http_client';

/**
 * A message and its people. The backend joins the sources, without the same person twice, and takes out whom
 * `exclude` names.
 */
export interface Audience {
  message: string;
  sources: readonly JsonMap[];
  exclude: JsonMap;
  /** Whoever was written to in this number of days is left out. */
  skipDays: number | null;
}

export interface NewCampaign extends Audience {
  name: string;
  /** By WhatsApp, by SMS, or by SMS where WhatsApp does not get there. */
  channel: 'wa_sms' | 'wa' | 'sms';
}

const audienceKeys = ({ message, sources, skipDays, exclude }: Audience): JsonMap => ({
  message,
  sources,
  skip_recent_days: skipDays,
  exclude: Object.keys(exclude).length > 0 ? exclude : null,
});

/** One message to many people: composed, priced, sent and followed. */
export const campaignsCalls = ({ client: { map, nothing } }: Api) => ({
  adminSmsCampaignOptions: () => map(get('/admin/sms/campaigns/options')),
  adminSmsCampaignUserSearch: (search: string) =>
    map(get('/admin/sms/campaigns/users', { q: search || null })),
  /** The backend keeps the file's numbers under a token. */
  adminSmsCampaignParseFile: (bytes: Uint8Array<ArrayBuffer>, name: string) =>
    map(
      ask('/admin/sms/campaigns/parse-file', form({ file: filePart(bytes, name) }), {
        sendLimit: 120_000,
      }),
    ),
  adminSmsCampaignPreview: (audience: Audience) =>
    map(ask('/admin/sms/campaigns/preview', given(audienceKeys(audience)))),
  /** Creates a campaign, which starts at once. */
  adminSmsCampaignCreate: ({ name, channel, ...audience }: NewCampaign) =>
    map(
      post(
        '/admin/sms/campaigns',
        given({ name: name || null, ...audienceKeys(audience), channel, start: true }),
      ),
    ),

  adminSmsCampaigns: () => map(get('/admin/sms/campaigns', { page: 1 })),
  adminSmsCampaign: (id: number, status: string | null) =>
    map(get(`/admin/sms/campaigns/${id}`, { status, page: 1 })),
  adminSmsCampaignStatus: (id: number, action: 'start' | 'pause' | 'cancel') =>
    map(post(`/admin/sms/campaigns/${id}/status`, { action })),
  /** Sends the next ten now. */
  adminSmsCampaignPush: (id: number) => map(post(`/admin/sms/campaigns/${id}/push`, { limit: 10 })),
  adminSmsCampaignRetry: (id: number) => map(post(`/admin/sms/campaigns/${id}/retry`)),
  adminSmsCampaignSmsFallback: (id: number) => map(post(`/admin/sms/campaigns/${id}/sms-fallback`)),
  adminSmsCampaignTest: (id: number, mobile: string) =>
    map(ask(`/admin/sms/campaigns/${id}/test`, { mobile })),
  adminSmsCampaignDelete: (id: number) => nothing(remove(`/admin/sms/campaigns/${id}`)),
});

export const CampaignsDeskApi = campaignsCalls(Api.I);
