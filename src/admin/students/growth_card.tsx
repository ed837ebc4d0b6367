import { ArrowDown, ArrowUp, TrendingUp } from 'lucide-react';
import { ChartLegend } from '../../kit/look/chart_legend';
import { type ChartColumn, ColumnChart } from '../../kit/look/column_chart';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asInt, asText, type JsonMap } from '../../util/parse';
import { numberOf, pct } from '../../util/percent';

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
      <Row gap={8}>
        <Icon of={TrendingUp} size={20} color="primary" />
        <Text size={16} weight={700} heading={2} grow>
          অগ্রগতি — শেষ ১২ সপ্তাহ
        </Text>
        <Change by={numberOf(compared?.delta)} />
      </Row>
      <Text note>
        {compared
          ? `শেষ ৪ সপ্তাহের গড় ${pct(compared.recent, 1)} · তার আগের ৪ সপ্তাহে ${pct(compared.prior, 1)}`
          : 'তুলনা করার মতো যথেষ্ট খাতা এখনো জমা পড়েনি'}
      </Text>
    </Column>
    {weeks.length > 0 && (
      <>
        <ColumnChart
          columns={columnsOf(weeks)}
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

function Change({ by }: { by: number | null }) {
  if (by === null) return null;
  const isWorse = by < 0;
  const Arrow = isWorse ? ArrowDown : ArrowUp;
  return (
    <Pill color={isWorse ? 'error' : 'teal'} icon={<Arrow size={14} />}>
      {`${pct(Math.abs(by), 1)} ${isWorse ? 'অবনতি' : 'উন্নতি'}`}
    </Pill>
  );
}

/** The busiest week is 74 pixels high; one with any paper is seen. */
export function columnsOf(weeks: readonly JsonMap[]): ChartColumn[] {
  const counts = weeks.map(({ exams }) => asInt(exams) ?? 0);
  const most = Math.max(1, ...counts);
  return weeks.map((week, at) => {
    const exams = counts[at]!;
    const percent = numberOf(week.percent);
    const label = asText(week.label);
    return {
      figure: percent === null ? undefined : bn(percent.toFixed(0)),
      height: exams === 0 ? 3 : Math.min(74, Math.max(6, (exams / most) * 74)),
      none: exams === 0,
      fade: 80,
      label,
      tip: `${label} — ${bn(exams)}টি খাতা${percent === null ? '' : `, গড় ${pct(percent, 1)}`}`,
    };
  });
}
