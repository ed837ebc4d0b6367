import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { asRecords, type RecordMap } from '../../util/parse';
import { SureRequest, unheardOr } from '../../util/sure_request';
import { isDraft } from './record/exam_record';

type Window = Parameters<typeof ExamsDeskApi.adminPublishExam>[1];

/**
 * Publishes a draft, at once or for the times of `window`. After a lost answer the list of exams tells
 * whether it has worked.
 */
export const publishExam = (id: number, window: Window = {}): Promise<unknown> =>
  unheardOr(
    `publish exam ${id}`,
    () =>
      new SureRequest((window: Window) => ExamsDeskApi.adminPublishExam(id, window), {
        read: async () => asRecords(await ExamsDeskApi.adminExams()),
        // Before the first try the exam is known to be a draft, so the list needn't be asked for.
        loaded: [],
        find: (_, exams): RecordMap | null =>
          exams.find((exam) => exam.id === id && !isDraft(exam)) ?? null,
      }),
  ).send(window);
