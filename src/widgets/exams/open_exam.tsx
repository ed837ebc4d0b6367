import { Api } from '../../api/api';
import { showSnack } from '../../kit/layers/messenger';
import { type PageRoute, rootNavigator } from '../../kit/page/navigator';
import {
  CourseDetailScreen,
  ExamResultScreen,
  ExamScreen,
  SolutionsScreen,
  SubscriptionScreen,
  WrittenExamScreen,
} from '../../pages';
import { asFlag, asId, asText, type RecordMap } from '../../util/parse';
import { examDoor, gateOf } from './exam_door';

/** A written exam has one page for all of it. */
const writtenPage = (exam: RecordMap) =>
  asFlag(exam.written_only) && <WrittenExamScreen id={exam.id} title={asText(exam.title)} />;

const examPage = (exam: RecordMap) => writtenPage(exam) || <ExamScreen examEventId={exam.id} />;

const resultPage = (exam: RecordMap) =>
  writtenPage(exam) || <ExamResultScreen examEventId={exam.id} />;

/** A tap on an exam. */
export function openExam(page: PageRoute, exam: RecordMap): void {
  const door = examDoor(exam, Api.user.now);
  if (door === 'soon') {
    showSnack(`${asText(exam.starts_label)} এ শুরু — তখন অংশ নিতে পারবেন।`);
  } else if (door === 'course' || door === 'premium') {
    openGate(page, door, exam);
  } else {
    const view = door === 'exam' ? examPage(exam) : resultPage(exam);
    void rootNavigator.push(view);
  }
}

/** The questions of an exam that is over, with their answers. */
export function openPaper(page: PageRoute, exam: RecordMap): void {
  if (exam.unlocked === false) openGate(page, 'course', exam);
  else void page.push(<SolutionsScreen examEventId={exam.id} title={asText(exam.title)} />);
}

/** Takes an exam that is over, as practice. */
export function practiseExam(page: PageRoute, exam: RecordMap): void {
  const gate = gateOf(exam, Api.user.now);
  if (gate) {
    openGate(page, gate, exam);
  } else if (exam.can_practice === false) {
    showSnack('পরীক্ষাটি এখনো চলছে — শেষ হলে যতবার খুশি অনুশীলন করতে পারবেন। এখন প্রশ্ন ও ফলাফল দেখুন।');
  } else {
    void rootNavigator.push(examPage(exam));
  }
}

export function openResult(page: PageRoute, exam: RecordMap): void {
  const view = resultPage(exam);
  // A written exam stands over the whole window, also where only its result is wanted.
  if (asFlag(exam.written_only)) void rootNavigator.push(view);
  else void page.push(view);
}

/** To where it can be bought: the page of the exam's course, or the premium membership. */
function openGate(page: PageRoute, gate: 'course' | 'premium', exam: RecordMap): void {
  const courseId = asId(exam.course_id);
  if (gate === 'premium') {
    void page.push(<SubscriptionScreen />);
    showSnack('পরীক্ষাটি শুধু প্রিমিয়াম সদস্যদের জন্য।');
  } else if (courseId === null) askToBuyCourse();
  else void page.push(<CourseDetailScreen id={courseId} />);
}

/** On the course's own page, which says what it costs. */
export const askToBuyCourse = (): void => {
  showSnack('আগে কোর্সটি কিনুন — তারপর পরীক্ষা দিতে পারবেন।');
};
