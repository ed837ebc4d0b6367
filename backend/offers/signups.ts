import { newToken } from '../accounts/people';
import { add } from '../records';
import type { World } from '../world';
import { type Offer, startOf, type Which } from './offers';

/** Somebody who wants to sit an offer's exam, and the code of the link that is sent to them. */
export interface OfferSignup {
  id: number;
  offerId: number;
  code: string;
  name: string;
  mobile: string;
  at: number;
  /** Where they came from, if that is known. */
  source: string | null;
  /** The link has led them into the exam. */
  hasClicked: boolean;
  /** What they were reminded of. An exam that is moved is another one. */
  reminders: { which: Which; start: number; state: 'SENT' | 'FAILED' }[];
}

export const signupsOf = ({ offerSignups }: World, { id }: Offer): OfferSignup[] =>
  offerSignups.filter(({ offerId }) => offerId === id);

/** A number signs up once; who comes again is on the list already. */
export function signUp(
  world: World,
  offer: Offer,
  who: Pick<OfferSignup, 'name' | 'mobile'> & Partial<OfferSignup>,
): OfferSignup {
  const earlier = signupsOf(world, offer).find(({ mobile }) => mobile === who.mobile);
  return (
    earlier ??
    add<OfferSignup>(world.offerSignups, {
      offerId: offer.id,
      code: newToken().slice(0, 10),
      at: world.now(),
      source: null,
      hasClicked: false,
      reminders: [],
      ...who,
    })
  );
}

/** How it went with a reminder of the exam as it stands now; null for not yet. */
export const reminded = (world: World, offer: Offer, signup: OfferSignup, which: Which) =>
  signup.reminders.find((one) => one.which === which && one.start === startOf(world, offer))
    ?.state ?? null;
