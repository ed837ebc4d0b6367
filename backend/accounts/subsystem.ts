import type { Subsystem } from '../subsystem';
import { account } from './account';
import { addAdministratorWithCode, adminCode } from './admin_code';
import { profile } from './profile';
import { registration } from './registration';
import { type AccountWorld, accountWorld } from './world';

/** Who people are, how they join and sign in. */
export const accounts: Subsystem<AccountWorld> = {
  world: accountWorld,
  families: [account, profile, registration],
};

/**
 * The administrators' second factor. Its demo person joins after everybody else: demo papers and
 * ranks are made from the numbers that people have.
 */
export const secondFactor: Subsystem<object> = {
  world: () => ({}),
  fill: addAdministratorWithCode,
  families: [adminCode],
};
