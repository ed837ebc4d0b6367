import { ExamsDeskApi } from '../../api/desks/exams_calls';
import type { JsonMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { newRow, SureRequest, unheardOr } from '../../util/sure_request';
import { isDraft } from './record/exam_record';

/** Makes an exam once, also where the answer is lost: a second one would stand on the students' shelf. */
export const examCreation = () =>
  unheardOr(
    'new exam',
    () =>
      new SureRequest(
        ExamsDeskApi.adminCreateExam,
        newRow(
          ExamsDeskApi.adminExams,
          (exam, sent: JsonMap) =>
            isSameValue(exam.title, sent.title) &&
            exam.exam_track_id === sent.track_id &&
            isDraft(exam) === sent.draft,
        ),
      ),
  );
