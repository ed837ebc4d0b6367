import type { Subsystem } from '../subsystem';
import { offerClaim } from './claim';
import { addDemoOffers } from './demo_offers';
import { offerDesk } from './offer_desk';
import { offerPage } from './offer_page';
import type { Offer } from './offers';
import { remindAll } from './reminders';
import type { OfferSignup } from './signups';

interface OfferWorld {
  offers: Offer[];
  offerSignups: OfferSignup[];
  /** Where people outside reach the service, as it was last asked for. */
  offerAddress: string;
}

/** Exams that people who have no account yet may sit for free. */
export const examOffers: Subsystem<OfferWorld> = {
  world: () => ({ offers: [], offerSignups: [], offerAddress: '' }),
  fill: addDemoOffers,
  pass: remindAll,
  families: [offerClaim, offerPage],
  adminFamilies: [offerDesk],
};
