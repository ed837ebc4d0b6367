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

/**
 * Runs `onReturn` when the page that was opened has closed, or gave way to the result: what is shown
 * of the exam is old then. The end of a session takes the opener too.
 */
function whenGone(opened: Promise<unknown>, opener: PageRoute, onReturn?: () => unknown): void {
  void opened.then(() => {
    if (opener.shown) onReturn?.();
  });
}

/** A tap on an exam. */
export function openExam(page: PageRoute, exam: RecordMap, onReturn?: () => unknown): void {
  const door = examDoor(exam, Api.user.now);
  if (door === 'soon') {
    showSnack(`${asText(exam.starts_label)} এ শুরু — তখন অংশ নিতে পারবেন।`);
  } else if (door === 'course' || door === 'premium') {
    openGate(page, door, exam, onReturn);
  } else {
    const view = door === 'exam' ? examPage(exam) : resultPage(exam);
    whenGone(rootNavigator.push(view), page, onReturn);
  }
}

/** The questions of an exam that is over, with their answers. */
export function openPaper(page: PageRoute, exam: RecordMap, onReturn?: () => unknown): void {
  if (exam.unlocked === false) openGate(page, 'course', exam, onReturn);
  else void page.push(<SolutionsScreen examEventId={exam.id} title={asText(exam.title)} />);
}

/** Takes an exam that is over, as practice. */
export function practiseExam(page: PageRoute, exam: RecordMap, onReturn?: () => unknown): void {
  const gate = gateOf(exam, Api.user.now);
  if (gate) {
    openGate(page, gate, exam, onReturn);
  } else if (exam.can_practice === false) {
    showSnack('পরীক্ষাটি এখনো চলছে — শেষ হলে যতবার খুশি অনুশীলন করতে পারবেন। এখন প্রশ্ন ও ফলাফল দেখুন।');
  } else {
    whenGone(rootNavigator.push(examPage(exam)), page, onReturn);
  }
}

export function openResult(page: PageRoute, exam: RecordMap, onReturn?: () => unknown): void {
  const view = resultPage(exam);
  // A written exam stands over the whole window, also where only its result is wanted.
  whenGone(asFlag(exam.written_only) ? rootNavigator.push(view) : page.push(view), page, onReturn);
}

/** To where it can be bought: the page of the exam's course, or the premium membership. */
function openGate(
  page: PageRoute,
  gate: 'course' | 'premium',
  exam: RecordMap,
  onReturn?: () => unknown,
): void {
  const courseId = asId(exam.course_id);
  if (gate === 'premium') {
    whenGone(page.push(<SubscriptionScreen />), page, onReturn);
    showSnack('পরীক্ষাটি শুধু প্রিমিয়াম সদস্যদের জন্য।');
  } else if (courseId === null) askToBuyCourse();
  else whenGone(page.push(<CourseDetailScreen id={courseId} />), page, onReturn);
}

/** On the course's own page, which says what it costs. */
export const askToBuyCourse = (): void => {
  showSnack('আগে কোর্সটি কিনুন — তারপর পরীক্ষা দিতে পারবেন।');
};
