/*
 * Shows the sums that came along with the log: cost and counts in a row of figures, with up to two
 * lines below. `summary` fills the figures, and the heading says whether they belong to a narrowed
 * list. The `all_time` line appears only while the list is narrowed. Counts go through `countOf`
 * and costs through `sentMoney`.
 */
import { Figure, Figures } from '../../../kit/look/figure';
import { Box, Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { sentMoney } from '../../../util/money';
import { asMap, type JsonMap } from '../../../util/parse';
import { sentFigure } from '../../shared/figures';

/** What the messages have cost: those that are listed and, where that is not all, all of them. */
export function SmsSummary({ reply, isNarrowed }: { reply: JsonMap; isNarrowed: boolean }) {
  const summary = asMap(reply.summary);
  const allTime = asMap(reply.all_time);
  // Already text in Bengali digits, so the warning below is held back by comparing with '০'; a
  // comparison with the number 0 would let it show every time.
  const logged = countOf(summary.logged);
  return (
    <Box background="nav" radius={14} padding={16}>
      <Column gap={10}>
        <Text size={13.5} color="light-grey">
          {isNarrowed ? 'ছাঁকা ফলাফলের হিসাব' : 'সব মিলিয়ে'}
        </Text>
        <Figures plain>
          <Figure label="মোট খরচ" value={sentMoney(sentFigure(summary.cost))} color="white" />
          <Figure label="SMS" value={countOf(summary.count)} color="white" />
          <Figure label="সফল" value={countOf(summary.sent)} color="light-green" />
          <Figure label="ব্যর্থ" value={countOf(summary.failed)} color="light-red" />
        </Figures>
        {isNarrowed && (
          <Text size={13.5} color="light-grey">
            {`সারাজীবনে: ${countOf(allTime.count)} টি SMS, মোট ${sentMoney(sentFigure(allTime.cost))}`}
          </Text>
        )}
        {logged !== '০' && (
          <Text
            size={13.5}
            color="cream"
          >{`⚠️ ${logged} টি পাঠানোই হয়নি (গেটওয়ে বন্ধ ছিল) — এগুলোর খরচ শূন্য।`}</Text>
        )}
      </Column>
    </Box>
  );
}

/**
 * Gives text to display, not a number to reckon with.
 */
const countOf = (value: unknown) => bn(sentFigure(value));
