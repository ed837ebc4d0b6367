/*
 * Draws the card of one tier in one of two forms, told apart by whether selected is given.
 * Undefined means a shop card with its own buy button; true or false means a choice, where the
 * whole card is pressed. Both forms share the same content, with Price in the middle, and both
 * report through onTap. The card keeps no state, so the caller has to pass a new selected after a
 * tap.
 */
import { Circle, CircleDot, User, Users } from 'lucide-react';
import { tone } from '../../kit/look/box';
import { Button, Pressable } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { bnMoney } from '../../util/money';
import type { GroupTier } from '../../widgets/plans/group_tiers';

interface Props {
  tier: GroupTier;
  /** The one that costs each of a group least. */
  best: boolean;
  onTap: () => unknown;
  /** What one seat cost before, where that was more, and how many per cent it is less. */
  comparePrice: number | null;
  discount: number;
  /** Whether it is the chosen one, where one is chosen. */
  selected?: boolean;
}

/** One tier. The chosen one is lit; where none is chosen, the best. */
export function TierPlanCard({ tier, best, onTap, selected, ...former }: Props) {
  // Only undefined falls back to best. A best tier with selected false therefore stays unlit while
  // another one is chosen, though it keeps its badge.
  const lit = selected ?? best;
  const alone = tier.seats === 1;
  const color = lit ? 'teal' : 'brand';
  // Without a choice the mark shows one person or several; with one it acts as a radio mark,
  // filled for the chosen tier.
  const Mark = selected === undefined ? (alone ? User : Users) : selected ? CircleDot : Circle;
  const content = (
    <>
      <Row gap={8} wrap>
        <span className="tier-name">
          <Mark size={20} />
          {alone ? 'একা' : `${bn(tier.seats)} জন`}
        </span>
        {best && (
          <Pill solid color="teal" size={11.5}>
            সেরা সাশ্রয়
          </Pill>
        )}
      </Row>
      <Price tier={tier} {...former} />
      <Text size={13} color="muted" height={1.5} lines={2}>
        {alone ? 'নিজের জন্য একটি আসন' : `${bn(tier.seats)}টি আসন, আলাদা মোবাইল নম্বরে`}
        {!alone && tier.saves > 0 && (
          <>
            {'  ·  '}
            <Text inline weight={700} color="teal">{`${bnMoney(tier.saves)} সাশ্রয়`}</Text>
          </>
        )}
      </Text>
    </>
  );
  // False becomes undefined so that the attribute is left out altogether; data-lit="false" would
  // still match a style rule that asks for its presence.
  return (
    <div className="tier" data-lit={lit || undefined} style={tone(color)}>
      {selected === undefined ? (
        <div>
          {content}
          <Button fill={color} onPress={onTap}>
            {alone ? 'একা কিনুন' : `${bn(tier.seats)} জনে কিনুন`}
          </Button>
        </div>
      ) : (
        <Pressable pressed={selected} onPress={onTap}>
          {content}
        </Pressable>
      )}
    </div>
  );
}

/**
 * Price per head is shown from two seats up, since for one seat it would repeat the price. The
 * former price needs to be higher than the present one: 1000 beside a price of 800 is struck
 * through, 800 beside 800 is not. The percentage hangs on that too, and 0 hides it.
 */
function Price({
  tier,
  comparePrice,
  discount,
}: Pick<Props, 'tier' | 'comparePrice' | 'discount'>) {
  return (
    <span className="tier-price">
      <Text inline mono size={19}>
        {bnMoney(tier.price)}
      </Text>
      {tier.seats > 1 && tier.perHead > 0 && (
        <Text inline size={13} weight={600}>{`জনপ্রতি ${bnMoney(tier.perHead)}`}</Text>
      )}
      {comparePrice !== null && comparePrice > tier.price && (
        <>
          <Text inline size={13} color="muted" strike>
            {bnMoney(comparePrice)}
          </Text>
          {discount > 0 && (
            <Pill solid color="orange" size={11.5}>
              {`${bn(discount)}% ছাড়`}
            </Pill>
          )}
        </>
      )}
    </span>
  );
}
