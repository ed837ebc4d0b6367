/*
 * Gathers the payment, messaging, mail and bot settings into one part of the world. settingsWorld
 * starts with an empty message log, which addDemoMessages fills later; the desks change these
 * objects in place, so new settings apply at once.
 */
import { demoMail, type MailAccount } from './mail';
import { demoPayment, type PaymentSettings } from './payment';
import { demoTelegram, type TelegramBot } from './telegram';
import { demoGateway, type SmsGateway, type TextMessage } from './text_messages';
import { demoWhatsapp, type Whatsapp } from './whatsapp';

export interface SettingsWorld {
  payment: PaymentSettings;
  whatsapp: Whatsapp;
  smsGateway: SmsGateway;
  textMessages: TextMessage[];
  mail: MailAccount;
  telegram: TelegramBot;
}

export const settingsWorld = (): SettingsWorld => ({
  payment: demoPayment(),
  whatsapp: demoWhatsapp(),
  smsGateway: demoGateway(),
  textMessages: [],
  mail: demoMail(),
  telegram: demoTelegram(),
});
