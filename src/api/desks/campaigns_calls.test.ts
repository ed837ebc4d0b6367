/*
 * Checks the requests of the campaign desk. Calls with JSON bodies or none are rows that set the
 * expected request beside the call, and they share the audiences below. The upload of a file has
 * its own test, because its body is a form and can't be written as a line of JSON.
 */
import { expect, test } from 'vitest';
import { scripted, testCalls } from '../scripted';
import { campaignsCalls } from './campaigns_calls';

const sources = [{ type: 'users', source: 'all' }];
/**
 * An empty `exclude` is turned into null, and null values are left out, so neither `exclude` nor
 * `skip_recent_days` appears in the request.
 */
const plain = { message: 'm', sources, exclude: {}, skipDays: null };
/**
 * With both limits set, `skipDays` goes out as `skip_recent_days`, and before `exclude`, whatever
 * their order here.
 */
const narrow = { message: 'm', sources, exclude: { bought: true }, skipDays: 7 };

// biome-ignore format: one call a line
testCalls(campaignsCalls, [
  ['GET /admin/sms/campaigns/options', (api) => api.adminSmsCampaignOptions()],
  ['GET /admin/sms/campaigns/users', (api) => api.adminSmsCampaignUserSearch('')],
  ['GET /admin/sms/campaigns/users?q=017', (api) => api.adminSmsCampaignUserSearch('017')],
  ['POST /admin/sms/campaigns/preview {"message":"m","sources":[{"type":"users","source":"all"}]}', (api) => api.adminSmsCampaignPreview(plain)],
  ['POST /admin/sms/campaigns/preview {"message":"m","sources":[{"type":"users","source":"all"}],"skip_recent_days":7,"exclude":{"bought":true}}', (api) => api.adminSmsCampaignPreview(narrow)],
  ['POST /admin/sms/campaigns {"message":"m","sources":[{"type":"users","source":"all"}],"channel":"wa_sms","start":true}', (api) => api.adminSmsCampaignCreate({ ...plain, name: '', channel: 'wa_sms' })],
  ['POST /admin/sms/campaigns {"name":"n","message":"m","sources":[{"type":"users","source":"all"}],"skip_recent_days":7,"exclude":{"bought":true},"channel":"sms","start":true}', (api) => api.adminSmsCampaignCreate({ ...narrow, name: 'n', channel: 'sms' })],
  ['GET /admin/sms/campaigns?page=1', (api) => api.adminSmsCampaigns()],
  ['GET /admin/sms/campaigns/4?page=1', (api) => api.adminSmsCampaign(4, null)],
  ['GET /admin/sms/campaigns/4?status=failed&page=1', (api) => api.adminSmsCampaign(4, 'failed')],
  ['POST /admin/sms/campaigns/4/status {"action":"pause"}', (api) => api.adminSmsCampaignStatus(4, 'pause')],
  ['POST /admin/sms/campaigns/4/push {"limit":10}', (api) => api.adminSmsCampaignPush(4)],
  ['POST /admin/sms/campaigns/4/retry', (api) => api.adminSmsCampaignRetry(4)],
  ['POST /admin/sms/campaigns/4/sms-fallback', (api) => api.adminSmsCampaignSmsFallback(4)],
  ['POST /admin/sms/campaigns/4/test {"mobile":"017"}', (api) => api.adminSmsCampaignTest(4, '017')],
  ['DELETE /admin/sms/campaigns/4', (api) => api.adminSmsCampaignDelete(4), [], undefined],
]);

test('a list of numbers goes up as a form, and may take its time', async () => {
  const { api, requests } = scripted();
  await campaignsCalls(api).adminSmsCampaignParseFile(new Uint8Array([1]), 'নম্বর.xlsx');
  // The longer `sendLimit` must reach the request itself, since the transport sets no limit for
  // sending without one.
  expect(requests[0]).toMatchObject({ method: 'POST', sendLimit: 120_000 });
  const body = requests[0]?.body as FormData;
  // The form holds one part only, named "file"; the file's name travels inside that part, not as a
  // field of its own.
  expect([...body.keys()]).toEqual(['file']);
  // The Bengali name must arrive unchanged, and the size of 1 matches the single byte passed in.
  expect(body.get('file')).toMatchObject({ name: 'নম্বর.xlsx', size: 1 });
});
