/*
 * Shows what a course costs and the ways to get it: buying, or entering a group key. A payment
 * that is still waiting changes the colour and text at the top and removes the whole offer, while
 * the key button stays. The offer has two shapes: a list of seat tiers where the course has more
 * than one, and otherwise a single price with a buy button. Both end in the same onBuy callback,
 * which gets a seat count only from the tier list.
 */
import { KeyRound, Lock, ShoppingCart, Users } from 'lucide-react';
import { useEffect } from 'react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { CourseBuyForm } from '../../pages';
import { bn } from '../../util/digits';
import { spacedBnMoney } from '../../util/money';
import { asInt, asList, asMap, type JsonMap } from '../../util/parse';
import { bestTierSeats } from '../../widgets/plans/group_tiers';
import { offerEndsLabel } from '../../widgets/plans/offer_end';
import { usePaymentWaiting } from '../../widgets/plans/payments_on_the_way';
import { TierPlanList } from '../tiers/tier_plan_list';

interface Props {
  course: JsonMap;
  /** What the course opens once it is bought, where that is more than its exams. */
  note?: string;
  /** Buys the course, with the seats of the tier that was picked. */
  onBuy: (seats?: number) => unknown;
  onRedeem: () => unknown;
}

/** What a course costs that is not the person's yet, and the ways to get it. */
export function BuyCard({ course, note, onBuy, onRedeem }: Props) {
  const pending = usePaymentWaiting(course);
  return (
    <Card gap={14} padding={[16, 16, 6, 16]}>
      <Row gap={10} align="start">
        <Icon of={Lock} size={20} color={pending ? 'deep-gold' : 'brand'} />
        <Text weight={600} height={1.5} color={pending ? 'deep-gold' : undefined} grow>
          {pending
            ? 'আপনার কেনার অনুরোধ অপেক্ষমাণ — অ্যাডমিন অনুমোদন করলে খুলে যাবে।'
            : (note ?? 'এই কোর্সের পরীক্ষা দিতে হলে কোর্সটি কিনতে হবে।')}
        </Text>
      </Row>
      {!pending && <Offer course={course} onBuy={onBuy} />}
      <Row justify="center">
        <Button kind="text" icon={<KeyRound size={18} />} onPress={onRedeem}>
          গ্রুপের কী আছে? এখানে দিন
        </Button>
      </Row>
    </Card>
  );
}

function Offer({ course, onBuy }: Pick<Props, 'course' | 'onBuy'>) {
  // Starts loading the buy form as soon as an offer is mounted, ahead of the press that needs it.
  // While a payment is waiting there is no offer, and so no preload.
  useEffect(() => {
    // The preload is only a head start, so its failure is swallowed here instead of surfacing as
    // an unhandled rejection.
    CourseBuyForm.preload().catch(() => {});
  }, []);
  const tiers = asList(course.group_tiers).map(asMap);
  // Stays nullable, unlike the two values below: null drops the whole price row, the discount pill
  // included. With 1000 here, a price of 800 and a discount of 20, the row strikes out 1000 and
  // shows 800 beside a 20% pill.
  const former = asInt(course.compare_price);
  const price = asInt(course.price) ?? 0;
  const discount = asInt(course.discount_percent) ?? 0;
  // A single tier is treated like none: the plain button is shown, with the price of the course
  // and not that of the tier.
  if (tiers.length > 1) {
    return (
      <>
        <Column gap={4}>
          <Row gap={8} wrap justify="between">
            <Row gap={8}>
              <Icon of={Users} size={20} color="brand" />
              <Text heading={3} level={2}>
                প্যাকেজ বেছে নিন
              </Text>
            </Row>
            <Text size={13} weight={600} color="deep-orange" lines={1}>
              {offerEndsLabel(course.group_offer_ends_at)}
            </Text>
          </Row>
          <Text note height={1.55}>
            যত জন মিলে, জনপ্রতি তত কম। এক পেমেন্টেই সবার জন্য আলাদা আসন — প্রত্যেকের নিজের মোবাইল নম্বরে চালু
            হবে।
          </Text>
        </Column>
        <TierPlanList
          tiers={tiers}
          bestSeats={bestTierSeats(tiers)}
          comparePrice={former}
          onPick={onBuy}
        />
      </>
    );
  }
  // The arrow around onBuy drops whatever the button may pass on a press, so that it cannot be
  // taken for a seat count.
  return (
    <>
      {former !== null && (
        <Row gap={10} wrap>
          <Text color="muted" strike>
            {spacedBnMoney(former)}
          </Text>
          <Text mono size={20} color="brand">
            {spacedBnMoney(price)}
          </Text>
          {discount > 0 && <Pill solid color="orange">{`${bn(discount)}% ছাড়`}</Pill>}
        </Row>
      )}
      <Button kind="brand" icon={<ShoppingCart size={20} />} onPress={() => onBuy()}>
        {`${spacedBnMoney(price)} — কিনুন`}
      </Button>
    </>
  );
}
