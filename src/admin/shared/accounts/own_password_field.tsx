import { TextField } from '../../../kit/fields/text_field';
import { Refusal } from '../../../util/failure';

/** Who changes an administrator proves each time that it is still them, with the password of now. */
export const OwnPasswordField = (props: {
  value: string;
  onChange: (password: string) => void;
  autoFocus?: boolean;
}) => (
  <TextField
    {...props}
    small
    label="আপনার নিজের পাসওয়ার্ড"
    helper="নিশ্চিত করতে — অ্যাডমিন বদলাতে প্রতিবার লাগে"
    password="hidden"
    autoComplete="current-password"
  />
);

/** Blanks count: the password goes out as it was typed. */
export function needOwnPassword(password: string): void {
  if (!password) throw new Refusal('নিশ্চিত করতে আপনার নিজের পাসওয়ার্ড দিন।');
}
