/*
 * Shows one course in the admin's list, with its price, description, counts and exams. The card
 * holds no state: whether it is unfolded, and what editing and deleting do, come from the parent
 * through props. It opens the manage screen itself, from a tap on the card as well as from the
 * button at its foot. The exams come from the course record, so unfolding loads nothing here.
 */
import { Folder, ListTodo, Pencil, Trash2 } from 'lucide-react';
import { Button, IconButton } from '../../../kit/look/button';
import { Fold } from '../../../kit/look/fold';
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
  /**
   * Owned by the parent, so the card changes it by calling onToggle and waiting for the next
   * render.
   */
  expanded: boolean;
  onToggle: () => void;
  /**
   * Handed to the button as it is, so the button gets the promise of the edit; the same holds for
   * onDelete.
   */
  onEdit: () => Promise<unknown>;
  onDelete: () => Promise<unknown>;
}

/** One course: what it costs, and the exams in it. A tap opens all that it holds. */
export function CourseCard(props: Props) {
  const page = usePage();
  const { course, expanded, onToggle, onEdit, onDelete } = props;
  // Shared by the card and the gold button, so both lead to the same screen. `void` marks that
  // nobody waits for the pushed page.
  const manage = () => void page.push(<CourseManageScreen id={course.id} />);
  const exams = asRecords(course.exams);
  // Trimmed, so a description of mere spaces becomes an empty string and its block is left out.
  const description = asText(course.description).trim();
  // A price of 0 gives the teal pill, and 1 or more the deep-gold one. The wording comes from
  // priceLabel.
  const isFree = priceOf(course) < 1;
  // Goes on the fold or, where there are no exams, on the plain row of counts. Either way one
  // element per course carries it.
  const key = `course-exams-toggle-${course.id}`;
  // The number of exams comes from the record's own exams_count, with 0 where that is no number.
  // Whether there is a fold depends on the length of `exams` instead. With exams_count 3 and 40
  // questions it reads "3টি পরীক্ষা • 40টি প্রশ্ন".
  const counts = (
    <Text inline size={13.5} weight={600} color="green">
      {`${asInt(course.exams_count) ?? 0}টি পরীক্ষা • ${courseQuestionCount(course)}টি প্রশ্ন`}
    </Text>
  );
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
              <DocumentsButton course={course} />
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
        {exams.length > 0 ? (
          <Fold
            title={
              <>
                {counts}{' '}
                <Text inline size={13.5} weight={400} color="green">
                  {expanded ? 'লুকান' : 'পরীক্ষাগুলো দেখুন'}
                </Text>
              </>
            }
            open={expanded}
            onToggle={onToggle}
            data-key={key}
          >
            {exams.map((exam) => (
              <ExamLine key={exam.id} exam={exam} />
            ))}
          </Fold>
        ) : (
          <Row data-key={key}>{counts}</Row>
        )}
        <Box padding={[0, 6, 0, 0]}>
          <Button kind="gold" small icon={<ListTodo size={18} />} onPress={manage}>
            পরীক্ষা ও প্রশ্ন ব্যবস্থাপনা
          </Button>
        </Box>
      </Column>
    </PressableCard>
  );
}
