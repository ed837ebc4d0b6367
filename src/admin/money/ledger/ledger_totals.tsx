/*
 * Draws the ledger's summary: approved and pending sums, a line about removed payments, and the
 * takings of each course. The figures are taken from the summary as it came; nothing is added up
 * here, so they don't depend on which page of rows is open. Each one passes through `sentFigure`,
 * and amounts then through `spacedMoney`.
 */
import { Folder, Trash2 } from 'lucide-react';
import { Figure, Figures } from '../../../kit/look/figure';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { spacedMoney } from '../../../util/money';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { sentFigure } from '../../shared/figures';
import { FirstFew } from '../../shared/first_few';

/** What came in, what is said to be on its way, and for which courses. */
export function LedgerTotals({ summary }: { summary: JsonMap }) {
  // With no courses the whole section is left out, heading included.
  const courses = asList(summary.by_course).map(asMap);
  // The line about removed payments needs a count above 0. If `asInt` finds no number the count is
  // taken as 0, so the line is left out then as well.
  return (
    <Column gap={20}>
      <Column gap={8}>
        <Figures>
          <Figure
            label={`অনুমোদিত মোট\n${sentFigure(summary.approved_count)} টি লেনদেন`}
            value={spacedMoney(sentFigure(summary.approved_amount))}
            color="teal"
          />
          <Figure
            label={`অপেক্ষমাণ\n${sentFigure(summary.pending_count)} টি অনুরোধ`}
            value={spacedMoney(sentFigure(summary.pending_amount))}
            color="amber"
          />
        </Figures>
        {(asInt(summary.deleted_count) ?? 0) > 0 && (
          <Row gap={6}>
            <Icon of={Trash2} size={15} color="muted" />
            <Text note grow>
              {`${sentFigure(summary.deleted_count)} টি লেনদেন খাতা থেকে সরানো — কোনো হিসাবে ধরা হয়নি`}
            </Text>
          </Row>
        )}
      </Column>
      {courses.length > 0 && (
        <Column gap={10}>
          <Column gap={2}>
            <Text heading={2}>কোন কোর্সে কত টাকা এসেছে</Text>
            <Text note>শুধু অনুমোদিত পেমেন্ট গোনা হয়েছে।</Text>
          </Column>
          <FirstFew all={`সব ${courses.length}টি কোর্স দেখান`}>
            {courses.map((course, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two courses may share a name
              <CourseSales key={at} course={course} />
            ))}
          </FirstFew>
        </Column>
      )}
    </Column>
  );
}

/**
 * Keeps no state, which is why its list can use positions as keys. A course with an empty title
 * appears under a general word, so that its money still has a card.
 */
const CourseSales = ({ course }: { course: JsonMap }) => (
  <Card padding={[10, 14]}>
    <Row gap={10}>
      <Icon of={Folder} size={20} color="muted" />
      <Column grow gap={2}>
        <Text weight={700}>{asText(course.title) || 'কোর্স'}</Text>
        <Text note>{`${sentFigure(course.count)} জন কিনেছে`}</Text>
      </Column>
      <Text mono size={15} color="teal" whole>
        {spacedMoney(sentFigure(course.amount))}
      </Text>
    </Row>
  </Card>
);
