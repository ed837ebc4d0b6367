/*
 * Lets administrators set up the SMS gateway, send a test and read the log of text messages.
 * Settings change in place in the world, and of the API key only a hint is stored. The log is
 * filtered by the query, summed up, and then cut into pages, so its summary covers all matches and
 * not just the page shown.
 */
import { searchMatch } from '../../src/util/search';
import { seg } from '../../src/util/sms_segments';
import { dayOf } from '../labels';
import { pageOf } from '../paging';
import { type Asked, adminFamily, body, text } from '../request';
import { isMessageType, MESSAGE_TYPES } from './message_types';
import { hintOf, sentMobile, sentRate } from './sent_values';
import { isGatewayOn, type SmsGateway, sendSms, type TextMessage, takaOf } from './text_messages';

export const smsDesk = adminFamily();

/**
 * The balance is an empty string, not 0, while the gateway is off.
 */
const told = (gateway: SmsGateway) => ({
  configured: isGatewayOn(gateway),
  key_hint: gateway.keyHint,
  balance: isGatewayOn(gateway) ? gateway.balance : '',
  balance_error: '',
  sender_id: gateway.senderId,
  rate: gateway.rate,
});

smsDesk.get('/sms', (c) => c.json(told(c.var.world.smsGateway)));

smsDesk.post('/sms', async (c) => {
  const { smsGateway: gateway } = c.var.world;
  const sent = await body(c);
  // Read before anything is written, because a bad rate ends the request here and must leave the
  // gateway untouched. A missing one keeps the stored rate.
  const rate = sentRate(sent.rate, gateway.rate);
  const key = text(sent.api_key).trim();
  // Any other driver, or none, switches the gateway off.
  gateway.isOn = sent.driver === 'gateway';
  gateway.senderId = text(sent.sender_id).trim();
  gateway.rate = rate;
  // A blank key keeps the stored hint, so the form can be saved without typing the key again.
  if (key) gateway.keyHint = hintOf(key);
  return c.json(told(gateway));
});

smsDesk.post('/sms/test', async (c) => {
  const mobile = sentMobile((await body(c)).mobile);
  const { status, error } = sendSms(c.var.world, {
    mobile,
    type: 'test',
    message: 'Kelvano থেকে টেস্ট।',
  });
  // A message that wasn't sent still gets a normal reply, with the gateway's error or, where that
  // is empty, the line that it is off.
  return c.json(
    status === 'sent'
      ? { ok: true, message: `${mobile} নম্বরে SMS গেছে।` }
      : { ok: false, message: error || 'গেটওয়ে বন্ধ।' },
  );
});

smsDesk.get('/sms/logs', (c) => {
  const { people, textMessages } = c.var.world;
  const nameOf = (mobile: string) => people.find((person) => person.mobile === mobile)?.name;
  // Newest first. reverse works in place, but on the new array from filter, so the world's list
  // keeps its order.
  const found = textMessages.filter((row) => fits(c, row, nameOf(row.mobile))).reverse();
  const { data, page, last_page } = pageOf(c, found, (row) => {
    const name = nameOf(row.mobile);
    return {
      mobile: row.mobile,
      user: name === undefined ? null : { name },
      status: row.status,
      cost: row.cost,
      segments: row.segments,
      unicode: seg(row.message).unicode,
      // A reminder's link signs its reader in.
      message: row.message.replace(/([?&]j=)\S+/g, '$1••••'),
      error: row.error,
      created_at: new Date(row.at).toISOString(),
      type_label: MESSAGE_TYPES[row.type],
      type: row.type,
    };
  });
  // Over the whole log, whatever the filters say.
  const { count, cost } = sumOf(textMessages);
  return c.json({
    summary: sumOf(found),
    all_time: { count, cost },
    types: MESSAGE_TYPES,
    rows: data,
    page,
    last_page,
  });
});

/**
 * All conditions must hold, and an empty one lets everything through. An unknown type is ignored,
 * whereas a status that no row has finds nothing. Both from and to include their own day.
 */
function fits(c: Asked, row: TextMessage, name = ''): boolean {
  const { q = '', status, type, from, to } = c.req.query();
  const day = dayOf(row.at);
  return (
    searchMatch(q, [row.mobile, name, row.message]) &&
    (!status || row.status === status) &&
    (!isMessageType(type) || row.type === type) &&
    (!from || day >= from) &&
    (!to || day <= to)
  );
}

function sumOf(rows: readonly TextMessage[]) {
  const count = (status: string) => rows.filter((row) => row.status === status).length;
  return {
    cost: takaOf(rows.reduce((sum, row) => sum + row.cost, 0)),
    count: rows.length,
    sent: count('sent'),
    failed: count('failed'),
    logged: count('logged'),
  };
}
