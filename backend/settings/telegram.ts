/*
 * Keeps the support bot's settings and lets administrators read and change them. Both routes work
 * on the one telegram object of the world and answer through told, so a save returns the same
 * shape as a read; the bot counts as enabled once it has a name.
 */
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';

/** The bot through which students write to support, and administrators work. */
export interface TelegramBot {
  /** Its name; empty until there is a token. */
  name: string;
  adminChats: string[];
}

export const demoTelegram = (): TelegramBot => ({ name: '', adminChats: [] });

export const telegramDesk = adminFamily();

const told = ({ name, adminChats }: TelegramBot) => ({
  enabled: name !== '',
  bot: name,
  admin_chats: adminChats,
  linked_users: name ? adminChats.length : 0,
  linked_admins: name ? adminChats.length : 0,
});

telegramDesk.get('/telegram', (c) => c.json(told(c.var.world.telegram)));

telegramDesk.post('/telegram', async (c) => {
  const { telegram } = c.var.world;
  const sent = await body(c);
  const token = text(sent.token).trim();
  const chats = text(sent.admin_chats)
    .split(',')
    .map((chat) => chat.trim())
    .filter(Boolean);
  if (token && !/^\d+:[\w-]+$/.test(token))
    refuse(422, 'টোকেনটি ঠিক নয় — @BotFather যেমন দিয়েছে তেমন বসান।');
  if (!chats.every((chat) => /^-?\d+$/.test(chat))) refuse(422, 'chat id শুধু সংখ্যা হয়।');
  if (token) telegram.name = 'kelvano_demo_bot';
  // Replaced as a whole, after both checks have passed: ' 12, ,-34' becomes ['12', '-34'], and an
  // empty text clears the list.
  telegram.adminChats = chats;
  return c.json(told(telegram));
});
