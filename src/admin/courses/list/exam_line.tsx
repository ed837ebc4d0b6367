/*
 * Shows one exam inside an unfolded course card, with its title, kind of questions, minutes and
 * cut mark. It has two ways on: a tap pushes the edit screen, and the button opens the sheet that
 * adds questions.
 */
import { ListPlus } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asText, type RecordMap } from '../../../util/parse';
import { addExamQuestions } from '../../exams/adding/exam_question_add_sheet';
import { ExamEditScreen } from '../../pages';
import { addSheetTab, examQuestionsLabel, mcqCount } from '../record/exam_kind';

/** One exam of a course: a tap opens it, and its button adds questions. */
export function ExamLine({ exam }: { exam: RecordMap }) {
  const page = usePage();
  // As texts, empty minutes or an empty cut mark are falsy and drop out of the note below. An exam
  // of 30 minutes without a cut mark shows its questions label, then "30 মি", with no separator
  // left over.
  const [title, minutes, cut] = [exam.title, exam.duration_mins, exam.cut_mark].map(asText);
  // The tab and the MCQ count are derived from this exam's record at the press.
  const add = () =>
    addExamQuestions(page, {
      examId: exam.id,
      title: title ?? '',
      mode: addSheetTab(exam),
      mcqCount: mcqCount(exam),
    });
  return (
    <PressableCard radius={10} onPress={() => void page.push(<ExamEditScreen id={exam.id} />)}>
      <Row gap={4} padding={[4, 0, 4, 28]}>
        <Column grow gap={2}>
          <Text size={14} weight={600} lines={1}>
            <CardTitle>{`#${exam.id} ${title}`}</CardTitle>
          </Text>
          <Text note>
            {[examQuestionsLabel(exam), minutes && `${minutes} মি`, cut && `কাট ${cut}`]
              .filter(Boolean)
              .join(' • ')}
          </Text>
        </Column>
        <IconButton icon={<ListPlus size={20} />} label="প্রশ্ন যোগ" onPress={add} />
      </Row>
    </PressableCard>
  );
}
