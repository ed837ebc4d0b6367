import { seg } from '../../../src/util/sms_segments';
import { MINUTE } from '../../labels';
import { isGatewayOn, sendSms, smsPrice, takaOf } from '../../settings/text_messages';
import { hasWhatsapp, isWhatsappOn } from '../../settings/whatsapp';
import type { World } from '../../world';
import { type Campaign, type Recipient, waiting } from './campaigns';

/** How many messages go out as soon as a campaign starts, and then each minute. */
const FIRST = 5;
const BATCH = 100;

/** What the message costs for one person: the same before it is sent and after. */
export function pricesOf({ smsGateway, whatsapp }: World, message: string) {
  const { unicode, segments } = seg(message);
  return { unicode, segments, sms: smsPrice(smsGateway, segments), wa: takaOf(whatsapp.rate) };
}

/** What those who wait will cost at most. */
export function costOfRest(world: World, campaign: Campaign): number {
  const { sms, wa } = pricesOf(world, campaign.message);
  const each =
    campaign.channel === 'wa' ? wa : campaign.channel === 'sms' ? sms : Math.max(sms, wa);
  const rest = waiting(campaign);
  const forced = rest.filter(({ way }) => way === 'sms').length;
  return takaOf(forced * sms + (rest.length - forced) * each);
}

export function start(world: World, campaign: Campaign): void {
  campaign.status = 'RUNNING';
  campaign.lastError = '';
  campaign.batchAt = world.now();
  sendBatch(world, campaign, FIRST);
}

/** What the minutes since the last request have sent. */
export function sendInTime(world: World): void {
  for (const campaign of world.campaigns) {
    while (campaign.status === 'RUNNING' && world.now() - campaign.batchAt >= MINUTE) {
      campaign.batchAt += MINUTE;
      sendBatch(world, campaign, BATCH);
    }
  }
}

export const sendBatch = (world: World, campaign: Campaign, count: number): void =>
  sendTo(world, campaign, waiting(campaign).slice(0, count));

export function sendTo(world: World, campaign: Campaign, people: readonly Recipient[]): void {
  for (const one of people) {
    const problem = send(world, campaign, one);
    if (problem) {
      campaign.status = 'PAUSED';
      campaign.lastError = problem;
      return;
    }
  }
  if (waiting(campaign).length === 0) campaign.status = 'DONE';
}

/** Answers why nobody else can be written to either; this one then waits on. */
function send(world: World, campaign: Campaign, one: Recipient): string {
  const { channel, message } = campaign;
  const prices = pricesOf(world, message);
  const isOn = isWhatsappOn(world.whatsapp);
  const isThere = hasWhatsapp(one.mobile);
  if (one.way !== 'sms' && (channel === 'wa' || (channel === 'wa_sms' && isOn && isThere))) {
    if (!isOn) return 'WhatsApp CRM বন্ধ।';
    Object.assign(one, {
      way: 'wa',
      status: isThere ? 'sent' : 'failed',
      error: isThere ? '' : 'নম্বরটি WhatsApp-এ নেই',
      cost: takaOf(one.cost + (isThere ? prices.wa : 0)),
    });
  } else {
    if (!isGatewayOn(world.smsGateway)) return 'SMS গেটওয়ে বন্ধ।';
    if (world.smsGateway.balance < prices.sms) return 'SMS-এর ব্যালেন্স শেষ — রিচার্জ করে আবার চালু করুন।';
    // A phone that is off now may be on at the next try.
    const refused = one.mobile.endsWith('7') && one.tries === 0 ? 'নম্বরটি বন্ধ' : '';
    const words = {
      mobile: one.mobile,
      type: 'marketing',
      message: addressed(message, one.name),
    } as const;
    const sms = sendSms(world, words, { segments: prices.segments, refused });
    Object.assign(one, {
      way: 'sms',
      status: sms.status === 'sent' ? 'sent' : 'failed',
      error: sms.error,
      cost: takaOf(one.cost + sms.cost),
    });
  }
  one.tries += 1;
  one.sentAt = world.now();
  return '';
}

export const addressed = (message: string, name: string): string =>
  message.replaceAll('{name}', () => name || 'শিক্ষার্থী');
