/*
 * Draws one card that shows a single measure of the overview's reply, day by day. The chips set an
 * index into MEASURES; the entry found there gives the key for seriesOf, the colour and the way a
 * value is written. The summary, the columns and their tips all come from that one series, so they
 * change together. A day whose value is below 1 is marked as none and carries no figure.
 */
import { TrendingUp } from 'lucide-react';
import { useState } from 'react';
import { Chips } from '../../kit/fields/chips';
import { ColumnChart } from '../../kit/look/column_chart';
import { Icon } from '../../kit/look/icon';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { JsonMap } from '../../util/parse';
import { shortNum } from '../shared/figures';
import { barHeight, MEASURES, seriesOf, summaryOf } from './growth';

/** The last days beside each other, by what they earned, how many exams were taken or who was new. */
export function GrowthTrend({ reply }: { reply: JsonMap }) {
  // An index, not a key: the chips below use the same indexes as their values, so the lookup finds
  // an entry as long as MEASURES has one.
  const [chosen, choose] = useState(0);
  const measure = MEASURES[chosen]!;
  const series = seriesOf(reply, measure.key);
  // With 14 days this is 13, the column marked as now and faded at 75 instead of 45. Without days
  // it is -1, and the card is left out.
  const last = series.days.length - 1;
  if (last < 0) return null;
  return (
    <Card padding={14} gap={10}>
      <Row gap={8}>
        <Icon of={TrendingUp} size={18} color={measure.color} />
        <Text lines={1} heading={3} level={2} grow>
          প্রবৃদ্ধি
        </Text>
        <Chips
          label="কোন হিসাব"
          choices={MEASURES.map(({ label, color }, at) => ({ value: at, label, fill: color }))}
          value={chosen}
          onChange={choose}
        />
      </Row>
      <Text note>{summaryOf(series, measure)}</Text>
      <ColumnChart
        columns={series.days.map(({ value, label }, at) => ({
          figure: value < 1 ? '' : shortNum(value),
          height: barHeight(value, series, 58),
          none: value < 1,
          fade: at === last ? 75 : 45,
          label,
          now: at === last,
          tip: `${label}: ${measure.write(value)}`,
        }))}
        color={measure.color}
        figureColor="muted"
        inSight={14}
        height={92}
      />
    </Card>
  );
}
