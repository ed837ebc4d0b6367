/*
 * Serves the administrators' routes for bulk messages: choosing an audience, uploading numbers,
 * previewing the cost, and then creating, steering and deleting campaigns. Preview and creation
 * both pass the request through audienceOf, so they count people by the same rules, but only
 * creation stores the result. From then on a campaign carries its own list of recipients, and the
 * later routes work by changing the status of those records before handing them to the sending
 * code. Replies about a campaign are built from its record after the change.
 */
import { randomUUID } from 'node:crypto';
import { searchMatch } from '../../src/util/search';
import { examState } from '../exams/exams';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';
import { sentMobile } from '../settings/sent_values';
import { isGatewayOn, sendSms, takaOf } from '../settings/text_messages';
import { isWhatsappOn } from '../settings/whatsapp';
import type { World } from '../world';
import { audienceOf, buyers, EXCLUDES, GROUPS } from './campaigns/audience';
import { campaignRecord, campaignReport, recipientRows } from './campaigns/campaign_reply';
import {
  type Campaign,
  type CampaignChannel,
  campaignById,
  type NumberFile,
  recipient,
  waiting,
} from './campaigns/campaigns';
import { readNumberFile } from './campaigns/number_file';
import { addressed, pricesOf, sendBatch, sendTo, start } from './campaigns/sending';

/** Messages that administrators send to many people. */
export const campaignDesk = adminFamily();

const PATH = '/sms/campaigns';

/**
 * The balance is left empty while the SMS gateway is off, so the client gets no stale sum to show.
 */
const gatewayOf = ({ smsGateway, whatsapp }: World) => ({
  enabled: isGatewayOn(smsGateway),
  wa_enabled: isWhatsappOn(whatsapp),
  balance: isGatewayOn(smsGateway) ? smsGateway.balance : '',
});

campaignDesk.get(`${PATH}/options`, (c) => {
  const { world } = c.var;
  // Each group is counted by itself, before merging and exclusions. Somebody who is in two chosen
  // groups counts twice here and once in the preview.
  return c.json({
    gateway: gatewayOf(world),
    counts: Object.fromEntries(GROUPS.map(({ key, members }) => [key, members(world).length])),
    exams: world.exams
      .filter((exam) => examState(exam, world.now()) !== 'DRAFT')
      .map(({ id, title }) => ({ id, title }))
      .reverse(),
    excludes: EXCLUDES.map(({ key, label, members }) => ({
      key,
      label,
      count: members(world).length,
    })),
  });
});

campaignDesk.get(`${PATH}/users`, (c) => {
  const { world } = c.var;
  const query = text(c.req.query('q'));
  // Marked by number and not by account: a person whose phone paid for somebody else's course
  // shows as a buyer too.
  const bought = new Set(buyers(world).map(({ mobile }) => mobile));
  const rows = world.people
    .filter(({ name, mobile }) => mobile && searchMatch(query, [name, mobile]))
    .slice(0, 30)
    .map(({ id, name, mobile, isPremium }) => ({
      id,
      name,
      mobile,
      bought: bought.has(mobile),
      premium: isPremium,
    }));
  return c.json({ rows });
});

campaignDesk.post(`${PATH}/parse-file`, async (c) => {
  const { file } = await c.req.parseBody();
  if (!(file instanceof File)) refuse(422, 'ফাইলটি আসেনি।');
  const read = readNumberFile(new Uint8Array(await file.arrayBuffer()), file.name);
  if (read.numbers.length === 0) refuse(422, 'ফাইলে কোনো মোবাইল নম্বর পাওয়া যায়নি।');
  // The numbers stay on the server and the client gets a token. It sends that back as a source,
  // which sourceOf looks up in the same list.
  const { token } = add<NumberFile>(c.var.world.numberFiles, {
    token: randomUUID(),
    name: file.name,
    numbers: read.numbers,
  });
  return c.json({
    token,
    file_name: file.name,
    sheet_rows: read.rows,
    unique: read.numbers.length,
    invalid: read.invalid,
  });
});

/**
 * Text of nothing but blanks is refused, and since refuse does not return, callers get a message
 * with something in it.
 */
const messageOf = (sent: Record<string, unknown>): string =>
  text(sent.message).trim() || refuse(422, 'আগে বার্তাটা লিখুন।');

campaignDesk.post(`${PATH}/preview`, async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const prices = pricesOf(world, messageOf(sent));
  const audience = audienceOf(world, sent);
  const all = audience.contacts.length;
  // The costs multiply the head count by the price of one message. At 0.35 a segment, a message of
  // two segments costs 0.70, so 100 people come to 70. The figure for both ways takes the dearer
  // price for everybody.
  return c.json({
    recipients: all,
    duplicate: audience.duplicate,
    suppressed: audience.suppressed,
    excluded: audience.excluded,
    excluded_by: audience.excludedBy,
    invalid: audience.invalid,
    breakdown: audience.breakdown,
    sample: audience.contacts.slice(0, 10),
    gateway: gatewayOf(world),
    estimate: {
      cost: takaOf(all * prices.sms),
      cost_sms: takaOf(all * prices.sms),
      cost_wa: takaOf(all * prices.wa),
      cost_wa_sms_max: takaOf(all * Math.max(prices.sms, prices.wa)),
      segments: prices.segments,
      rate: world.smsGateway.rate,
      wa_rate: world.whatsapp.rate,
      unicode: prices.unicode,
    },
  });
});

/**
 * Narrows what the client sent to the three known channels; anything else is refused at creation,
 * with no default.
 */
const isChannel = (sent: unknown): sent is CampaignChannel =>
  sent === 'wa_sms' || sent === 'wa' || sent === 'sms';

campaignDesk.post(PATH, async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const message = messageOf(sent);
  const { contacts, name, rules } = audienceOf(world, sent);
  if (contacts.length === 0) refuse(422, 'পাঠানোর মতো কেউ নেই।');
  // The message, the audience and the channel are all checked before add runs, so a refused
  // request leaves no campaign behind. The recipients are fixed here: somebody who joins a group
  // later is not added.
  const campaign = add<Campaign>(world.campaigns, {
    name: text(sent.name).trim() || message.split(/\s+/).slice(0, 5).join(' '),
    message,
    channel: isChannel(sent.channel) ? sent.channel : refuse(422, 'কোন পথে পাঠাবেন সেটা বাছুন।'),
    status: 'DRAFT',
    audience: name,
    rules,
    recipients: contacts.map(recipient),
    lastError: '',
    batchAt: world.now(),
  });
  // Without an explicit true it stays a draft until the status route starts it.
  if (sent.start === true) start(world, campaign);
  return c.json({ campaign: campaignRecord(world, campaign) });
});

campaignDesk.get(PATH, (c) => {
  const { world } = c.var;
  // Reversed before the cut, so the 30 that remain come from the end of the list.
  const rows = world.campaigns.toReversed().slice(0, 30);
  return c.json({ rows: rows.map((one) => campaignRecord(world, one)) });
});

campaignDesk.get(`${PATH}/:id`, (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  // The status in the query narrows the rows alone; the record and the report still count
  // everybody.
  return c.json({
    campaign: campaignRecord(world, campaign),
    report: campaignReport(world, campaign),
    rows: recipientRows(world, campaign, c.req.query('status')),
  });
});

campaignDesk.post(`${PATH}/:id/status`, async (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  const { action } = await body(c);
  const isOver = campaign.status === 'DONE' || campaign.status === 'CANCELLED';
  if (isOver) refuse(409, 'ক্যাম্পেইনটি শেষ হয়ে গেছে।');
  // Starting one that already runs does nothing, so a second click brings no further batch. An
  // unknown action changes nothing either and gets the record as it stands.
  if (action === 'start' && campaign.status !== 'RUNNING') start(world, campaign);
  if (action === 'pause') campaign.status = 'PAUSED';
  if (action === 'cancel') {
    campaign.status = 'CANCELLED';
    // Pending recipients must leave that state: retry and the SMS fallback can set a cancelled
    // campaign going again, and would otherwise reach people whose turn never came.
    for (const one of waiting(campaign)) one.status = 'dropped';
  }
  return c.json({ campaign: campaignRecord(world, campaign) });
});

campaignDesk.post(`${PATH}/:id/push`, async (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  const { limit } = await body(c);
  if (campaign.status !== 'RUNNING') refuse(409, 'ক্যাম্পেইনটি এখন চলছে না।');
  // Sends a batch now, of ten where the client names no number.
  sendBatch(world, campaign, typeof limit === 'number' ? limit : 10);
  return c.json({ campaign: campaignRecord(world, campaign) });
});

campaignDesk.post(`${PATH}/:id/retry`, (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  // Just the status goes back; the way and the count of tries stay with the recipient.
  for (const one of campaign.recipients) if (one.status === 'failed') one.status = 'pending';
  // Who has stopped it starts it again: the others wait too.
  if (campaign.status !== 'PAUSED' && waiting(campaign).length > 0) start(world, campaign);
  return c.json({ campaign: campaignRecord(world, campaign) });
});

campaignDesk.post(`${PATH}/:id/sms-fallback`, (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  // Gathered before the change below, as afterwards nothing tells these people from the others who
  // wait. The list holds the same records as the campaign, so changing them here changes the
  // campaign.
  const missed = campaign.recipients.filter(
    ({ way, status }) => way === 'wa' && status === 'failed',
  );
  if (missed.length === 0) refuse(409, 'সবার কাছেই পৌঁছেছে।');
  for (const one of missed) Object.assign(one, { way: 'sms', status: 'pending', error: '' });
  // A paused campaign sends to these people alone and stays paused. Otherwise start takes whoever
  // is pending, and in a cancelled one that is these people, since the rest were dropped.
  if (campaign.status === 'PAUSED') sendTo(world, campaign, missed);
  else start(world, campaign);
  return c.json({ campaign: campaignRecord(world, campaign) });
});

campaignDesk.post(`${PATH}/:id/test`, async (c) => {
  const { world } = c.var;
  const { message } = campaignById(world, c.req.param('id'));
  const mobile = sentMobile((await body(c)).mobile);
  // Goes out with an empty name and under its own type, so the recipients are untouched and
  // skip_recent_days does not count it as an advertisement.
  const sms = sendSms(world, { mobile, type: 'test', message: addressed(message, '') });
  if (sms.status !== 'sent') refuse(409, sms.error || 'SMS গেটওয়ে বন্ধ।');
  return c.json({ ok: true });
});

campaignDesk.delete(`${PATH}/:id`, (c) => {
  const { world } = c.var;
  const campaign = campaignById(world, c.req.param('id'));
  if (campaign.status === 'RUNNING') refuse(409, 'আগে ক্যাম্পেইনটি থামান।');
  // The recipients go with it, and with them what writtenTo knew of people reached by this
  // campaign.
  drop(world.campaigns, (one) => one === campaign);
  return c.json({});
});
