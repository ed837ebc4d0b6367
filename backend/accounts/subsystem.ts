import type { Subsystem } from '../subsystem';
import { account } from './account';
import { adminCode } from './admin_code';
import { offers } from './offers';
import { profile } from './profile';
import { registration } from './registration';
import { type AccountWorld, accountWorld } from './world';

/** Who people are, how they join and sign in. */
export const accounts: Subsystem<AccountWorld> = {
  world: accountWorld,
  families: [account, adminCode, offers, profile, registration],
};
