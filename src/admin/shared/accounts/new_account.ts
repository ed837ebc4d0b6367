import { ascii, isSameMobile } from '../../../util/digits';
import { Refusal } from '../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { SHORTEST_PASSWORD } from '../../../util/password';

/** What an administrator types to open an account for somebody else. */
export interface NewAccount {
  name: string;
  mobile: string;
  email: string;
  password: string;
}

export const noAccount = (): NewAccount => ({ name: '', mobile: '', email: '', password: '' });

/** The number as it is sent: as typed, in the digits that the backend reads. */
export const mobileOf = ({ mobile }: NewAccount): string => ascii(mobile).trim();

/** How many digits a typed number has, whatever stands between them. */
export const digitsIn = (mobile: string): number => mobile.replace(/\D/g, '').length;

export function needWholeMobile(mobile: string): void {
  if (digitsIn(mobile) < 10) throw new Refusal('মোবাইল নম্বর পুরো লিখুন (০১XXXXXXXXX)।', 'mobile');
}

/** Refuses a short password. Blanks count, as it is sent exactly as it was typed. */
export function needPassword({ password }: NewAccount, told: string): void {
  if (password.length < SHORTEST_PASSWORD) throw new Refusal(told, 'password');
}

/** Whether an account of a list is the one that was sent, for finding it after a lost answer. */
export const isAccountOf = (account: RecordMap, { mobile, email }: JsonMap): boolean =>
  asText(mobile)
    ? isSameMobile(asText(account.mobile), asText(mobile))
    : asText(account.email).toLowerCase() === asText(email).toLowerCase();
