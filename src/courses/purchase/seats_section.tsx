/*
 * Lets the buyer pick a tier, decide whether one seat is their own, and type the numbers of the
 * others. It holds no state: what is shown comes from the order, and a change is handed up as a
 * function from order to order, built with pickTier, withSelf or withMember. Those keep seats,
 * members and amount in step, so the fields here follow by themselves.
 */
import { Users } from 'lucide-react';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asInt, asText } from '../../util/parse';
import { bestTierSeats } from '../../widgets/plans/group_tiers';
import { offerEndsLabel } from '../../widgets/plans/offer_end';
import { TierPlanList } from '../tiers/tier_plan_list';
import {
  asksForMembers,
  asksForSelf,
  hasChoice,
  memberKey,
  type Order,
  pickTier,
  withMember,
  withSelf,
} from './order';

interface Props {
  order: Order;
  /**
   * Takes a function and not a finished order, so a change builds on the latest order and two in
   * quick succession don't undo each other.
   */
  change: (how: (order: Order) => Order) => void;
  /**
   * Locks the switch for the own seat while sending; tiers and number fields are not affected by
   * it.
   */
  busy: boolean;
}

/** How many seats, and for whom. Nothing where there is nothing to choose. */
export function SeatsSection({ order, change, busy }: Props) {
  // A single tier leaves its seat count and buyer as startOrder set them.
  if (!hasChoice(order)) return null;
  const { course, tiers, seats } = order;
  // An empty label hides the line about the end of the offer.
  const ends = offerEndsLabel(asText(course.group_offer_ends_at));
  return (
    <>
      <Row gap={8} wrap justify="between">
        <Row gap={8}>
          <Users size={20} />
          <Text heading={3}>কয় জনে মিলে কিনছেন?</Text>
        </Row>
        {ends && (
          <Text size={13} weight={600} color="deep-orange">
            {ends}
          </Text>
        )}
      </Row>
      <TierPlanList
        tiers={tiers}
        bestSeats={bestTierSeats(tiers)}
        onPick={(seats) => change((order) => pickTier(order, seats))}
        comparePrice={asInt(course.compare_price)}
        selectedSeats={seats}
      />
      {asksForSelf(order) && (
        <Switch
          label="একটি আসন আমার নিজের"
          note="বন্ধ করলে সব আসনই অন্যদের জন্য"
          on={order.includeSelf}
          disabled={busy}
          onChange={(on) => change((order) => withSelf(order, on))}
        />
      )}
      {asksForMembers(order) && order.members.length > 0 && (
        <Members order={order} change={change} />
      )}
    </>
  );
}

/**
 * The data-key of a field is the same memberKey that needNumbers puts into its refusal, which is
 * how the form finds the field to mark. Both must count from 0.
 */
function Members({ order: { members, includeSelf }, change }: Omit<Props, 'busy'>) {
  // The buyer counts as the first member: three seats with their own give fields labelled 2 and 3,
  // without it 1, 2 and 3.
  const first = includeSelf ? 2 : 1;
  return (
    <Column gap={12}>
      <Text size={14} color="muted" height={1.55}>
        {`যাদের নম্বরে কোর্সটি চালু হবে (${bn(members.length)} জন) — এখন না জানলেও চলবে, পরে কোর্সের পাতা থেকে বসাতে পারবেন বা আসনের "কী" পাঠিয়ে দিতে পারবেন।`}
      </Text>
      {members.map((mobile, at) => (
        <TextField
          // biome-ignore lint/suspicious/noArrayIndexKey: a seat is known by its place
          key={at}
          label={`${bn(first + at)} নং সদস্যের মোবাইল`}
          hint="01XXXXXXXXX"
          inputMode="tel"
          data-key={memberKey(at)}
          value={mobile}
          onChange={(typed) => change((order) => withMember(order, at, typed))}
        />
      ))}
    </Column>
  );
}
