import { adminFamily } from '../request';
import { mailDesk } from './mail';
import { paymentDesk } from './payment';
import { smsDesk } from './sms_desk';
import { telegramDesk } from './telegram';
import { whatsappDesk } from './whatsapp';

/** What administrators set for the whole service: where it is paid, and how it writes to people. */
export const settingsDesk = adminFamily();

for (const desk of [paymentDesk, whatsappDesk, smsDesk, mailDesk, telegramDesk]) {
  settingsDesk.route('/', desk);
}
