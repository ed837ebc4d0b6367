/*
 * Turns the typed form into the body of a new account, checking name, contact and password in that
 * order and throwing at the first that fails. The second argument of each `Refusal` names the
 * field at fault.
 */
import { Refusal } from '../../util/failure';
import type { JsonMap } from '../../util/parse';
import { PASSWORD_RULE } from '../../util/password';
import {
  digitsIn,
  mobileOf,
  type NewAccount,
  needPassword,
  needWholeMobile,
} from '../shared/accounts/new_account';

export const EMAIL_LIKE = 'karim@example.com';

/** The account to open, or a `Refusal` for the first thing that it lacks. */
export function newTeacherBody(typed: NewAccount): JsonMap {
  const name = typed.name.trim();
  const mobile = mobileOf(typed);
  const email = typed.email.trim();
  if (!name) throw new Refusal('শিক্ষকের নাম দিন।', 'name');
  if (digitsIn(mobile) > 0) needWholeMobile(mobile);
  else if (!email) throw new Refusal('মোবাইল নম্বর বা ইমেইল — অন্তত একটা দিন।', 'mobile');
  if (email && !/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(email)) {
    throw new Refusal(`ইমেইলটা ঠিক নেই — যেমন ${EMAIL_LIKE}`, 'email');
  }
  needPassword(typed, `শিক্ষকের লগইনের পাসওয়ার্ড ${PASSWORD_RULE} দিন।`);
  // An empty mobile or email is left out instead of being sent as ''. The password goes out
  // untrimmed.
  return { name, ...(mobile && { mobile }), ...(email && { email }), password: typed.password };
}
