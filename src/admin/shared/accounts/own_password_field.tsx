import { Api } from '../../../api/api';
import { TextField } from '../../../kit/fields/text_field';
import { UsernameNote } from '../../../kit/fields/username_note';
import { useValue } from '../../../kit/look/use_value';
import { Refusal } from '../../../util/failure';
import { asText } from '../../../util/parse';

/** Who changes an administrator proves each time that it is still them, with the password of now. */
export function OwnPasswordField(props: {
  value: string;
  onChange: (password: string) => void;
  autoFocus?: boolean;
}) {
  const me = useValue(Api.user);
  return (
    <>
      {/* Without it browsers store what stands in the field above as the name of the account. */}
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

/** Blanks count: the password goes out as it was typed. */
export function needOwnPassword(password: string): void {
  if (!password) throw new Refusal('নিশ্চিত করতে আপনার নিজের পাসওয়ার্ড দিন।', 'own-password');
}
