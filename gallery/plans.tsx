/*
 * Shows one family of courses in the forms in which they are offered: plan tiles, seat tiers,
 * chips, badges and the buy sheet. The courses are fixed data, grouped once when the module loads.
 * The first tiles keep a selection in state; the second set has none and offers a buy button
 * instead. Tiles, tiers and the preview button lead to the same sheet, which opens over the
 * current page.
 */
import { useState } from 'react';
import { TierPlanList } from '../src/courses/tiers/tier_plan_list';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Row } from '../src/kit/look/layout';
import { usePage } from '../src/kit/page/page_context';
import { CourseDetailScreen } from '../src/pages';
import { showCourseBuySheet } from '../src/widgets/plans/buy_sheet';
import { CourseChip } from '../src/widgets/plans/course_chip';
import { FeatureList } from '../src/widgets/plans/feature_list';
import { bestTierSeats } from '../src/widgets/plans/group_tiers';
import { planGroupsOf } from '../src/widgets/plans/plan_groups';
import { PlanTiles } from '../src/widgets/plans/plan_tiles';
import { PriceBadge } from '../src/widgets/plans/price_badge';
import { Section } from './section';

/** As the stand-in backend has them. */
const COURSES = [
  { id: 2, title: 'ব্যাংক সিনিয়র অফিসার — MCQ', price: 700, exam_count: 40, badge: 'নতুন' },
  { id: 3, title: 'ব্যাংক সিনিয়র অফিসার — লিখিত', price: 800, purchase_pending: true },
  {
    id: 4,
    title: 'ব্যাংক সিনিয়র অফিসার — কম্বাইন্ড',
    price: 1200,
    parts_total: 1500,
    compare_price: 1600,
    is_bundle: true,
    includes: [{ id: 2 }, { id: 3 }],
    group_offer_ends_at: '2099-03-15T18:30',
    group_tiers: [
      { seats: 1, price: 1200 },
      { seats: 2, price: 2200, per_head: 1100, saves: 200 },
      { seats: 3, price: 3000, per_head: 1000, saves: 600 },
    ],
  },
];
/**
 * The three courses have to yield at least one group, or the tiles below have nothing to show.
 */
const GROUP = planGroupsOf(COURSES)[0]!;
/**
 * Course 4 bundles the other two: 700 and 800 make its parts_total of 1500. Its tiers save against
 * single seats, so three cost 3000 instead of 3 × 1200 = 3600, which saves 600. The empty default
 * is there for the type, as the other courses have no tiers.
 */
const { group_tiers: tiers = [], compare_price } = COURSES[2]!;

/** Courses as they are offered wherever a student finds them. */
export function Plans() {
  const page = usePage();
  // The id of the bundle, so the first tiles open with it selected.
  const [picked, setPicked] = useState(4);
  // Passes false where the preview button below passes true for the same sheet.
  const buy = (course: (typeof COURSES)[number]) => showCourseBuySheet(page, course, false);
  return (
    <Section title="PlanTiles, TierPlanList, showCourseBuySheet">
      <PlanTiles
        group={GROUP}
        selectedId={picked}
        onPick={({ id }) => setPicked(id)}
        keyPrefix="plan-card"
      />
      <PlanTiles
        group={GROUP}
        onPick={({ title }) => showSnack(title)}
        buy={buy}
        keyPrefix="home-plan"
      />
      <TierPlanList
        tiers={tiers}
        bestSeats={bestTierSeats(tiers)}
        comparePrice={compare_price}
        onPick={(seats) => showCourseBuySheet(page, COURSES[2]!, false, seats)}
      />
      <Row gap={8} wrap>
        <CourseChip state="open" />
        <CourseChip state="group" />
        <CourseChip state="pending" />
        <CourseChip state="sale" />
        <PriceBadge free={false} price={1200} comparePrice={1600} />
        <PriceBadge free price={0} />
      </Row>
      <FeatureList lines={['৪০টি মডেল টেস্ট', 'প্রতিটি প্রশ্নের ব্যাখ্যা']} fontSize={14} />
      <Row gap={8} wrap>
        <Button fit small onPress={() => showCourseBuySheet(page, COURSES[2]!, true)}>
          প্রিভিউ
        </Button>
        <Button fit small onPress={() => void page.push(<CourseDetailScreen id={4} preview />)}>
          শিক্ষার্থীর দৃশ্য
        </Button>
      </Row>
    </Section>
  );
}
