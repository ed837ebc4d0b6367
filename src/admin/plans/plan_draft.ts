import { asFlag, asList, asNum, asText, type JsonMap } from '../../util/parse';
import { readWhole } from '../../util/typed_number';
import { wholeText } from '../shared/figures';

/** What the form holds of a plan: the numbers as they are typed. */
type PlanDraft = ReturnType<typeof draftOf>;

/** A stored plan to be changed, or none for a new one. */
export const draftOf = (plan: JsonMap = {}) => ({
  name: asText(plan.name),
  price: wholeText(plan.price),
  originalPrice: wholeText(plan.original_price),
  days: wholeText(plan.duration_days ?? 30),
  description: asText(plan.description),
  /** The features, one a line. Some backends send them as a list. */
  features: asText(plan.features) || asList(plan.features).map(asText).join('\n'),
  isOffer: asFlag(plan.is_offer),
  isActive: plan.is_active !== false,
});

/**
 * The request that saves a plan. An empty price or duration gets the usual value; one that can't be read is
 * refused.
 */
export const planBody = (typed: PlanDraft, plan?: JsonMap): JsonMap => ({
  name: typed.name.trim(),
  price: readWhole(typed.price, 0),
  // An empty original price is left out, which removes it. One that nobody has changed goes back as it came.
  original_price:
    plan && typed.originalPrice === draftOf(plan).originalPrice
      ? (asNum(plan.original_price) ?? undefined)
      : readWhole(typed.originalPrice, undefined),
  duration_days: readWhole(typed.days, 30),
  description: typed.description.trim(),
  features: typed.features.trim(),
  is_offer: typed.isOffer,
  is_active: typed.isActive,
});
