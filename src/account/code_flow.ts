import { resendWait } from '../kit/fields/resend_button';
import { ascii } from '../util/digits';

/** Who asks for a code, in the words that are sent. */
export interface Applicant {
  readonly name: string;
  readonly contact: string;
  readonly email: string;
}

/** The last code: for whom, and when. One from before the client was started anew has no time. */
interface SentCode {
  readonly to: Applicant;
  readonly at: number | null;
}

/** The way to a new password. Nothing of it outlives the page. */
export type CodeFlow =
  | { readonly step: 'contact'; readonly sent: SentCode | null }
  | { readonly step: 'code'; readonly sent: SentCode }
  | { readonly step: 'password'; readonly sent: SentCode; readonly setupToken: string };

export const flowStart: CodeFlow = { step: 'contact', sent: null };

export const readApplicant = (typed: Applicant): Applicant => ({
  name: typed.name.trim(),
  contact: ascii(typed.contact).trim(),
  email: typed.email.trim(),
});

/** Has a code sent, unless the last one went out in the same words and not long ago. */
export async function askForCode(
  { sent }: CodeFlow,
  to: Applicant,
  send: (to: Applicant) => Promise<unknown>,
): Promise<CodeFlow> {
  const same =
    sent?.to.name === to.name && sent.to.contact === to.contact && sent.to.email === to.email;
  if (same && resendWait(sent.at) > 0) return { step: 'code', sent };
  await send(to);
  return { step: 'code', sent: { to, at: Date.now() } };
}

/** The person has a code already: phones end the client while its owner reads it elsewhere. */
export const codeAtHand = ({ sent }: CodeFlow, to: Applicant): CodeFlow => ({
  step: 'code',
  sent: sent?.to.contact === to.contact ? sent : { to, at: null },
});

/** Another code is on its way. */
export const codeResent = (flow: CodeFlow, sent: SentCode): CodeFlow =>
  flow.step === 'code' && flow.sent === sent
    ? { step: 'code', sent: { ...sent, at: Date.now() } }
    : flow;

/** The code was right. Who has gone back meanwhile stays there. */
export const codeVerified = (flow: CodeFlow, sent: SentCode, setupToken: string): CodeFlow =>
  flow.step === 'code' && flow.sent === sent ? { step: 'password', sent, setupToken } : flow;

/** Back to the contact. A code that was spent, or may be by a request under way, is forgotten. */
export const stepBack = (flow: CodeFlow, busy = false): CodeFlow => ({
  step: 'contact',
  sent: flow.step === 'code' && !busy ? flow.sent : null,
});
