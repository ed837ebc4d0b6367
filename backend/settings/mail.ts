/*
 * Keeps the outgoing mail account in the world and lets administrators read, replace and test it.
 * Replies are built by one function, which tells whether a password is set and whether the account
 * is ready.
 */
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';

/** The account that the service's mail goes out from. Of its password nothing is kept but that there is one. */
export interface MailAccount {
  host: string;
  port: number;
  username: string;
  hasPassword: boolean;
  fromAddress: string;
  scheme: 'smtp' | 'smtps';
}

export const demoMail = (): MailAccount => ({
  host: '',
  port: 587,
  username: '',
  hasPassword: false,
  fromAddress: '',
  scheme: 'smtp',
});

/**
 * The sender's address and the port don't count here.
 */
const isReady = ({ host, username, hasPassword }: MailAccount): boolean =>
  host !== '' && username !== '' && hasPassword;

export const mailDesk = adminFamily();

const told = (mail: MailAccount) => ({
  configured: isReady(mail),
  password_set: mail.hasPassword,
  host: mail.host,
  port: mail.port,
  username: mail.username,
  from_address: mail.fromAddress,
  scheme: mail.scheme,
});

mailDesk.get('/mail', (c) => c.json(told(c.var.world.mail)));

mailDesk.post('/mail', async (c) => {
  const { mail } = c.var.world;
  const sent = await body(c);
  // A missing port becomes NaN and an empty one 0, so both are refused; "587" as a string passes.
  // This comes before the assignment, so a refused form changes nothing.
  const port = Number(sent.port);
  if (!Number.isInteger(port) || port < 1 || port > 65_535) refuse(422, 'পোর্টটি ঠিক নয়।');
  // Fields left out are emptied, except the password: a blank one keeps the flag as it was.
  Object.assign(mail, {
    host: text(sent.host).trim(),
    port,
    username: text(sent.username).trim(),
    hasPassword: mail.hasPassword || text(sent.password).trim() !== '',
    fromAddress: text(sent.from_address).trim(),
    scheme: sent.scheme === 'smtps' ? 'smtps' : 'smtp',
  } satisfies MailAccount);
  return c.json(told(mail));
});

mailDesk.post('/mail/test', async (c) => {
  const email = text((await body(c)).email);
  if (!email.includes('@')) refuse(422, 'সঠিক ইমেইল ঠিকানা দিন।');
  // An account that isn't ready is no refusal: the reply is a normal one with ok: false.
  return c.json(
    isReady(c.var.world.mail)
      ? { ok: true, message: `${email} ঠিকানায় মেইল গেছে।` }
      : { ok: false, message: 'মেইল এখনো বসানো হয়নি।' },
  );
});
