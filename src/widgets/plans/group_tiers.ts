import { asInt, asNum, type JsonMap } from '../../util/parse';

/** A number of seats of a course for one payment. */
export interface GroupTier {
  seats: number;
  /** Of all seats together. */
  price: number;
  perHead: number;
  saves: number;
}

export const readTier = (tier: JsonMap): GroupTier => ({
  seats: asInt(tier.seats) ?? 1,
  price: asInt(tier.price) ?? 0,
  perHead: asInt(tier.per_head) ?? 0,
  saves: asInt(tier.saves) ?? 0,
});

/** The seats of the tier that costs a member of a group least; 0 where there is none for groups. */
export function bestTierSeats(tiers: readonly JsonMap[]): number {
  // Unrounded, or two tiers would seem to cost the same.
  const perHead = (tier: JsonMap) => asNum(tier.per_head) ?? 0;
  const best = tiers
    .filter((tier) => readTier(tier).seats >= 2)
    .reduce<JsonMap | null>(
      (best, tier) => (best === null || perHead(tier) < perHead(best) ? tier : best),
      null,
    );
  return best ? readTier(best).seats : 0;
}

/** What a price is below the former one, in whole per cent. */
export const discountOf = (price: number, former: number): number =>
  former > 0 ? Math.round(((former - price) / former) * 100) : 0;
