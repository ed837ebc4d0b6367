/*
 * Leads through three steps, contact, code and password, for a new account as well as for a
 * forgotten password. The mode picks a road, which holds the texts and backend calls that differ;
 * the steps themselves are shared. What was typed and where the flow stands are kept here rather
 * than in the steps, so they outlive a step that is taken off the screen. Moves between steps are
 * worked out by the functions of code_flow, and this component stores their results.
 */
import { useState } from 'react';
import { AccountApi, needsAdminOtp } from '../api/account_calls';
import { Box, Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { surely } from '../util/surely';
import { signingIn } from './after_sign_in';
import {
  type Applicant,
  askForCode,
  codeAtHand,
  codeResent,
  codeVerified,
  flowStart,
  stepBack,
} from './code_flow';
import { CodeStep } from './code_step';
import { ContactStep } from './contact_step';
import { NewPasswordStep } from './new_password_step';

const roads = {
  register: {
    title: 'নতুন অ্যাকাউন্ট',
    note: 'নম্বরটি যাচাই করতে একটি কোড পাঠানো হবে।',
    // The other road takes the same Applicant but sends only the contact, so askForCode can call
    // either one alike.
    start: ({ name, contact, email }: Applicant) => AccountApi.registerStart(name, contact, email),
    verify: AccountApi.registerVerify,
    setPassword: AccountApi.registerSetPassword,
  },
  reset: {
    title: 'নতুন পাসওয়ার্ড',
    note: 'যে নম্বর বা ইমেইলে অ্যাকাউন্ট, সেখানে একটি কোড পাঠানো হবে।',
    start: ({ contact }: Applicant) => AccountApi.forgotStart(contact),
    verify: AccountApi.forgotVerify,
    setPassword: AccountApi.resetPassword,
  },
};

/**
 * Joining, and a forgotten password: contact, one-time code, new password, signed in. It stands over
 * the sign-in page, which gives the contact and gets it back.
 */
export function AuthFlow(props: {
  mode: keyof typeof roads;
  /**
   * Read once, as the first value of `typed`; a later change of this prop doesn't reach the field.
   */
  contact: string;
  onContact: (contact: string) => void;
  /** Also when the reply came after the page was left. */
  onSignedIn: () => void;
}) {
  const { mode } = props;
  const road = roads[mode];
  const page = usePage();
  const [typed, setTyped] = useState<Applicant>({ name: '', contact: props.contact, email: '' });
  const [flow, setFlow] = useState(flowStart);

  const type = (next: Applicant) => {
    setTyped(next);
    // Compared with the contact before this change, so typing a name or an email doesn't call the
    // parent.
    if (next.contact !== typed.contact) props.onContact(next.contact);
  };

  // signingIn answers null when the token was given although the call failed, so `!login` counts
  // as signed in. A login that still needs an administrator's code does not.
  const setPassword = (contact: string, setupToken: string, password: string) =>
    surely(
      `password of ${contact}`,
      () => signingIn(() => road.setPassword(contact, setupToken, password)),
      // If the password was set, one can sign in with it.
      async () => ({ login: await signingIn(() => AccountApi.login(contact, password)) }),
      ({ login }) => !login || !needsAdminOtp(login),
      null,
    );

  return (
    <Page title={road.title}>
      <Box padding={[24, 20]}>
        <ResponsiveCenter maxWidth={440}>
          {flow.step === 'contact' && (
            <Column gap={20}>
              <Text color="muted" align="center">
                {road.note}
              </Text>
              <ContactStep
                isNew={mode === 'register'}
                typed={typed}
                onType={type}
                onSend={async (to) => setFlow(await askForCode(flow, to, road.start))}
                onCodeAtHand={(to) => setFlow(codeAtHand(flow, to))}
              />
            </Column>
          )}
          {flow.step === 'code' && (
            <CodeStep
              contact={flow.sent.to.contact}
              sentAt={flow.sent.at}
              onVerify={async (code) => {
                const token = await road.verify(flow.sent.to.contact, code);
                // The person may have gone back while the reply was due. So the newest state is
                // asked, together with the sending that this code belongs to: codeVerified leaves
                // a flow alone that has moved away from it.
                setFlow((now) => codeVerified(now, flow.sent, token));
              }}
              onResend={async () => {
                await AccountApi.resendOtp(flow.sent.to.contact, mode);
                setFlow((now) => codeResent(now, flow.sent));
              }}
              onBack={(busy) => setFlow(stepBack(flow, busy))}
            />
          )}
          {flow.step === 'password' && (
            <NewPasswordStep
              contact={flow.sent.to.contact}
              onSet={async (password) => {
                // Should this throw, the two lines below don't run, and the page stays open at the
                // password step.
                await setPassword(flow.sent.to.contact, flow.setupToken, password);
                props.onSignedIn();
                page.close(true);
              }}
              onBack={() => setFlow(stepBack(flow))}
            />
          )}
        </ResponsiveCenter>
      </Box>
    </Page>
  );
}
