/*
 * Shows what one plan contains, then a way to buy it, then a link to the course's own page. The
 * plan's colour is worked out once and shared by the heading, the feature list and both buttons. A
 * waiting payment changes only the middle step: the link stays, so the contents can still be
 * looked at meanwhile.
 */
import { ChevronRight } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Box, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { CourseDetailScreen } from '../../pages';
import { bnMoney } from '../../util/money';
import { asFlag, asInt, asText, type RecordMap } from '../../util/parse';
import { buyCourse } from '../../widgets/plans/buy_sheet';
import { featureLines } from '../../widgets/plans/feature_lines';
import { FeatureList } from '../../widgets/plans/feature_list';
import { usePaymentWaiting } from '../../widgets/plans/payments_on_the_way';
import { planColor } from '../../widgets/plans/plan_color';
import { bundleIncludesLabel, planName } from '../../widgets/plans/plan_titles';

/** What the picked plan offers, and the ways to it. */
export function PlanDetail({ plan }: { plan: RecordMap }) {
  const page = usePage();
  // While this holds, a notice stands where the buy button would be, so no second request can be
  // started from here.
  const isWaiting = usePaymentWaiting(plan);
  const color = planColor(plan);
  // The description is split into separate points here. When that yields none, a note sends the
  // reader to the course's page instead of leaving a gap under the heading.
  const lines = featureLines(plan.description);
  // The plan's id is part of the data keys, which keeps the elements of different plans apart
  // where several packages are on one page.
  return (
    <Column gap={10} data-key={`plan-detail-${plan.id}`}>
      <Text color={color} heading={3}>
        {`${planName(asText(plan.title))} — যা পাবেন`}
      </Text>
      {asFlag(plan.is_bundle) && <Text note>{bundleIncludesLabel(plan)}</Text>}
      {lines.length > 0 ? (
        <FeatureList lines={lines} color={color} fontSize={12.5} />
      ) : (
        <Text note>বিস্তারিত কোর্সের পাতায়।</Text>
      )}
      {isWaiting ? (
        <Box padding={12} radius={12} background="gold-wash" border="gold-line">
          <Text weight={600} color="deep-gold" align="center">
            অনুরোধ অপেক্ষমাণ
          </Text>
        </Box>
      ) : (
        <Button fill={color} data-key={`plan-buy-${plan.id}`} onPress={() => buyCourse(page, plan)}>
          {`${bnMoney(asInt(plan.price) ?? 0)} — কিনুন`}
        </Button>
      )}
      <Row justify="center">
        <Button
          kind="text"
          color={color}
          data-key={`plan-open-${plan.id}`}
          onPress={() => void page.push(<CourseDetailScreen id={plan.id} />)}
        >
          কোর্সের ভেতরে কী আছে দেখুন
          <ChevronRight size={18} />
        </Button>
      </Row>
    </Column>
  );
}
