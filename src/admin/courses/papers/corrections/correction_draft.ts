import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { asId, asText, type JsonMap } from '../../../../util/parse';
import { newRow, SureRequest } from '../../../../util/sure_request';

export type CorrectionDraft = ReturnType<typeof correctionDraft>;

/** What the form of a correction holds. */
export const correctionDraft = (correction: JsonMap = {}) => ({
  title: asText(correction.title),
  body: asText(correction.body),
  examId: asId(correction.exam_event_id),
  isVisible: correction.is_visible !== false,
});

export const correctionBody = ({ title, body, examId, isVisible }: CorrectionDraft): JsonMap => ({
  title: title.trim(),
  body: body.trim(),
  exam_event_id: examId,
  is_visible: isVisible,
});

/** Posts a correction once, also where the answer is lost: students would read it twice. */
export const correctionCreation = (courseId: number) =>
  new SureRequest(
    (correction: JsonMap) => CoursesDeskApi.adminCourseCorrectionSave(courseId, correction, null),
    newRow(
      () => CoursesDeskApi.adminCourseCorrections(courseId),
      ['title', 'body', 'exam_event_id', 'is_visible'],
    ),
  );
