import { ChevronDown, ChevronUp, Folder, ListTodo, Pencil, Trash2 } from 'lucide-react';
import { Button, IconButton, Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asInt, asRecords, asText, type RecordMap } from '../../../util/parse';
import { CourseManageScreen } from '../../pages';
import { Tag } from '../../shared/tag';
import { DocumentsButton } from '../papers/documents/documents_button';
import { courseQuestionCount, priceLabel, priceOf } from '../record/course_record';
import { ExamLine } from './exam_line';

interface Props {
  course: RecordMap;
  expanded: boolean;
  onToggle: () => void;
  onEdit: () => Promise<unknown>;
  onDelete: () => Promise<unknown>;
  /** One of its exams has other questions now, or it has other papers. */
  onChanged: () => unknown;
}

/** One course: what it costs, and the exams in it. A tap opens all that it holds. */
export function CourseCard(props: Props) {
  const page = usePage();
  const { course, expanded, onToggle, onEdit, onDelete } = props;
  const manage = () => void page.push(<CourseManageScreen id={course.id} />);
  const exams = asRecords(course.exams);
  const description = asText(course.description).trim();
  const isFree = priceOf(course) < 1;
  return (
    <PressableCard
      onPress={manage}
      background="surface"
      border="hairline"
      radius={14}
      padding={[10, 8, 12, 14]}
    >
      <Column gap={8}>
        {/* On a phone the price and the buttons get a line of their own. */}
        <Row gap={[0, 8]} wrap>
          <Row gap={8} grow={99} minWidth={200}>
            <Icon of={Folder} size={20} color="brand" />
            <Text heading={3} grow>
              <CardTitle>{asText(course.title)}</CardTitle>
            </Text>
            {course.is_active === false && <Tag color="muted">নিষ্ক্রিয়</Tag>}
          </Row>
          <Row gap={4} grow minWidth="max-content" justify="between">
            <Pill size={13} color={isFree ? 'teal' : 'deep-gold'}>
              {priceLabel(course)}
            </Pill>
            <Row>
              <DocumentsButton course={course} onClosed={props.onChanged} />
              <IconButton icon={<Pencil size={19} />} label="সম্পাদনা" onPress={onEdit} />
              <IconButton
                icon={<Trash2 size={19} />}
                label="মুছে দিন"
                color="red"
                onPress={onDelete}
              />
            </Row>
          </Row>
        </Row>
        {description && (
          <Text note lines={3}>
            {description}
          </Text>
        )}
        <Summary course={course} exams={exams} expanded={expanded} onToggle={onToggle} />
        {expanded &&
          exams.map((exam) => <ExamLine key={exam.id} exam={exam} onChanged={props.onChanged} />)}
        <Box padding={[0, 6, 0, 0]}>
          <Button kind="gold" small icon={<ListTodo size={18} />} onPress={manage}>
            পরীক্ষা ও প্রশ্ন ব্যবস্থাপনা
          </Button>
        </Box>
      </Column>
    </PressableCard>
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
