import { Folder, Trash2 } from 'lucide-react';
import type { Colour } from '../../../kit/look/box';
import { FitText } from '../../../kit/look/fit_text';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { spacedMoney } from '../../../util/money';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { sentFigure } from '../../shared/figures';
import { FirstFew } from '../../shared/first_few';

/** What came in, what is said to be on its way, and for which courses. */
export function LedgerTotals({ summary }: { summary: JsonMap }) {
  const courses = asList(summary.by_course).map(asMap);
  return (
    <Column gap={20}>
      <Column gap={8}>
        <Row gap={10} align="stretch">
          <MoneyTile
            label="অনুমোদিত মোট"
            value={spacedMoney(sentFigure(summary.approved_amount))}
            about={`${sentFigure(summary.approved_count)} টি লেনদেন`}
            color="teal"
          />
          <MoneyTile
            label="অপেক্ষমাণ"
            value={spacedMoney(sentFigure(summary.pending_amount))}
            about={`${sentFigure(summary.pending_count)} টি অনুরোধ`}
            color="amber"
          />
        </Row>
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

function MoneyTile(props: { label: string; value: string; about: string; color: Colour }) {
  const { label, value, about, color } = props;
  return (
    <Card grow gap={2} padding={14}>
      <Text size={13.5} weight={700} color={color}>
        {label}
      </Text>
      <Text mono color={color}>
        <FitText size={20}>{value}</FitText>
      </Text>
      <Text note>{about}</Text>
    </Card>
  );
}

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
