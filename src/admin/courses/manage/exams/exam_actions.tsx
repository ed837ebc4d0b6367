/*
 * Carries out what an admin picks for an exam of one course: opening a page or a dialog, or
 * sending a request. The hook builds a table with one handler for each menu action, and act looks
 * the handler up and waits for it. Publishing, detaching and attaching go through page.attempt,
 * and their success message depends on its truthy result. Visibility is the one change written
 * straight into the shared courses list, and that happens before its request is sent.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { ExamsDeskApi } from '../../../../api/desks/exams_calls';
import { confirm } from '../../../../kit/layers/dialog';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { SolutionsScreen } from '../../../../pages';
import { asInt, asRecords, asText, type RecordMap } from '../../../../util/parse';
import { openExamAccess } from '../../../exams/access_dialog';
import { addExamQuestions } from '../../../exams/adding/exam_question_add_sheet';
import { publishExam } from '../../../exams/publishing';
import { openQuickExam } from '../../../exams/quick_exam_dialog';
import { AdminWrittenExamScreen, CourseQuestionsScreen, ExamEditScreen } from '../../../pages';
import { withChanged } from '../../../shared/changed_record';
import { copyExamLink } from '../../../shared/exam_link';
import { addSheetTab, mcqCount } from '../../record/exam_kind';
import { deleteExam } from './delete_exam';
import type { ExamAction } from './exam_menu';
import { ExamPicker } from './exam_picker';

/** What is done with the exams of a course, which `courses` holds. */
export function useExamActions(course: RecordMap, courses: Load<RecordMap[]>) {
  const page = usePage();

  // With no argument the event is null and the page is opened for the course as a whole; with an
  // id it is opened for that one exam.
  const allQuestions = (examId: number | null = null) =>
    void page.push(
      <CourseQuestionsScreen
        course={course.id}
        title={asText(course.title) || 'কোর্স'}
        event={examId}
      />,
    );

  // The Record type asks for a handler for every ExamAction, so a new action in the menu does not
  // compile until it is handled here.
  const actions: Record<ExamAction, (exam: RecordMap) => unknown> = {
    edit: ({ id }) => void page.push(<ExamEditScreen id={id} />),
    viewq: ({ id }) => allQuestions(id),
    userview: ({ id, title }) =>
      void page.push(<SolutionsScreen examEventId={id} title={asText(title) || 'প্রশ্নপত্র'} />),
    written: ({ id }) => void page.push(<AdminWrittenExamScreen id={id} />),
    copy: ({ id }) => copyExamLink(page, id),
    // The sheet is told which tab to open on and how many MCQs there are, both worked out from the
    // exam record as it stood when the menu was used.
    add: (exam) =>
      addExamQuestions(page, {
        examId: exam.id,
        title: asText(exam.title),
        mode: addSheetTab(exam),
        mcqCount: mcqCount(exam),
      }),
    share: (exam) => openExamAccess(page, exam),
    publish: async ({ id }) => {
      if (await page.attempt(() => publishExam(id))) showSnack('পরীক্ষা প্রকাশ হয়েছে');
    },
    // Asks first, because the exam leaves the course at once. The false at the end of the request
    // is what takes it out; attach calls the same request without that argument to put an exam in.
    detach: async ({ id, title }) => {
      const sure = await confirm(page, {
        title: 'কোর্স থেকে সরাবেন?',
        text: `"${asText(title)}" এই কোর্স থেকে বেরিয়ে যাবে, কিন্তু পরীক্ষাটা মুছবে না।`,
        no: 'না',
        yes: 'সরিয়ে দিন',
      });
      if (!sure) return;
      if (await page.attempt(() => CoursesDeskApi.adminCourseSetExam(course.id, id, false))) {
        showSnack('কোর্স থেকে সরানো হয়েছে');
      }
    },
    // The question and the request both run inside one attempt, so a failure in either is handled
    // in one place. An empty reply ends it without a message.
    delete: (exam) =>
      page.attempt(async () => {
        const reply = await deleteExam(page, exam);
        if (reply) showSnack(asText(reply.message) || 'পরীক্ষা মুছে ফেলা হয়েছে');
      }),
  };

  return {
    allQuestions,
    act: async (action: ExamAction, exam: RecordMap) => {
      await actions[action](exam);
    },
    // Two nested replacements: the inner one changes the exam in this course's list, the outer one
    // puts that list into the course among all courses. The switch therefore shows its new
    // position without waiting for the server.
    show: ({ id }: RecordMap, is_visible: boolean) => {
      const exams = withChanged(asRecords(course.exams), id, { is_visible });
      courses.change((all) => withChanged(all, course.id, { exams }));
      return page.attempt(() => ExamsDeskApi.adminSetExamVisibility(id, is_visible));
    },

    /** Makes a new exam in the course. */
    create: async (tracks: readonly RecordMap[]) => {
      const made = await openQuickExam(page, {
        course: {
          id: course.id,
          title: asText(course.title),
          trackId: asInt(course.exam_track_id),
        },
        tracks,
      });
      // Nothing was made, so there is nothing to announce. Otherwise the value tells a draft,
      // which still has to be published, from an exam that is live already.
      if (!made) return;
      showSnack(
        made === 'draft'
          ? 'খসড়া তৈরি হয়েছে — প্রশ্ন যোগ করে "প্রকাশ করুন" চাপলে শিক্ষার্থীরা দেখবেন'
          : 'পরীক্ষা তৈরি ও প্রকাশ হয়েছে ✓',
      );
    },

    /** Adds an exam that exists already to the course. */
    attach: async () => {
      let others: RecordMap[] = [];
      const isLoaded = await page.attempt(async () => {
        const own = asRecords(course.exams).map(({ id }) => id);
        // Leaves out what the course has already: with own ids 3 and 5 and a full list of 3, 5 and
        // 8, the picker offers just 8.
        others = asRecords(await ExamsDeskApi.adminExams()).filter(({ id }) => !own.includes(id));
      });
      // The list may arrive after the admin has left the page, and a dialog should not open over
      // another one.
      if (!isLoaded || !page.shown) return;
      if (others.length === 0) {
        showSnack('যোগ করার মতো অন্য কোনো পরীক্ষা নেই');
        return;
      }
      const exam = await page.dialog<RecordMap>((close) => (
        <ExamPicker exams={others} close={close} />
      ));
      // The picker closes without an exam when the admin backs out, and then no request is sent.
      if (!exam) return;
      if (await page.attempt(() => CoursesDeskApi.adminCourseSetExam(course.id, exam.id))) {
        showSnack('পরীক্ষা কোর্সে যোগ হয়েছে');
      }
    },
  };
}

export type ExamActions = ReturnType<typeof useExamActions>;
