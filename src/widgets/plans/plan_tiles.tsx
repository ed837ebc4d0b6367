import './plan_tiles.css';
import { Circle, CircleCheck } from 'lucide-react';
import { tone } from '../../kit/look/box';
import { Button } from '../../kit/look/button';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { bnMoney } from '../../util/money';
import { asFlag, asInt, asText, type JsonMap } from '../../util/parse';
import { usePaymentWaiting } from './payments_on_the_way';
import { planColor } from './plan_color';
import type { PlanGroup } from './plan_groups';
import { bundleIncludesLabel, type PlanKind, planKind, planName } from './plan_titles';

interface Props<Plan extends JsonMap> {
  group: PlanGroup<Plan>;
  /** A tap on a tile. */
  onPick: (plan: Plan) => unknown;
  /** Gives each tile a button to buy it. */
  buy?: (plan: Plan) => unknown;
  /** The plan that is picked now, where one of them always is. */
  selectedId?: unknown;
  /** What the tiles' keys begin with. */
  keyPrefix: string;
}

/** The plans of a package beside each other: its parts, then all in one. */
export function PlanTiles<Plan extends JsonMap>({ group, ...props }: Props<Plan>) {
  const plans = [...group.parts, group.bundle];
  const hasFormer = plans.some((plan) => formerPrice(plan) > priceOf(plan));
  return (
    <div className="plan-tiles">
      {plans.map((plan, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a member that is listed twice stands there twice
        <PlanTile key={at} plan={plan} hasFormer={hasFormer} {...props} />
      ))}
    </div>
  );
}

const KINDS: Record<PlanKind, string> = {
  package: 'সব',
  MCQ: 'MCQ',
  WRITTEN: 'লিখিত',
  course: 'কোর্স',
};

interface TileProps<Plan extends JsonMap> extends Omit<Props<Plan>, 'group'> {
  plan: Plan;
  /** One of the tiles shows a former price: the others leave room for it. */
  hasFormer: boolean;
}

function PlanTile<Plan extends JsonMap>(props: TileProps<Plan>) {
  const { plan, buy, selectedId, hasFormer } = props;
  const isWaiting = usePaymentWaiting(plan);
  const isPackage = asFlag(plan.is_bundle);
  const price = priceOf(plan);
  const former = formerPrice(plan);
  const badge = asText(plan.badge).trim() || (isPackage ? 'সবচেয়ে লাভ' : '');
  const isPicked = selectedId === undefined ? undefined : plan.id === selectedId;
  const Mark = isPicked ? CircleCheck : Circle;
  return (
    <div className="plan-tile" data-picked={isPicked || undefined} style={tone(planColor(plan))}>
      {badge && <span className="plan-tile-badge">{badge}</span>}
      <PressableCard
        radius={14}
        data-key={`${props.keyPrefix}-${asText(plan.id)}`}
        onPress={() => props.onPick(plan)}
      >
        <span className="plan-tile-kind">
          {isPicked !== undefined && <Mark size={16} />}
          {KINDS[planKind(plan)]}
        </span>
        <Text size={14} weight={600} height={1.4} align="center" lines={3}>
          <CardTitle pressed={isPicked}>{planName(asText(plan.title))}</CardTitle>
        </Text>
        <span className="plan-tile-price">
          <Text size={18} weight={700}>
            {bnMoney(price)}
          </Text>
          {hasFormer && (
            <Text size={13} color="muted" strike={former > price}>
              {former > price ? bnMoney(former) : ' '}
            </Text>
          )}
        </span>
        <span className="plan-tile-line">{lineOf(plan, price)}</span>
        {buy &&
          (isWaiting ? (
            <Text size={13} weight={600} height={2.77} color="deep-gold" align="center">
              অপেক্ষমাণ
            </Text>
          ) : (
            <Button small fill={planColor(plan)} onPress={() => buy(plan)}>
              কিনুন
            </Button>
          ))}
      </PressableCard>
    </div>
  );
}

const priceOf = (plan: JsonMap): number => asInt(plan.price) ?? 0;

/** What it cost before, or its parts cost apart. */
const formerPrice = (plan: JsonMap): number =>
  asInt(plan.compare_price) ?? asInt(plan.parts_total) ?? 0;

/** What speaks for a plan, in a line. */
function lineOf(plan: JsonMap, price: number): string {
  if (asFlag(plan.is_bundle)) {
    const saving = (asInt(plan.parts_total) ?? 0) - price;
    return saving > 0 ? `${bnMoney(saving)} সাশ্রয়` : bundleIncludesLabel(plan);
  }
  const exams = asInt(plan.exam_count) ?? 0;
  return exams > 0 ? `${bn(exams)}টি পরীক্ষা` : 'পরীক্ষা শিগগির আসছে';
}
