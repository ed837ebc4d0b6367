/*
 * Takes a new password once the code was right, and sends it through `useSending`, whose `busy` is
 * shown on the button. The typed text is local state and leaves only by `onSet`; the way back is
 * the caller's.
 */
import { useState } from 'react';
import { Button } from '../kit/button';
import { Form } from '../kit/form';
import { showSnack } from '../kit/messenger';
import { useBackGuard } from '../kit/page_context';
import { PasswordField } from '../kit/password_field';
import { Text } from '../kit/text';
import { useSending } from '../kit/use_sending';
import { UsernameNote } from './username_note';

/** The new password. Whether it will do is the backend's to say. */
export function PasswordStep(props: {
  contact: string;
  onSet: (password: string) => Promise<unknown>;
  onBack: () => void;
}) {
  const [password, setPassword] = useState('');
  const [busy, send] = useSending();
  // True claims the step back for `onBack`, so the page is not left as well.
  useBackGuard(() => {
    props.onBack();
    return true;
  });
  const submit = () => {
    // An empty field gets a snack and sends nothing. The length named in the helper text is not
    // checked here.
    if (password) void send(() => props.onSet(password));
    else showSnack('পাসওয়ার্ড দিন।');
  };
  return (
    <Form onSubmit={submit} gap={16}>
      <Text align="center" color="muted">
        যাচাই হয়েছে — এবার একটি পাসওয়ার্ড ঠিক করুন।
      </Text>
      <UsernameNote value={props.contact} />
      <PasswordField
        label="নতুন পাসওয়ার্ড"
        helper="অন্তত ৬ অক্ষর"
        value={password}
        onChange={setPassword}
        isNew
        autoFocus
        enterKeyHint="go"
      />
      <Button submit busy={busy}>
        পাসওয়ার্ড সেট করুন
      </Button>
    </Form>
  );
}
