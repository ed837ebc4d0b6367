import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { asRecords, type RecordMap } from '../../util/parse';
import { SureRequest, unheardOr } from '../../util/sure_request';
import { isDraft } from './record/exam_record';

type Window = Parameters<typeof ExamsDeskApi.adminPublishExam>[1];

/**
 * Opens a draft to students, now or when it says. Where the answer is lost it looks whether the exam is
 * out, and a second press looks first.
 */
export const publishExam = (id: number, window: Window = {}): Promise<unknown> =>
  unheardOr(
    `publish exam ${id}`,
    () =>
      new SureRequest((window: Window) => ExamsDeskApi.adminPublishExam(id, window), {
        read: async () => asRecords(await ExamsDeskApi.adminExams()),
        // It is a draft until then, so nobody has to ask before the first try.
        loaded: [],
        find: (_, exams): RecordMap | null =>
          exams.find((exam) => exam.id === id && !isDraft(exam)) ?? null,
      }),
  ).send(window);
