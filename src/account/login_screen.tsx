/*
 * Signs a person in by password, and leads to the two code flows for a new account and a forgotten
 * password. The three ways of success, a plain login, an admin's OTP and an `AuthFlow`, all end in
 * `afterSignIn` with the same `page` and `below`. The identifier is shared with the flows: it
 * fills their contact at the start, and `onContact` writes back what is typed there. Empty fields
 * are answered here with a snack, before any request.
 */
import { useEffect, useState } from 'react';
import { AccountApi, needsAdminOtp } from '../api/account_calls';
import { Api } from '../api/api';
import { Form } from '../kit/fields/form';
import { PasswordField } from '../kit/fields/password_field';
import { TextField } from '../kit/fields/text_field';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { AdminOtpScreen, AuthFlow, RootScreen } from '../pages';
import { ascii } from '../util/digits';
import { ReportSheet } from '../widgets/help/report_sheet';
import { afterSignIn, signingIn } from './after_sign_in';

/**
 * Signing in with a number or address and a password. Over an exam, or another page that holds something
 * unsaved, it closes itself (`popOnSuccess`), and that comes back; elsewhere the home takes its place.
 */
export function LoginScreen({ popOnSuccess = false }: { popOnSuccess?: boolean }) {
  const page = usePage();
  // Read once, at the first drawing: the initial state is kept even though `Api.person` may be
  // somebody else by the time `afterSignIn` gets it. Null means that no page below waits for this
  // one to close.
  const [below] = useState(popOnSuccess ? { person: Api.person } : null);
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  // The home's code comes while the person types, and takes nothing from the first drawing.
  useEffect(() => {
    // With a page waiting below, the home is not what comes next, so its code is not fetched.
    if (popOnSuccess) return;
    // A preload that fails is ignored, since nothing here depends on it. Without the empty `catch`
    // it would end as an unhandled rejection.
    const later = setTimeout(() => RootScreen.preload().catch(() => {}), 1000);
    // Leaving within the first second cancels the preload.
    return () => clearTimeout(later);
  }, [popOnSuccess]);

  const signIn = async () => {
    // Spaces alone are no identifier, but they do count as a password: that one is neither trimmed
    // here nor changed on its way to the login.
    if (!identifier.trim() || !password) {
      return showSnack('মোবাইল নম্বর বা ইমেইল আর পাসওয়ার্ড দিন।');
    }
    const reply = await signingIn(() => AccountApi.login(ascii(identifier).trim(), password));
    // Only a reply that asks for the admin's OTP leads to another page. An empty reply takes the
    // same branch as a finished login.
    if (reply && needsAdminOtp(reply)) {
      // Kept as a closure over this screen's `page` and `below`, so that the OTP screen ends the
      // login just as this one would.
      const signedIn = () => afterSignIn(page, below);
      void page.push(<AdminOtpScreen challenge={reply} onSignedIn={signedIn} />);
    } else afterSignIn(page, below);
  };
  // For 'register' an identifier with "@" is dropped and the flow starts empty, while 'reset'
  // takes either kind as it was typed.
  const openFlow = (mode: 'register' | 'reset') => {
    void page.push(
      <AuthFlow
        mode={mode}
        // An address is of no use where a number is asked for.
        contact={mode === 'register' && identifier.includes('@') ? '' : identifier}
        onContact={setIdentifier}
        onSignedIn={() => afterSignIn(page, below)}
      />,
    );
  };

  return (
    <Page embedded={!popOnSuccess} title="লগইন" fill>
      <Column grow justify="center" padding={[24, 20]}>
        <ResponsiveCenter maxWidth={440}>
          <Column gap={28}>
            <Column align="center" gap={4}>
              <Text size={30} weight={700} color="primary" heading={1}>
                Kelvano
              </Text>
              <Text color="muted" align="center">
                চাকরির পরীক্ষার প্রস্তুতি
              </Text>
            </Column>
            <Form byEnter onSubmit={signIn} gap={16}>
              <TextField
                label="মোবাইল নম্বর বা ইমেইল"
                value={identifier}
                onChange={setIdentifier}
                name="username"
                autoComplete="username"
                autoCapitalize="none"
                enterKeyHint="next"
              />
              <PasswordField
                label="পাসওয়ার্ড"
                value={password}
                onChange={setPassword}
                autoComplete="current-password"
                enterKeyHint="go"
              />
              <Button submit>লগইন করুন</Button>
            </Form>
            <Column align="center" gap={4}>
              <Button kind="text" onPress={() => openFlow('reset')}>
                পাসওয়ার্ড ভুলে গেছেন?
              </Button>
              {/* A new account could not go on with what stands below. */}
              {!popOnSuccess && (
                <Button kind="outlined" onPress={() => openFlow('register')}>
                  নতুন অ্যাকাউন্ট খুলুন
                </Button>
              )}
              <Button
                kind="text"
                color="muted"
                onPress={() => ReportSheet.open(page, 'login', { category: 'LOGIN' })}
              >
                লগইনে সমস্যা? আমাদের জানান
              </Button>
            </Column>
          </Column>
        </ResponsiveCenter>
      </Column>
    </Page>
  );
}
