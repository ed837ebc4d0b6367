/*
 * Sums up one course in a card: price, track name, description and four counts. All of it is
 * worked out from the course record on each render; nothing is loaded or stored here.
 */
import { Figure, Figures } from '../../../kit/look/figure';
import { Card, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { asInt, asMap, asRecords, asText, type RecordMap } from '../../../util/parse';
import { isOnShelf } from '../../exams/record/exam_record';
import { Tag } from '../../shared/tag';
import { courseQuestionCount, priceLabel, priceOf } from '../record/course_record';

/** What a course costs, and how much is going on in it. */
export function SummaryCard({ course }: { course: RecordMap }) {
  const exams = asRecords(course.exams);
  // Trimmed so that a description of spaces alone becomes empty and its paragraph is left out.
  const description = asText(course.description).trim();
  // An exam for which asInt gives no count adds 0, so one gap doesn't spoil the sum: 12, none and
  // 5 give 17.
  const takers = exams.reduce((sum, exam) => sum + (asInt(exam.attempts_count) ?? 0), 0);
  // Both must hold: an exam with status OPEN that isOnShelf turns down is not counted as running.
  const running = exams.filter((exam) => exam.status === 'OPEN' && isOnShelf(exam)).length;
  return (
    <Card gap={10}>
      <Row gap={10}>
        <Pill size={13} color={priceOf(course) < 1 ? 'teal' : 'deep-gold'}>
          {priceLabel(course)}
        </Pill>
        <Text note grow lines={1}>
          {asText(asMap(course.track).name)}
        </Text>
        {course.is_active === false && <Tag color="muted">নিষ্ক্রিয়</Tag>}
      </Row>
      {description && <Text color="muted">{description}</Text>}
      <Figures plain>
        <Figure label="পরীক্ষা" value={bn(exams.length)} />
        <Figure label="প্রশ্ন" value={bn(courseQuestionCount(course))} />
        <Figure label="অংশগ্রহণ" value={bn(takers)} />
        <Figure label="চলছে" value={bn(running)} />
      </Figures>
    </Card>
  );
}
