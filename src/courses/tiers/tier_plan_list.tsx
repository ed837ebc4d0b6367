import './tier_cards.css';
import { asInt, type JsonMap } from '../../util/parse';
import { discountOf, readTier } from '../../widgets/plans/group_tiers';
import { TierPlanCard } from './tier_plan_card';

/**
 * What different numbers of seats of a course cost. With `selectedSeats` one of the tiers is always chosen,
 * and a tap chooses another; without it each has a button that buys it.
 */
export function TierPlanList(props: {
  tiers: readonly JsonMap[];
  /** Those of the tier that costs each of a group least; 0 where there is none. */
  bestSeats: number;
  onPick: (seats: number) => unknown;
  /** The former price of one seat. */
  comparePrice?: number | null;
  selectedSeats?: number;
}) {
  const { tiers, selectedSeats } = props;
  const former = asInt(props.comparePrice);
  return (
    <div className="tiers">
      <div data-few={tiers.length <= 3 || undefined}>
        {tiers.map((map, at) => {
          const tier = readTier(map);
          const wasMore = former !== null && tier.seats === 1 && tier.price < former;
          return (
            <TierPlanCard
              // biome-ignore lint/suspicious/noArrayIndexKey: a tier is known by its place
              key={at}
              tier={tier}
              best={tier.seats === props.bestSeats}
              onTap={() => props.onPick(tier.seats)}
              comparePrice={wasMore ? former : null}
              discount={wasMore ? discountOf(tier.price, former) : 0}
              selected={selectedSeats === undefined ? undefined : tier.seats === selectedSeats}
            />
          );
        })}
      </div>
    </div>
  );
}
