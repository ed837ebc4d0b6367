import { ClipboardCheck, ListChecks, ListPlus } from 'lucide-react';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { LightList } from '../../../kit/page/light_list';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { QuestionEditScreen } from '../../pages';
import { SectionHead } from '../../shared/section_head';
import { detachQuestion } from './detach_question';
import { type ExamContent, hasWritten, isWrittenOnly } from './exam_content';
import { EditQuestionRow } from './question_row';

interface Props {
  examId: number;
  questions: readonly RecordMap[];
  content: ExamContent;
  /** Where all of its course's questions stand on one page; left out for an exam without a course. */
  onCourse?: () => void;
  onAdd: () => void;
  /** Its editor has closed, with the question as it is stored now where that has changed. */
  onMended: (id: number, saved: JsonMap | undefined) => Promise<void>;
  onDetached: () => Promise<void>;
}

/** The exam's multiple-choice questions: they are added, mended and taken out here. */
export function QuestionList({ examId, questions, content, onCourse, onAdd, ...props }: Props) {
  const page = usePage();
  if (isWrittenOnly(content)) {
    return (
      <Row>
        <Button kind="text" fit icon={<ListPlus size={20} />} onPress={onAdd}>
          MCQ প্রশ্নও যোগ করবেন? (মিশ্র পরীক্ষা)
        </Button>
      </Row>
    );
  }

  const edit = async (question: RecordMap) => {
    const saved = await page.push<JsonMap>(<QuestionEditScreen question={question} />);
    await props.onMended(question.id, saved);
  };
  const detach = async ({ id }: RecordMap) => {
    const sure = await confirm(page, DETACH);
    if (!sure || !(await page.attempt(() => detachQuestion(examId, id)))) return;
    if (page.shown) showSnack('প্রশ্নটি সরানো হয়েছে');
    await props.onDetached();
  };

  const isMixed = hasWritten(content);
  return (
    <Column gap={12}>
      <SectionHead
        icon={ListChecks}
        title={`${isMixed ? 'MCQ প্রশ্ন' : 'প্রশ্ন'} ও সঠিক উত্তর (${bn(questions.length)})`}
      />
      <Text note>যেকোনো প্রশ্নে ট্যাপ করে প্রশ্ন/অপশন/সঠিক উত্তর/ব্যাখ্যা বদলাও।</Text>
      <Button kind="outlined" icon={<ListPlus size={20} />} onPress={onAdd}>
        {isMixed ? 'MCQ প্রশ্ন যোগ করুন' : 'প্রশ্ন যোগ করুন (MCQ / লিখিত)'}
      </Button>
      {onCourse && (
        <Button kind="outlined" icon={<ClipboardCheck size={20} />} onPress={onCourse}>
          সব প্রশ্ন এক পাতায় — বিষয়/অধ্যায় বসান
        </Button>
      )}
      {questions.length === 0 && <Empty small>এই পরীক্ষায় এখনো কোনো প্রশ্ন নেই।</Empty>}
      <LightList>
        {questions.map((question) => (
          <EditQuestionRow
            key={question.id}
            question={question}
            onEdit={() => void edit(question)}
            onDetach={() => detach(question)}
          />
        ))}
      </LightList>
    </Column>
  );
}

const DETACH = {
  title: 'প্রশ্নটি এই পরীক্ষা থেকে সরাবেন?',
  text: 'প্রশ্নটি প্রশ্নব্যাংকে থেকে যাবে, শুধু এই পরীক্ষা থেকে বাদ যাবে। মোট নম্বরও এক কমে যাবে।',
  no: 'না',
  yes: 'সরিয়ে দিন',
};
