/*
 * Shows one exam on the course's manage screen and passes each wish to change it up to the parent.
 * The row splits on isDraft: a draft gets a warning and a button to publish, while any other exam
 * shows who may open it and a switch for the shelf. The row keeps no state, so the tag, figures
 * and switch follow the exam record it is given.
 */
import { EyeOff, Lock } from 'lucide-react';
import { Switch } from '../../../../kit/fields/switch';
import { Button } from '../../../../kit/look/button';
import { Icon } from '../../../../kit/look/icon';
import { Column, Row } from '../../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../../kit/look/pressable_card';
import { Text } from '../../../../kit/look/text';
import { asText, type RecordMap } from '../../../../util/parse';
import { accessLabel, isDraft, isOnShelf } from '../../../exams/record/exam_record';
import { Tag } from '../../../shared/tag';
import { examFigures, examState } from './exam_facts';
import { type ExamAction, ExamMenu } from './exam_menu';

interface Props {
  exam: RecordMap;
  /**
   * A tap sends 'edit' and the draft's button 'publish'; the menu sends its choice through the
   * same callback.
   */
  onAction: (action: ExamAction) => Promise<unknown>;
  /**
   * Gets the wanted visibility. It is apart from onAction because it carries a value.
   */
  onShow: (visible: boolean) => Promise<unknown>;
}

/** One exam of the course. A tap opens it; its menu has all the rest. */
export function CourseExamRow({ exam, onAction, onShow }: Props) {
  const { label, color } = examState(exam);
  // Also part of the switch's aria-label, so that a screen reader can tell the switches of several
  // rows apart.
  const title = asText(exam.title);
  // The switch shows isOnShelf of the record, so it reflects a change once the parent passes a
  // renewed exam. A draft has no switch: publishing comes first.
  return (
    <PressableCard
      onPress={() => onAction('edit')}
      background="surface"
      border="hairline"
      radius={12}
      padding={[6, 6, 10, 14]}
      data-key={`course-exam-${exam.id}`}
    >
      <Row gap={8}>
        <Tag color={color}>{label}</Tag>
        <Text heading={3} lines={2} grow>
          <CardTitle>{title}</CardTitle>
        </Text>
        <ExamMenu exam={exam} onChoose={onAction} />
      </Row>
      <Column gap={8} padding={[0, 8, 0, 0]}>
        <Text note>{examFigures(exam)}</Text>
        {isDraft(exam) ? (
          <>
            <Row gap={6}>
              <Icon of={EyeOff} size={16} color="marked" />
              <Text size={13.5} color="marked" lines={1} grow>
                শিক্ষার্থীরা এখনো দেখছে না
              </Text>
            </Row>
            <Button small onPress={() => onAction('publish')}>
              প্রকাশ করুন — লাইভ করুন
            </Button>
          </>
        ) : (
          <Row gap={6}>
            <Icon of={Lock} size={15} color="muted" />
            <Text note lines={1} grow>
              {accessLabel(exam)}
            </Text>
            <Text note whole color={isOnShelf(exam) ? 'muted' : 'green'}>
              {isOnShelf(exam) ? 'তাকে আছে' : 'লুকানো'}
            </Text>
            <Switch aria-label={`${title}: তাকে দেখান`} on={isOnShelf(exam)} onChange={onShow} />
          </Row>
        )}
      </Column>
    </PressableCard>
  );
}
