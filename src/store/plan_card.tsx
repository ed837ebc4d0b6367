/*
 * Draws one plan from a backend map and reports a tap on its button through onSubscribe; it loads
 * and sends nothing itself. The caller decides whether the plan is an offer, and that changes only
 * the colours and the border, not the prices.
 */
import { Button } from '../kit/look/button';
import { Card, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { sentMoney } from '../util/money';
import { asList, asText, type JsonMap } from '../util/parse';
import { FeatureList } from '../widgets/plans/feature_list';

/** A premium plan: what it costs, for how long, and what comes with it. */
export function PlanCard(props: { plan: JsonMap; offer: boolean; onSubscribe: () => unknown }) {
  const { plan, offer } = props;
  // Entries without text are dropped first, so a plan with nothing but blank features shows no
  // list at all.
  const features = asList(plan.features).map(asText).filter(Boolean);
  // The struck-out price depends on original_price being present, not on its size: null and
  // undefined hide it, while 0 would still be shown.
  return (
    <Card gap={14} border={offer ? 'offer' : 'hairline'} line={offer ? 1.5 : 1}>
      <Row gap={12} align="start">
        <Column grow gap={2}>
          <Text size={17} weight={700} height={1.45}>
            {asText(plan.name)}
          </Text>
          {asText(plan.description) && <Text note>{asText(plan.description)}</Text>}
        </Column>
        <Column align="end">
          {plan.original_price != null && (
            <Text note strike>
              {sentMoney(plan.original_price)}
            </Text>
          )}
          <Text mono size={21} color={offer ? 'offer' : 'primary'} height={1.3}>
            {sentMoney(plan.price)}
          </Text>
          <Text note>{`${asText(plan.duration_days)} দিন`}</Text>
        </Column>
      </Row>
      {features.length > 0 && <FeatureList lines={features} fontSize={14} />}
      <Button fill={offer ? 'offer' : undefined} onPress={props.onSubscribe}>
        সাবস্ক্রাইব
      </Button>
    </Card>
  );
}
