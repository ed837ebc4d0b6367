/** Somebody who signed up for a free exam, and the code of the link that was sent to them. */
export interface OfferSignup {
  id: number;
  code: string;
  personId: number;
  /** None while the offer has no exam yet. */
  examEventId: number | null;
}
