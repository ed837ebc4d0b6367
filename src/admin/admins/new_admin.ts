import { Refusal } from '../../util/failure';
import type { JsonMap } from '../../util/parse';
import { PASSWORD_RULE } from '../../util/password';
import {
  mobileOf,
  type NewAccount,
  needPassword,
  needWholeMobile,
} from '../shared/accounts/new_account';

/** The account to open, or a `Refusal` for the first thing that it lacks. */
export function newAdminBody(typed: NewAccount): JsonMap {
  const name = typed.name.trim();
  const mobile = mobileOf(typed);
  const email = typed.email.trim();
  if (!name) throw new Refusal('নতুন অ্যাডমিনের নাম দিন।', 'name');
  needWholeMobile(mobile);
  needPassword(typed, `নতুন অ্যাডমিনের পাসওয়ার্ড ${PASSWORD_RULE} দিন।`);
  return { name, mobile, ...(email && { email }), password: typed.password };
}
