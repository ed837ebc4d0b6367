import { DAY } from '../../labels';
import { add, recordById } from '../../records';
import type { World } from '../../world';

export type CampaignStatus = 'DRAFT' | 'RUNNING' | 'PAUSED' | 'DONE' | 'CANCELLED';

/** By WhatsApp with SMS for the rest, or by one of them alone. */
export type CampaignChannel = 'wa_sms' | 'wa' | 'sms';

/** Somebody who is written to, and what has become of it. */
export interface Recipient {
  mobile: string;
  /** Empty for a number that nobody has an account with. */
  name: string;
  /** 'skipped' for who wants no such messages, 'dropped' where it was cancelled before their turn. */
  status: 'pending' | 'sent' | 'failed' | 'skipped' | 'dropped';
  /** How it went out, or how it is to go. */
  way: 'wa' | 'sms' | null;
  error: string;
  cost: number;
  tries: number;
  sentAt: number | null;
  /** When they wrote back. */
  repliedAt: number | null;
}

/** One message to many people. */
export interface Campaign {
  id: number;
  name: string;
  message: string;
  channel: CampaignChannel;
  status: CampaignStatus;
  /** Who it goes to, and who was left out, in words. */
  audience: string;
  rules: string[];
  recipients: Recipient[];
  /** Why it has stopped by itself. */
  lastError: string;
  /** When the last batch went out that time alone has brought. */
  batchAt: number;
}

/** Numbers out of a file that somebody has sent, until a campaign takes them. */
export interface NumberFile {
  id: number;
  token: string;
  name: string;
  numbers: string[];
}

export const campaignById = ({ campaigns }: World, id: unknown): Campaign =>
  recordById(campaigns, id, 'ক্যাম্পেইনটি আর নেই।');

export const waiting = ({ recipients }: Campaign): Recipient[] =>
  recipients.filter(({ status }) => status === 'pending');

export const recipient = (own: Pick<Recipient, 'mobile' | 'name'>): Recipient => ({
  status: 'pending',
  way: null,
  error: '',
  cost: 0,
  tries: 0,
  sentAt: null,
  repliedAt: null,
  ...own,
});

/** One that is over, so that there is something to look at. */
export function addDemoCampaign(world: World): void {
  const sentAt = world.now() - 12 * DAY;
  const people = world.people.filter(({ mobile, isAdmin }) => mobile && !isAdmin);
  add<Campaign>(world.campaigns, {
    name: 'শুক্রবারের মডেল টেস্ট',
    message: 'প্রিয় {name}, এই শুক্রবার রাত ৮টায় নতুন মডেল টেস্ট। Kelvano-তে নাম লেখান।',
    channel: 'wa',
    status: 'DONE',
    audience: 'সব ব্যবহারকারী',
    rules: [],
    lastError: '',
    batchAt: sentAt,
    recipients: people.map(({ mobile, name }, at) => ({
      ...recipient({ mobile, name }),
      way: 'wa',
      tries: 1,
      sentAt,
      ...(at % 6 === 4
        ? { status: 'failed', error: 'নম্বরটি WhatsApp-এ নেই' }
        : { status: 'sent', repliedAt: at % 5 === 1 ? sentAt + DAY / 24 : null }),
    })),
  });
}
