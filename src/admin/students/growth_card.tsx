/*
 * Draws a student's weekly papers as a column chart, under a head that says whether the average
 * rose or fell. The chart and the comparison come from separate props and are shown independently:
 * without weeks the chart and its legend are left out, and without a comparison a sentence says
 * that there are too few papers. The pill in the head needs a numeric delta, so it can be absent
 * even where the two averages are shown.
 */
import { ArrowDown, ArrowUp, TrendingUp } from 'lucide-react';
import { ChartLegend } from '../../kit/look/chart_legend';
import { ColumnChart } from '../../kit/look/column_chart';
import { Card, Column } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import type { JsonMap } from '../../util/parse';
import { numberOf, pct } from '../../util/percent';
import { weekColumns } from '../../widgets/exams/week_columns';
import { CardHead } from '../shared/card_head';

interface Props {
  /** The current one last. */
  weeks: readonly JsonMap[];
  /** The last four weeks beside the four before. */
  compared: JsonMap | null;
}

/** How many papers each week had, how good they were, and whether they get better. */
export const GrowthCard = ({ weeks, compared }: Props) => (
  <Card gap={12} radius={16} data-key="student-growth">
    <Column gap={2}>
      <CardHead icon={TrendingUp} color="primary" title="অগ্রগতি — শেষ ১২ সপ্তাহ">
        <Change by={numberOf(compared?.delta)} />
      </CardHead>
      <Text note>
        {compared
          ? `শেষ ৪ সপ্তাহের গড় ${pct(compared.recent, 1)} · তার আগের ৪ সপ্তাহে ${pct(compared.prior, 1)}`
          : 'তুলনা করার মতো যথেষ্ট খাতা এখনো জমা পড়েনি'}
      </Text>
    </Column>
    {weeks.length > 0 && (
      <>
        <ColumnChart
          columns={weekColumns(weeks, 74, 'খাতা')}
          color="primary"
          figureColor="deep-gold"
          height={120}
        />
        <ChartLegend
          of={[
            ['primary', 'খাতা জমা'],
            ['gold', 'গড় শতাংশ'],
          ]}
        />
      </>
    )}
  </Card>
);

/**
 * Null means that there is nothing to compare, so no pill is drawn. Zero is a real result and does
 * get one.
 */
function Change({ by }: { by: number | null }) {
  if (by === null) return null;
  // The arrow, the word and the colour all follow from this one test, so the figure below is
  // printed without its sign: -3.5 becomes 3.5 with the word for decline.
  const isWorse = by < 0;
  const Arrow = isWorse ? ArrowDown : ArrowUp;
  return (
    <Pill color={isWorse ? 'error' : 'teal'} icon={<Arrow size={14} />}>
      {`${pct(Math.abs(by), 1)} ${isWorse ? 'অবনতি' : 'উন্নতি'}`}
    </Pill>
  );
}
