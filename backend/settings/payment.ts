import { adminFamily, body, family, text } from '../request';

/** Where people send their money, and how. */
export interface PaymentSettings {
  bkash: string;
  nagad: string;
  instructions: string;
  /** Whoever is given a seat of a group reads of it in a text message. */
  tellsSeats: boolean;
}

export const demoPayment = (): PaymentSettings => ({
  bkash: '01000000099',
  nagad: '01000000098',
  instructions:
    'বিকাশ, নগদ বা রকেট থেকে Send Money করুন। তারপর নিচে স্ক্রিনশট দিন, অথবা প্রেরকের নম্বর ও TrxID লিখুন।',
  tellsSeats: false,
});

/** What people read who are about to pay. */
export const paymentInfo = family();

paymentInfo.get('/payment-info', (c) => {
  const { bkash, nagad, instructions } = c.var.world.payment;
  return c.json({ bkash_number: bkash, nagad_number: nagad, instructions });
});

/** Where people send their money, as administrators set it. */
export const paymentDesk = adminFamily();

const toldSettings = ({ bkash, nagad, instructions, tellsSeats }: PaymentSettings) => ({
  payment_bkash_number: bkash,
  payment_nagad_number: nagad,
  payment_instructions: instructions,
  seat_sms_enabled: tellsSeats ? '1' : '0',
});

paymentDesk.get('/settings', (c) => c.json(toldSettings(c.var.world.payment)));

paymentDesk.post('/settings', async (c) => {
  const { payment } = c.var.world;
  const sent = { ...toldSettings(payment), ...(await body(c)) };
  Object.assign(payment, {
    bkash: text(sent.payment_bkash_number),
    nagad: text(sent.payment_nagad_number),
    instructions: text(sent.payment_instructions),
    tellsSeats: sent.seat_sms_enabled === '1',
  } satisfies PaymentSettings);
  return c.json(toldSettings(payment));
});
