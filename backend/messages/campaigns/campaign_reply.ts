/*
 * Shapes campaigns for the client: a summary record, a report on those who were tried, and rows of
 * single recipients. Nothing is stored here; counts, costs and delivery states are worked out from
 * the recipients at each request. The report, the filters and the rows all ask deliveryOf, so they
 * agree on what has become of a message, and the answer can change with the clock alone.
 */
import { MINUTE } from '../../labels';
import { takaOf } from '../../settings/text_messages';
import type { World } from '../../world';
import { type Campaign, type Recipient, waiting } from './campaigns';
import { costOfRest } from './sending';

const STATUS_LABELS = {
  DRAFT: 'খসড়া',
  RUNNING: 'চলছে',
  PAUSED: 'থামানো',
  DONE: 'শেষ',
  CANCELLED: 'বাতিল',
};

const CHANNEL_LABELS = { wa_sms: 'WhatsApp, বাকিদের SMS', wa: 'শুধু WhatsApp', sms: 'শুধু SMS' };

/**
 * Skipped people count as tried, since their turn came; those dropped by a cancellation do not.
 */
const isTried = ({ status }: Recipient) => status !== 'pending' && status !== 'dropped';

/** A WhatsApp message is on its way for a moment, then on the phone, and most people open it. */
export function deliveryOf(world: World, one: Recipient): string | null {
  if (!isTried(one)) return null;
  // Only a sent WhatsApp message has stages. SMS, failures and skipped people keep their plain
  // status.
  if (one.way !== 'wa' || one.status !== 'sent') return one.status;
  const age = world.now() - (one.sentAt ?? 0);
  // Under 15 seconds it is still on its way.
  if (age < MINUTE / 4) return 'queued';
  // The last digit decides, so the answer is the same at each request: 4 leaves 1 and counts as a
  // reader, 6 leaves 0 and does not.
  const reads = Number(one.mobile.at(-1)) % 3 > 0;
  // A reply proves it was read, whatever the digit or the age. Otherwise it stays delivered until
  // two minutes have passed.
  return one.repliedAt || (age > 2 * MINUTE && reads) ? 'read' : 'delivered';
}

export function campaignRecord(world: World, campaign: Campaign) {
  const { recipients } = campaign;
  // Dropped recipients are in the total but under no count of their own: 15 people cancelled after
  // 4 sent and 1 failed show 0 pending.
  const count = (status: Recipient['status']) =>
    recipients.filter((one) => one.status === status).length;
  return {
    id: campaign.id,
    name: campaign.name,
    status: campaign.status,
    status_label: STATUS_LABELS[campaign.status],
    audience_name: campaign.audience,
    audience_meta: campaign.rules.length > 0 ? { exclude: { rules: campaign.rules } } : null,
    message: campaign.message,
    total: recipients.length,
    sent: count('sent'),
    failed: count('failed'),
    pending: waiting(campaign).length,
    skipped: count('skipped'),
    cost: costOf(recipients),
    estimated_cost: costOfRest(world, campaign),
    last_error: campaign.lastError || null,
    channel_label: CHANNEL_LABELS[campaign.channel],
  };
}

/**
 * Adds up first and converts the sum once, not each cost.
 */
const costOf = (recipients: readonly Recipient[]) =>
  takaOf(recipients.reduce((sum, { cost }) => sum + cost, 0));

/** What is known of those who were written to. */
export function campaignReport(world: World, { recipients }: Campaign) {
  const tried = recipients.filter(isTried);
  const wa = tried.filter(({ way }) => way === 'wa');
  // Looks at WhatsApp alone, so a failed SMS is not among the failures of the report. A read
  // message counts as delivered too.
  const count = (...states: (string | null)[]) =>
    wa.filter((one) => states.includes(deliveryOf(world, one))).length;
  return {
    total: tried.length,
    delivered: count('delivered', 'read'),
    seen: count('read'),
    awaiting: count('queued'),
    failed: count('failed'),
    skipped: tried.filter(({ status }) => status === 'skipped').length,
    replied: tried.filter(({ repliedAt }) => repliedAt).length,
    via_wa: wa.length,
    sms_sent: tried.filter(({ way, status }) => way === 'sms' && status === 'sent').length,
    cost: costOf(tried),
  };
}

const FILTERS: Record<string, (delivery: string | null, one: Recipient) => boolean> = {
  delivered: (delivery) => delivery === 'delivered' || delivery === 'read',
  // The same people whom the SMS fallback picks up; the failed filter below takes in SMS as well.
  undelivered: (delivery, { way }) => way === 'wa' && delivery === 'failed',
  replied: (_, { repliedAt }) => repliedAt !== null,
  failed: (_, { status }) => status === 'failed',
  pending: (_, { status }) => status === 'pending',
};

/**
 * An empty or unknown filter lets everybody through, and the cut to 50 comes after filtering, so
 * matches further down the list are still found.
 */
export const recipientRows = (world: World, { recipients }: Campaign, filter = '') =>
  recipients
    .filter((one) => FILTERS[filter]?.(deliveryOf(world, one), one) ?? true)
    .slice(0, 50)
    .map((one) => ({
      mobile: one.mobile,
      name: one.name || null,
      delivery: deliveryOf(world, one),
      status: one.status,
      replied_at: one.repliedAt && new Date(one.repliedAt).toISOString(),
      error: one.error || null,
      cost: one.cost,
    }));
