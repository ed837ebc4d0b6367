/*
 * Turns exam results into a card with one column per point, in the order given; `accuracyHeight`
 * sets the heights, so 50 per cent stands 45 pixels high.
 */
import { ColumnChart } from '../kit/look/column_chart';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import type { JsonMap } from '../util/parse';
import { accuracyHeight } from './figures';

/** How much was right in the latest exams, the last one last. */
export function AccuracyTrend({ points }: { points: readonly JsonMap[] }) {
  // Without exams the whole card is left out, title included, instead of framing an empty chart.
  if (points.length === 0) return null;
  return (
    <Card gap={12}>
      <Text heading={2}>প্রস্তুতির গ্রাফ (সাম্প্রতিক সঠিকতা)</Text>
      <ColumnChart
        color="primary"
        height={120}
        columns={points.map(({ accuracy, date }) => ({
          figure: bn(accuracy),
          height: accuracyHeight(accuracy),
          fade: 60,
          label: bn(date),
        }))}
      />
    </Card>
  );
}
