/*
 * Holds the settings of the WhatsApp relay and tells administrators whether it is ready and which
 * numbers it reaches. isWhatsappOn is the test of readiness that the routes share with
 * sendMessage, so isOn by itself sends nothing. Saving changes the world's object in place, which
 * takes effect with the next message.
 */
import { adminFamily, body, text } from '../request';
import { CODE_TYPES, isMessageType, MESSAGE_TYPES, type MessageType } from './message_types';
import { hintOf, sentMobile, sentRate } from './sent_values';

/** The relay through which messages go out before anybody pays for a text message. */
export interface Whatsapp {
  /** Wanted on; without an address and a key it is off all the same. */
  isOn: boolean;
  baseUrl: string;
  keyHint: string;
  rate: number;
  types: MessageType[];
}

export const demoWhatsapp = (): Whatsapp => ({
  isOn: false,
  baseUrl: '',
  keyHint: '',
  rate: 0,
  types: Object.keys(MESSAGE_TYPES).filter(isMessageType),
});

export const isWhatsappOn = ({ isOn, baseUrl, keyHint }: Whatsapp): boolean =>
  isOn && baseUrl !== '' && keyHint !== '';

/** A number that ends in 0 is on no phone with WhatsApp. */
export const hasWhatsapp = (mobile: string): boolean => !mobile.endsWith('0');

export const whatsappDesk = adminFamily();

function told(whatsapp: Whatsapp) {
  const isOn = isWhatsappOn(whatsapp);
  return {
    enabled: isOn,
    connected: isOn,
    balance: '',
    error: '',
    key_hint: whatsapp.keyHint,
    sessions: isOn ? [{ phone: '01700000099', name: 'Kelvano', status: 'open' }] : [],
    all_types: MESSAGE_TYPES,
    otp_types: CODE_TYPES,
    types: whatsapp.types,
    base_url: whatsapp.baseUrl,
    rate: whatsapp.rate,
  };
}

whatsappDesk.get('/whatsapp', (c) => c.json(told(c.var.world.whatsapp)));

whatsappDesk.post('/whatsapp', async (c) => {
  const { whatsapp } = c.var.world;
  const sent = await body(c);
  const rate = sentRate(sent.rate, whatsapp.rate);
  const key = text(sent.api_key).trim();
  if (typeof sent.enabled === 'boolean') whatsapp.isOn = sent.enabled;
  // Emptying the address turns the channel off even while isOn stays true.
  whatsapp.baseUrl = text(sent.base_url).trim();
  whatsapp.rate = rate;
  // A blank key keeps the old hint, so the form can be saved without typing the key again.
  if (key) whatsapp.keyHint = hintOf(key);
  // Unknown types are dropped. An empty list is accepted, and sendMessage then hands everything to
  // sendSms; anything but a list leaves the choice as it was.
  if (Array.isArray(sent.types)) whatsapp.types = sent.types.filter(isMessageType);
  return c.json(told(whatsapp));
});

whatsappDesk.post('/whatsapp/test', async (c) => {
  const mobile = sentMobile((await body(c)).mobile);
  if (!isWhatsappOn(c.var.world.whatsapp)) return c.json({ ok: false, message: 'CRM সাড়া দিচ্ছে না।' });
  return c.json(
    hasWhatsapp(mobile)
      ? { ok: true, message: `${mobile} নম্বরে WhatsApp বার্তা গেছে।` }
      : { ok: false, message: 'নম্বরটি WhatsApp-এ নেই।' },
  );
});

whatsappDesk.get('/whatsapp/check', (c) => {
  const mobile = sentMobile(c.req.query('mobile'));
  // Null means that nobody can tell, which the client must not confuse with false, a number known
  // to be absent.
  if (!isWhatsappOn(c.var.world.whatsapp)) {
    return c.json({ on_whatsapp: null, label: 'CRM বলতে পারছে না।' });
  }
  const isThere = hasWhatsapp(mobile);
  return c.json({
    on_whatsapp: isThere,
    label: isThere ? 'নম্বরটি WhatsApp-এ আছে।' : 'নম্বরটি WhatsApp-এ নেই।',
  });
});
