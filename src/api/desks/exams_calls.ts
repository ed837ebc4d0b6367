import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, given, post, put, remove } from '../http_client';

/** When a draft opens and closes. Without a day it opens at once. */
interface ExamWindow {
  examDate?: string | null;
  startTime?: string | null;
  endDate?: string | null;
  endTime?: string | null;
}

/** All exams, as administrators set them up. */
export const examsCalls = ({ client: { map, list } }: Api) => ({
  adminExams: ({ written = false } = {}) =>
    list(get('/admin/exams', { written: written ? 1 : null })),
  adminCreateExam: (exam: JsonMap) => map(post('/admin/exams/create', exam)),
  /** What is undefined stays as it is stored; a null empties it. */
  adminUpdateExam: (id: number, exam: JsonMap) => map(put(`/admin/exams/${id}`, exam)),
  /** An exam with its questions. */
  adminExamPreview: (id: number) => map(get(`/admin/exams/${id}/preview`)),
  adminPublishExam: (id: number, { examDate, startTime, endDate, endTime }: ExamWindow = {}) =>
    map(
      post(
        `/admin/exams/${id}/publish`,
        given({
          exam_date: examDate,
          start_time: startTime,
          end_date: endDate,
          end_time: endTime,
        }),
      ),
    ),
  /** Answers whether it is on the shelf now. */
  adminSetExamVisibility: async (id: number, visible: boolean) => {
    const stored = await map(post(`/admin/exams/${id}/visibility`, { is_visible: visible }));
    return stored.is_visible === true;
  },
  adminSetExamAccess: (id: number, mode: string, mobiles: readonly string[]) =>
    map(
      post(`/admin/exams/${id}/access`, {
        access_mode: mode,
        preset_mobiles: mode === 'PRESET' ? mobiles : undefined,
      }),
    ),
  /** What would be deleted with the exam. */
  adminExamDeletePreview: (id: number) => map(get(`/admin/exams/${id}/delete-preview`)),
  adminDeleteExam: (id: number, withQuestions: boolean) =>
    map(
      remove(`/admin/exams/${id}`, undefined, {
        query: withQuestions ? { with_questions: '1' } : undefined,
      }),
    ),
  /** Takes a question out of the exam. It stays in the bank. */
  adminDetachExamQuestion: (examId: number, questionId: number) =>
    map(remove(`/admin/exams/${examId}/questions/${questionId}`)),
});

export const ExamsDeskApi = examsCalls(Api.I);
