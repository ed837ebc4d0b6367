import { Api } from '../../../api/api';
import { TextField } from '../../../kit/fields/text_field';
import { UsernameNote } from '../../../kit/fields/username_note';
import { useValue } from '../../../kit/look/use_value';
import { Refusal } from '../../../util/failure';
import { asText } from '../../../util/parse';

/** Asks for the administrator's own password: changes to administrators need it each time. */
export function OwnPasswordField(props: {
  value: string;
  onChange: (password: string) => void;
  autoFocus?: boolean;
}) {
  const me = useValue(Api.user);
  return (
    <>
      {/* Without this note browsers would store the text of the field above as the user name. */}
      <UsernameNote value={asText(me.mobile) || asText(me.email)} />
      <TextField
        {...props}
        small
        label="আপনার নিজের পাসওয়ার্ড"
        helper="নিশ্চিত করতে — অ্যাডমিন বদলাতে প্রতিবার লাগে"
        password="hidden"
        autoComplete="current-password"
        data-key="own-password"
      />
    </>
  );
}

/** Refuses an empty password. Blanks count, as it is sent exactly as it was typed. */
export function needOwnPassword(password: string): void {
  if (!password) throw new Refusal('নিশ্চিত করতে আপনার নিজের পাসওয়ার্ড দিন।', 'own-password');
}
