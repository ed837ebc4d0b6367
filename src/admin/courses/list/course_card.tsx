import { ChevronDown, ChevronUp, Folder, Pencil, Trash2 } from 'lucide-react';
import { IconButton, Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { asInt, asRecords, asText, type RecordMap } from '../../../util/parse';
import { courseQuestionCount, priceLabel, priceOf } from '../record/course_record';
import { examQuestionsLabel } from '../record/exam_kind';

interface Props {
  course: RecordMap;
  expanded: boolean;
  onToggle: () => void;
  onEdit: () => Promise<unknown>;
  onDelete: () => Promise<unknown>;
}

/** One course: what it costs, and the exams in it. */
export function CourseCard({ course, expanded, onToggle, onEdit, onDelete }: Props) {
  const exams = asRecords(course.exams);
  const description = asText(course.description).trim();
  const isFree = priceOf(course) < 1;
  return (
    <Card gap={8} padding={[10, 8, 12, 14]}>
      <Row gap={8}>
        <Icon of={Folder} size={20} color="brand" />
        <Text heading={3} grow>
          {asText(course.title)}
        </Text>
        <Pill size={13} color={isFree ? 'teal' : 'deep-gold'}>
          {priceLabel(course)}
        </Pill>
        <IconButton icon={<Pencil size={19} />} label="সম্পাদনা" onPress={onEdit} />
        <IconButton icon={<Trash2 size={19} />} label="মুছে দিন" color="red" onPress={onDelete} />
      </Row>
      {description && (
        <Text note lines={3}>
          {description}
        </Text>
      )}
      <Summary course={course} exams={exams} expanded={expanded} onToggle={onToggle} />
      {expanded && exams.map((exam) => <ExamLine key={exam.id} exam={exam} />)}
    </Card>
  );
}

/** How much is in it; pressed, it shows what. */
function Summary(props: Pick<Props, 'course' | 'expanded' | 'onToggle'> & { exams: RecordMap[] }) {
  const { course, exams, expanded, onToggle } = props;
  const key = `course-exams-toggle-${course.id}`;
  const counts = `${asInt(course.exams_count) ?? 0}টি পরীক্ষা • ${courseQuestionCount(course)}টি প্রশ্ন`;
  const words = (
    <Text size={13.5} weight={600} color="green">
      {counts}
    </Text>
  );
  if (exams.length === 0) return <Row data-key={key}>{words}</Row>;
  const Arrow = expanded ? ChevronUp : ChevronDown;
  return (
    <Pressable data-key={key} onPress={onToggle} padding={[6, 0]}>
      <Row gap={[2, 8]} wrap>
        {words}
        <Row gap={2}>
          <Text size={13.5} color="green">
            {expanded ? 'লুকান' : 'পরীক্ষাগুলো দেখুন'}
          </Text>
          <Icon of={Arrow} size={17} color="green" />
        </Row>
      </Row>
    </Pressable>
  );
}

function ExamLine({ exam }: { exam: RecordMap }) {
  const minutes = asText(exam.duration_mins);
  const cut = asText(exam.cut_mark);
  return (
    <Column gap={2} padding={[0, 0, 0, 28]}>
      <Text size={14} weight={600} lines={1}>
        {`#${exam.id} ${asText(exam.title)}`}
      </Text>
      <Text note>
        {[examQuestionsLabel(exam), minutes && `${minutes} মি`, cut && `কাট ${cut}`]
          .filter(Boolean)
          .join(' • ')}
      </Text>
    </Column>
  );
}
