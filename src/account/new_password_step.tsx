/*
 * Takes the new password that ends a code flow and hands it to `onSet`, keeping it only in its own
 * state. The way back belongs to the caller, through `onBack`.
 */
import { useState } from 'react';
import { Form } from '../kit/fields/form';
import { PasswordField } from '../kit/fields/password_field';
import { UsernameNote } from '../kit/fields/username_note';
import { Button } from '../kit/look/button';
import { Text } from '../kit/look/text';
import { useBackGuard } from '../kit/page/page_context';
import { Refusal } from '../util/failure';

/** The new password. Whether it will do is the backend's to say. */
export function NewPasswordStep(props: {
  contact: string;
  onSet: (password: string) => Promise<unknown>;
  onBack: () => void;
}) {
  const [password, setPassword] = useState('');
  // Returning true tells the guard that the step back is dealt with here, so the page itself
  // stays.
  useBackGuard(() => {
    props.onBack();
    return true;
  });
  const submit = () => {
    // Only an empty password is refused, under the key that the field below carries. Spaces are
    // kept as typed.
    if (!password) throw new Refusal('পাসওয়ার্ড দিন।', 'password');
    return props.onSet(password);
  };
  return (
    <Form byEnter onSubmit={submit} gap={16}>
      <Text align="center" color="muted">
        যাচাই হয়েছে — এবার একটি পাসওয়ার্ড ঠিক করুন।
      </Text>
      <UsernameNote value={props.contact} />
      <PasswordField
        label="নতুন পাসওয়ার্ড"
        value={password}
        onChange={setPassword}
        isNew
        autoFocus
        enterKeyHint="go"
        data-key="password"
      />
      <Button submit>পাসওয়ার্ড সেট করুন</Button>
    </Form>
  );
}
