/*
 * Charts the exams of each week together with the average reached, and sets the current week
 * apart. All of it relies on the weeks running from oldest to newest, as the last one is both the
 * highlighted column and the source of the count in the pill.
 */
import { TrendingUp } from 'lucide-react';
import { ChartLegend } from '../kit/look/chart_legend';
import { ColumnChart } from '../kit/look/column_chart';
import { Icon } from '../kit/look/icon';
import { Card, Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import { asInt, type JsonMap } from '../util/parse';
import { pct } from '../util/percent';
import { weekColumns } from '../widgets/exams/week_columns';

interface Props {
  /** From the oldest to the current one. */
  weeks: readonly JsonMap[];
  /**
   * Null only swaps the note under the heading for a general one; the columns stay the same.
   */
  compared: JsonMap | null;
}

/** How many exams each week had, and what came of them. */
export function WeeklyGrowth({ weeks, compared }: Props) {
  // With 12 weeks this is 11, so the column at 11 gets the stronger fade and `now`. This needs
  // weekColumns to keep one column per week, in order.
  const last = weeks.length - 1;
  const columns = weekColumns(weeks, 76, 'পরীক্ষা').map((column, at) => ({
    ...column,
    fade: at === last ? 85 : 55,
    now: at === last,
  }));
  // The count in the pill falls back to 0 when it can't be read, and a negative one is raised to
  // 0.
  return (
    <Card gap={12} data-key="progress-growth">
      <Column gap={2}>
        <Row gap={8}>
          <Icon of={TrendingUp} size={20} color="primary" />
          <Text heading={2} grow>
            শেষ ১২ সপ্তাহ
          </Text>
          <Pill color="primary">{`এ সপ্তাহে ${bn(Math.max(0, asInt(weeks.at(-1)?.exams) ?? 0))}টি`}</Pill>
        </Row>
        <Text note>
          {compared
            ? `শেষ ৪ সপ্তাহের গড় ${pct(compared.recent, 1)} · তার আগের ৪ সপ্তাহে ${pct(compared.prior, 1)}`
            : 'প্রতি সপ্তাহে কয়টা পরীক্ষা দিলেন আর গড় কত পেলেন'}
        </Text>
      </Column>
      <ColumnChart columns={columns} color="primary" figureColor="deep-gold" height={124} />
      <ChartLegend
        of={[
          ['primary', 'পরীক্ষা দেওয়া'],
          ['deep-gold', 'গড় শতাংশ'],
        ]}
      />
    </Card>
  );
}
