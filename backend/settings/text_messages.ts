import { seg } from '../../src/util/sms_segments';
import { DAY, HOUR } from '../labels';
import { add } from '../records';
import type { World } from '../world';
import type { MessageType } from './message_types';
import { hasWhatsapp, isWhatsappOn } from './whatsapp';

/** The provider that sends text messages for money. */
export interface SmsGateway {
  /** Wanted on; without a key it is off all the same. */
  isOn: boolean;
  keyHint: string;
  senderId: string;
  /** What one segment costs, in taka. */
  rate: number;
  balance: number;
}

/** One that went out, or would have. */
export interface TextMessage {
  id: number;
  mobile: string;
  type: MessageType;
  message: string;
  /** 'logged' while the gateway was off. */
  status: 'sent' | 'failed' | 'logged';
  error: string;
  segments: number;
  cost: number;
  at: number;
}

export const demoGateway = (): SmsGateway => ({
  isOn: false,
  keyHint: '',
  senderId: '',
  rate: 0.35,
  balance: 250,
});

export const isGatewayOn = ({ isOn, keyHint }: SmsGateway): boolean => isOn && keyHint !== '';

/** What one text message costs, to whomever. */
export const smsPrice = ({ rate }: SmsGateway, segments: number): number => takaOf(segments * rate);

/** In poisha, so that no sum ends in 0.30000000000000004. */
export const takaOf = (amount: number): number => Math.round(amount * 100) / 100;

type Words = Pick<TextMessage, 'mobile' | 'type' | 'message'>;

/**
 * Writes to a phone: by WhatsApp where that is wanted and there, else for money. Answers the text
 * message, and null where none was needed.
 */
export function sendMessage(world: World, words: Words): TextMessage | null {
  const { whatsapp } = world;
  const goesFree = isWhatsappOn(whatsapp) && whatsapp.types.includes(words.type);
  return goesFree && hasWhatsapp(words.mobile) ? null : sendSms(world, words);
}

/**
 * Sends a text message, or notes what would have been sent. Who sends the same to many may say how many
 * segments everybody pays for, and that this phone takes none.
 */
export function sendSms(
  world: World,
  words: Words,
  { segments = Math.max(1, seg(words.message).segments), refused = '' } = {},
): TextMessage {
  const { smsGateway: gateway, textMessages } = world;
  const price = smsPrice(gateway, segments);
  const error = refused || (gateway.balance < price ? 'ব্যালেন্স নেই' : '');
  const status = !isGatewayOn(gateway) ? 'logged' : error ? 'failed' : 'sent';
  const cost = status === 'sent' ? price : 0;
  gateway.balance = takaOf(gateway.balance - cost);
  return add(textMessages, {
    ...words,
    segments,
    status,
    cost,
    error: status === 'failed' ? error : '',
    at: world.now(),
  });
}

/** Of the last two days, so that the log and its pages can be looked at. */
export function addDemoMessages(world: World): void {
  const people = world.people.filter(({ mobile }) => mobile);
  for (let at = 0; at < 64; at++) {
    const status = at % 9 === 4 ? 'failed' : at % 13 === 7 ? 'logged' : 'sent';
    const isCode = at % 3 > 0;
    add<TextMessage>(world.textMessages, {
      mobile: people[at % people.length]!.mobile,
      type: isCode ? 'otp' : 'reminder',
      message: isCode ? CODE_MESSAGE : 'আজ রাত ৮টায় আপনার মডেল টেস্ট — সময়মতো ঢুকে পড়ুন। Kelvano',
      segments: 1,
      status,
      cost: status === 'sent' ? 0.35 : 0,
      error: status === 'failed' ? 'নম্বরটি বন্ধ' : '',
      at: world.now() - 2 * DAY + at * (HOUR / 2),
    });
  }
}

/** The log keeps no code that would let somebody in. */
export const CODE_MESSAGE = 'আপনার Kelvano কোড: ••••••';
