/*
 * Draws the name, mobile, email and password inputs for an account to be opened. It keeps no
 * state: each input shows its part of `typed` and hands new text to `set` under that part's key.
 */
import { TextField, type TextFieldProps } from '../../../kit/fields/text_field';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { NewAccount } from './new_account';

type Words = Pick<TextFieldProps, 'label' | 'hint' | 'helper'>;

/** Where nobody has the contact that was looked up: an account to open, with a password to pass on. */
export function NewAccountFields(props: {
  typed: NewAccount;
  /**
   * Called with a key while rendering; what it returns handles the changes of that one input.
   */
  set: (key: keyof NewAccount) => (text: string) => void;
  about: string;
  mobile: string;
  email: Words;
  password: Words;
}) {
  const { typed, set } = props;
  // The data-key values "mobile" and "password" equal the field names that `needWholeMobile` and
  // `needPassword` put in their refusals, so change them together.
  return (
    <Column gap={10}>
      <Text note>{props.about}</Text>
      <TextField small label="নাম" value={typed.name} onChange={set('name')} data-key="name" />
      <TextField
        small
        label={props.mobile}
        hint="01XXXXXXXXX"
        value={typed.mobile}
        onChange={set('mobile')}
        inputMode="tel"
        data-key="mobile"
      />
      <TextField
        small
        {...props.email}
        value={typed.email}
        onChange={set('email')}
        inputMode="email"
        data-key="email"
      />
      <TextField
        small
        {...props.password}
        value={typed.password}
        onChange={set('password')}
        obscured
        data-key="password"
      />
    </Column>
  );
}
