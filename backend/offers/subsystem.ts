import type { Subsystem } from '../subsystem';
import { offerDesk } from './offer_desk';

/** Exams that people who have no account yet may sit for free. */
export const examOffers: Subsystem<object> = {
  world: () => ({}),
  adminFamilies: [offerDesk],
};
