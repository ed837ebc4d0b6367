import { asFlag, asMap, type JsonMap } from '../../../util/parse';
import type { Channel } from './composer';

export interface ChannelKind {
  value: Channel;
  title: string;
  tag?: string;
  /** The key of its price in a preview's estimate. With `isMost` that is the highest it can be. */
  cost: string;
  isMost?: boolean;
  /** What is said of it; `closed` is said in place of that where it can't be chosen. */
  text: string;
  closed: string;
  isReady: (gateway: JsonMap) => boolean;
}

const hasSms = ({ enabled }: JsonMap) => asFlag(enabled);
const hasWhatsapp = ({ wa_enabled }: JsonMap) => asFlag(wa_enabled);

/** The channels that a campaign can go out by. */
export const CHANNELS: readonly ChannelKind[] = [
  {
    value: 'wa_sms',
    title: 'WhatsApp, বাকিদের SMS',
    tag: 'ডিফল্ট',
    cost: 'cost_wa_sms_max',
    isMost: true,
    text: 'সবাই বার্তা পাবেন। যাঁদের WhatsApp নেই কেবল তাঁদের জন্য টাকা লাগবে।',
    closed: 'দুটো গেটওয়েই বন্ধ',
    isReady: (gateway) => hasWhatsapp(gateway) || hasSms(gateway),
  },
  {
    value: 'wa',
    title: 'শুধু WhatsApp',
    cost: 'cost_wa',
    text: 'যাঁদের WhatsApp নেই তাঁরা পাবেন না — রিপোর্টে তালিকা থাকবে, পরে চাইলে এক বোতামে SMS পাঠানো যাবে।',
    closed: 'WhatsApp CRM চালু নেই — সেটিংস → WhatsApp CRM',
    isReady: hasWhatsapp,
  },
  {
    value: 'sms',
    title: 'শুধু SMS',
    cost: 'cost_sms',
    text: 'আগের মতোই — সবাই SMS পাবেন।',
    closed: 'SMS গেটওয়ে বন্ধ — সেটিংস → SMS গেটওয়ে',
    isReady: hasSms,
  },
];

export const isReady = (channel: Channel, gateway: JsonMap): boolean =>
  CHANNELS.some(({ value, isReady }) => value === channel && isReady(gateway));

/** The price of one channel in a preview's estimate, by its `cost`. */
export const costIn = (preview: JsonMap, key: string): unknown => {
  const estimate = asMap(preview.estimate);
  return key === 'cost_sms' ? (estimate.cost_sms ?? estimate.cost) : estimate[key];
};
