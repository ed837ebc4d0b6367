/*
 * Draws the sign-ups per day as columns. The days must come in order with today last, since the
 * first date stands at the left and the last count is called today's.
 */
import { ColumnChart } from '../../../kit/look/column_chart';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { asInt, asText, type JsonMap } from '../../../util/parse';

/** How many signed up on each of the last days. */
export function DailyChart({ days }: { days: readonly JsonMap[] }) {
  const counts = days.map(({ n }) => asInt(n) ?? 0);
  // The busiest day sets the scale, and the 1 prevents a division by zero when nobody signed up.
  // Counts of 5 and 10 give heights of 32 and 60; a day with 0 keeps 4.
  const most = Math.max(1, ...counts);
  if (days.length === 0) return null;
  return (
    <Column gap={4}>
      <Text note>শেষ ১৪ দিন, প্রতিদিন কতজন</Text>
      <ColumnChart
        height={64}
        inSight={days.length}
        color="primary"
        columns={days.map(({ date }, at) => ({
          height: (counts[at]! / most) * 56 + 4,
          none: counts[at]! < 1,
          fade: 100,
          label: '',
          tip: `${asText(date)}: ${bn(counts[at])} জন`,
        }))}
      />
      <Row justify="between">
        <Text note>{asText(days[0]!.date)}</Text>
        <Text note>{`আজ ${bn(counts.at(-1))} জন`}</Text>
      </Row>
    </Column>
  );
}
