import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { useSureRequest } from '../../kit/fields/use_sure_request';
import type { JsonMap, RecordMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { newRow, SureRequest } from '../../util/sure_request';
import { isDraft } from './record/exam_record';

/**
 * Makes an exam, never twice: a second one would stand on the students' shelf. `arrived` is called when an
 * exam whose answer was lost turns out to be there; `exams` are those that the page shows.
 */
export const useExamCreation = (arrived: () => void, exams?: readonly RecordMap[]) =>
  useSureRequest('new exam', newExam, arrived, exams);

const newExam = () =>
  new SureRequest(ExamsDeskApi.adminCreateExam, newRow(ExamsDeskApi.adminExams, isMadeOf));

/** Whether an exam of the list is the one that was sent. Not every backend lists the tracks. */
export const isMadeOf = (exam: RecordMap, sent: JsonMap): boolean =>
  isSameValue(exam.title, sent.title) &&
  (exam.exam_track_id == null || exam.exam_track_id === sent.track_id) &&
  isDraft(exam) === sent.draft;
