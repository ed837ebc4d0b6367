import { randomInt } from 'node:crypto';
import type { OneTimeCode, Registration, SetupPass } from './codes';
import { type Notice, welcomeNotices } from './notices';
import type { OfferSignup } from './offers';
import { type AdminChallenge, demoPeople, type Person, type Session } from './people';
import { demoPromos, type Promo } from './promos';
import type { Release } from './releases';
import type { FailureReport } from './reports';

/**
 * All that the service knows: plain records with an id, in memory, made anew for each start.
 * A journey reads and changes them as it likes; the clock too.
 */
export interface World {
  now: () => number;
  /** What every one-time code of this world reads. */
  oneTimeCode: string;
  people: Person[];
  sessions: Session[];
  adminChallenges: AdminChallenge[];
  codes: OneTimeCode[];
  setupPasses: SetupPass[];
  registrations: Registration[];
  offerSignups: OfferSignup[];
  notices: Notice[];
  promos: Promo[];
  releases: Release[];
  failureReports: FailureReport[];
}

export function makeWorld(): World {
  const start = Date.now();
  return {
    now: () => Date.now(),
    oneTimeCode: String(randomInt(100_000, 1_000_000)),
    people: demoPeople(start),
    sessions: [],
    adminChallenges: [],
    codes: [],
    setupPasses: [],
    registrations: [],
    offerSignups: [],
    notices: welcomeNotices(start),
    promos: demoPromos(),
    releases: [],
    failureReports: [],
  };
}
