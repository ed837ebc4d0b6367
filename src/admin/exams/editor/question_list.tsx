/*
 * Lists an exam's multiple-choice questions and starts the work on them: adding, editing, opening
 * the whole course and detaching. The rows come straight from the loaded exam and no copy is held
 * here, so a change becomes visible when the parent passes a newly loaded exam. An exam with a
 * written part alone gets just a button for adding.
 */
import { ClipboardCheck, ListChecks, ListPlus } from 'lucide-react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { LightList } from '../../../kit/page/light_list';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { asId, asText, type RecordMap } from '../../../util/parse';
import { surelyDelete } from '../../../util/surely';
import { CourseQuestionsScreen, QuestionEditScreen } from '../../pages';
import { questionReader } from '../../questions/question/question_reader';
import { SectionHead } from '../../shared/section_head';
import { addExamQuestions } from '../adding/exam_question_add_sheet';
import { hasWritten, isWrittenOnly } from './exam_content';
import type { LoadedExam } from './loaded_exam';
import { EditQuestionRow } from './question_row';

interface Props {
  examId: number;
  /** The exam's title as it stands in the form above, also unsaved. */
  title: string;
  loaded: LoadedExam;
}

/** The exam's multiple-choice questions: they are added, mended and taken out here. */
export function QuestionList({ examId, title, loaded: { exam, questions, content } }: Props) {
  const page = usePage();
  // The count is taken from the loaded rows at the time of this render. The promise is dropped on
  // purpose with void, as nothing here waits for the sheet.
  const add = () =>
    void addExamQuestions(page, { examId, title, mode: 2, mcqCount: questions.length });
  // Judged by the stored mode and the real rows: "WRITTEN" with no questions stops here, but with
  // one question the full list is shown so that it can still be edited or detached.
  if (isWrittenOnly(content)) {
    return (
      <Row>
        <Button kind="text" fit icon={<ListPlus size={20} />} onPress={add}>
          MCQ প্রশ্নও যোগ করবেন? (মিশ্র পরীক্ষা)
        </Button>
      </Row>
    );
  }

  /** The stored course of the exam, whatever is chosen in the form above. */
  const courseId = asId(exam.course_id);
  const edit = (question: RecordMap) => {
    // The edit screen gets the row as it is known now, plus a reader whose callback fetches the
    // exam's items again through the preview call.
    const read = questionReader(question, async () => {
      const { items } = await ExamsDeskApi.adminExamPreview(examId);
      return items;
    });
    void page.push(<QuestionEditScreen question={question} read={read} />);
  };
  // Takes the course as an argument because courseId may be null; the button that calls this is
  // rendered only when it is not.
  const openCourse = (course: number) =>
    void page.push(
      <CourseQuestionsScreen
        course={course}
        title={asText(exam.course_title) || 'কোর্স'}
        event={examId}
      />,
    );
  const detach = async ({ id }: RecordMap) => {
    if (!(await confirm(page, DETACH))) return;
    // Kept as a function so that the request starts inside attempt, after the person has
    // confirmed. Called directly, it would run outside the page's handling of failures.
    const detached = () => surelyDelete(() => ExamsDeskApi.adminDetachExamQuestion(examId, id));
    // The message needs both a successful request and a page that is still open.
    if ((await page.attempt(detached)) && page.shown) showSnack('প্রশ্নটি সরানো হয়েছে');
  };

  // True also for mode "MCQ" with 3 written questions. It changes the wording only: the heading
  // and the add button then name MCQ, to set these questions apart from the written ones.
  const isMixed = hasWritten(content);
  return (
    <Column gap={12}>
      <SectionHead
        icon={ListChecks}
        title={`${isMixed ? 'MCQ প্রশ্ন' : 'প্রশ্ন'} ও সঠিক উত্তর (${bn(questions.length)})`}
      />
      <Text note>যেকোনো প্রশ্নে ট্যাপ করে প্রশ্ন/অপশন/সঠিক উত্তর/ব্যাখ্যা বদলাও।</Text>
      <Button kind="outlined" icon={<ListPlus size={20} />} onPress={add}>
        {isMixed ? 'MCQ প্রশ্ন যোগ করুন' : 'প্রশ্ন যোগ করুন (MCQ / লিখিত)'}
      </Button>
      {courseId !== null && (
        <Button
          kind="outlined"
          icon={<ClipboardCheck size={20} />}
          onPress={() => openCourse(courseId)}
        >
          সব প্রশ্ন এক পাতায় — বিষয়/অধ্যায় বসান
        </Button>
      )}
      {questions.length === 0 && <Empty small>এই পরীক্ষায় এখনো কোনো প্রশ্ন নেই।</Empty>}
      <LightList>
        {questions.map((question) => (
          <EditQuestionRow
            key={question.id}
            question={question}
            onEdit={() => edit(question)}
            onDetach={() => detach(question)}
          />
        ))}
      </LightList>
    </Column>
  );
}

/**
 * The text promises that the question stays in the bank and that the total mark drops by one, so
 * it has to change along with what detaching does.
 */
const DETACH = {
  title: 'প্রশ্নটি এই পরীক্ষা থেকে সরাবেন?',
  text: 'প্রশ্নটি প্রশ্নব্যাংকে থেকে যাবে, শুধু এই পরীক্ষা থেকে বাদ যাবে। মোট নম্বরও এক কমে যাবে।',
  no: 'না',
  yes: 'সরিয়ে দিন',
};
