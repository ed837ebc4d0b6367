import { TrendingUp } from 'lucide-react';
import { ChartLegend } from '../kit/look/chart_legend';
import { type ChartColumn, ColumnChart } from '../kit/look/column_chart';
import { Icon } from '../kit/look/icon';
import { Card, Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import { asInt, asText, type JsonMap } from '../util/parse';
import { numberOf, pct } from '../util/percent';
import { weekHeight } from './figures';

interface Props {
  /** The current one last. */
  weeks: readonly JsonMap[];
  compared: JsonMap | null;
}

/** How many exams each week had, and what came of them. */
export function WeeklyGrowth({ weeks, compared }: Props) {
  const counts = weeks.map(({ exams }) => Math.max(0, asInt(exams) ?? 0));
  const most = Math.max(1, ...counts);
  const columns = weeks.map((week, at): ChartColumn => {
    const exams = counts[at]!;
    const percent = numberOf(week.percent);
    const label = asText(week.label);
    const isLast = at === weeks.length - 1;
    const average = percent === null ? '' : `, গড় ${pct(percent, 1)}`;
    return {
      figure: percent === null ? undefined : bn(percent.toFixed(0)),
      height: weekHeight(exams, most),
      none: exams === 0,
      fade: isLast ? 85 : 55,
      label,
      now: isLast,
      tip: `${label} — ${bn(exams)}টি পরীক্ষা${average}`,
    };
  });
  return (
    <Card gap={12} data-key="progress-growth">
      <Column gap={2}>
        <Row gap={8}>
          <Icon of={TrendingUp} size={20} color="primary" />
          <Text size={16} weight={700} heading={2} grow>
            শেষ ১২ সপ্তাহ
          </Text>
          <Pill color="primary">{`এ সপ্তাহে ${bn(counts.at(-1) ?? 0)}টি`}</Pill>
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
