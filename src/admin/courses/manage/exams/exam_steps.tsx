/*
 * Carries out the menu actions on a course's exams and keeps the shared courses list in line with
 * the result. Small changes, such as access and visibility, are merged into the list in place by
 * change; adding questions and making an exam call renew, and requests that alter the course run
 * through step with the courses load. Dialogs and questions come before the request, so backing
 * out leaves everything as it was.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { ExamsDeskApi } from '../../../../api/desks/exams_calls';
import { confirm } from '../../../../kit/layers/dialog';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { SolutionsScreen } from '../../../../pages';
import { asInt, asRecords, asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { openExamAccess } from '../../../exams/access_dialog';
import { addExamQuestions } from '../../../exams/adding/exam_question_add_sheet';
import { publishExam } from '../../../exams/publishing';
import { openQuickExam } from '../../../exams/quick_exam_dialog';
import { AdminWrittenExamScreen, CourseQuestionsScreen, ExamEditScreen } from '../../../pages';
import { copyExamLink } from '../../../shared/exam_link';
import { addSheetTab, mcqCount } from '../../record/exam_kind';
import { step, turn } from '../steps';
import { askToDelete } from './delete_exam';
import type { ExamAction } from './exam_menu';
import { ExamPicker } from './exam_picker';

/** What is done with the exams of a course. `courses` holds them, and is asked for anew after each change. */
export function useExamSteps(course: RecordMap, courses: Load<RecordMap[]>) {
  const page = usePage();

  // Merges part into one exam of this course and keeps the other records as the same objects. For
  // course 4 and exam 9, { is_visible: false } gives new objects for just those two. It starts
  // from the exams in the list it is given, not from the course seen at render, so it doesn't put
  // back older exam data.
  const change = (id: number, part: JsonMap) =>
    courses.change((all) =>
      all.map((one) =>
        one.id === course.id
          ? {
              ...one,
              exams: asRecords(one.exams).map((exam) =>
                exam.id === id ? { ...exam, ...part } : exam,
              ),
            }
          : one,
      ),
    );

  // Without an id the page opens for the whole course; the viewq action passes one to open it for
  // a single exam.
  const allQuestions = (examId: number | null = null) =>
    void page.push(
      <CourseQuestionsScreen
        course={course.id}
        title={asText(course.title) || 'কোর্স'}
        event={examId}
      />,
    );

  // Whoever comes back from another page finds the course loaded anew.
  const actions: Record<ExamAction, (exam: RecordMap) => unknown> = {
    edit: ({ id }) => void page.push(<ExamEditScreen id={id} />),
    viewq: ({ id }) => allQuestions(id),
    userview: ({ id, title }) =>
      void page.push(<SolutionsScreen examEventId={id} title={asText(title) || 'প্রশ্নপত্র'} />),
    written: ({ id }) => void page.push(<AdminWrittenExamScreen id={id} />),
    copy: ({ id }) => copyExamLink(page, id),
    add: async (exam) => {
      const isChanged = await addExamQuestions(page, {
        examId: exam.id,
        title: asText(exam.title),
        mode: addSheetTab(exam),
        mcqCount: mcqCount(exam),
      });
      // Question counts come with the courses, so they are loaded anew, but not when the sheet was
      // closed without a change.
      if (isChanged) await courses.renew();
    },
    share: async (exam) => {
      const access = await openExamAccess(page, exam);
      // The dialog gives back the changed fields themselves, so they can be merged without another
      // load. Nothing comes back when nothing was changed, and the record is left alone.
      if (access) change(exam.id, access);
    },
    publish: ({ id }) =>
      step(page, courses, async () => {
        // The text is returned after the await, so a failed request throws before there is any
        // success message to give.
        await publishExam(id);
        return 'পরীক্ষা প্রকাশ হয়েছে';
      }),
    detach: async ({ id, title }) => {
      const sure = await confirm(page, {
        title: 'কোর্স থেকে সরাবেন?',
        text: `"${asText(title)}" এই কোর্স থেকে বেরিয়ে যাবে, কিন্তু পরীক্ষাটা মুছবে না।`,
        no: 'না',
        yes: 'সরিয়ে দিন',
      });
      // A refusal ends here, before step, so no request is sent and the courses are not touched.
      if (!sure) return;
      await step(page, courses, async () => {
        await CoursesDeskApi.adminCourseSetExam(course.id, id, false);
        return 'কোর্স থেকে সরানো হয়েছে';
      });
    },
    delete: async (exam) => {
      // Filled in from inside the attempt below. It stays undefined if asking fails, and both that
      // and a refusal end at the check that follows.
      let work: Awaited<ReturnType<typeof askToDelete>>;
      await page.attempt(async () => {
        work = await askToDelete(page, exam);
      });
      if (!work) return;
      // A constant copy, because TypeScript does not keep the check on a variable that can be
      // reassigned once it is used inside a callback.
      const remove = work;
      // Asking and deleting are kept apart: the request itself starts here, when remove is called,
      // and the server's own message is preferred over the fixed one.
      await step(
        page,
        courses,
        async () => asText((await remove()).message) || 'পরীক্ষা মুছে ফেলা হয়েছে',
      );
    },
  };

  return {
    allQuestions,
    act: async (action: ExamAction, exam: RecordMap) => {
      await actions[action](exam);
    },
    // The list change is passed as a function of the value, not done here, so turn settles when it
    // is written and with which value. The request always carries the value that was asked for.
    show: (exam: RecordMap, visible: boolean) =>
      turn(
        page,
        visible,
        (is_visible) => change(exam.id, { is_visible }),
        () => ExamsDeskApi.adminSetExamVisibility(exam.id, visible),
      ),

    /** Makes one. */
    create: async (tracks: readonly RecordMap[]) => {
      const made = await openQuickExam(page, {
        course: {
          id: course.id,
          title: asText(course.title),
          trackId: asInt(course.exam_track_id),
        },
        tracks,
      });
      if (!made) return;
      // Loaded before the message, so the new exam can be in the list by the time it is announced.
      // The wait is also why page.shown is checked next.
      await courses.renew();
      if (!page.shown) return;
      showSnack(
        made === 'draft'
          ? 'খসড়া তৈরি হয়েছে — প্রশ্ন যোগ করে "প্রকাশ করুন" চাপলে শিক্ষার্থীরা দেখবেন'
          : 'পরীক্ষা তৈরি ও প্রকাশ হয়েছে ✓',
      );
    },

    /** Takes in one that there is already. */
    attach: async () => {
      let others: RecordMap[] = [];
      const isLoaded = await page.attempt(async () => {
        const own = asRecords(course.exams).map(({ id }) => id);
        // Takes out the exams this course has: own ids 3 and 5 against 3, 5 and 8 leave 8. An exam
        // of another course stays in and can be chosen.
        others = asRecords(await ExamsDeskApi.adminExams()).filter(({ id }) => !own.includes(id));
      });
      // Stops after a failed load, when others is still empty and would wrongly read as no exams
      // to add, and also when the page is no longer shown.
      if (!isLoaded || !page.shown) return;
      if (others.length === 0) {
        showSnack('যোগ করার মতো অন্য কোনো পরীক্ষা নেই');
        return;
      }
      const exam = await page.dialog<RecordMap>((close) => (
        <ExamPicker exams={others} close={close} />
      ));
      // Closing the picker without a choice gives undefined.
      if (!exam) return;
      await step(page, courses, async () => {
        await CoursesDeskApi.adminCourseSetExam(course.id, exam.id);
        return 'পরীক্ষা কোর্সে যোগ হয়েছে';
      });
    },
  };
}

export type ExamSteps = ReturnType<typeof useExamSteps>;
