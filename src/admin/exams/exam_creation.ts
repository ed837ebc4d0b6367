import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { useSureRequest } from '../../kit/fields/use_sure_request';
import type { JsonMap, RecordMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { newRow, SureRequest } from '../../util/sure_request';
import { isDraft } from './record/exam_record';

/**
 * Makes an exam once, also where the answer is lost: a second one would stand on the students' shelf.
 * `arrived` hears of one that turns out to be there after all; `exams` are those that the page shows.
 */
export const useExamCreation = (arrived: () => void, exams?: readonly RecordMap[]) =>
  useSureRequest('new exam', newExam, arrived, exams);

const newExam = () =>
  new SureRequest(ExamsDeskApi.adminCreateExam, newRow(ExamsDeskApi.adminExams, isMadeOf));

/** Not every list of exams tells their tracks. */
export const isMadeOf = (exam: RecordMap, sent: JsonMap): boolean =>
  isSameValue(exam.title, sent.title) &&
  (exam.exam_track_id == null || exam.exam_track_id === sent.track_id) &&
  isDraft(exam) === sent.draft;
