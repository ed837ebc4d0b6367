/*
 * Sets up the account data of a new world: demo people, and empty lists that fill as people join
 * and sign in.
 */
import { randomInt } from 'node:crypto';
import type { OneTimeCode, Registration, SetupPass } from './codes';
import { type AdminChallenge, demoPeople, type Person, type Session } from './people';

export interface AccountWorld {
  /** What every one-time code of this world reads. */
  oneTimeCode: string;
  people: Person[];
  sessions: Session[];
  adminChallenges: AdminChallenge[];
  codes: OneTimeCode[];
  setupPasses: SetupPass[];
  registrations: Registration[];
}

/**
 * randomInt leaves out its upper bound, so the code has six digits, from 100000 to 999999.
 */
export const accountWorld = (now: number): AccountWorld => ({
  oneTimeCode: String(randomInt(100_000, 1_000_000)),
  people: demoPeople(now),
  sessions: [],
  adminChallenges: [],
  codes: [],
  setupPasses: [],
  registrations: [],
});
