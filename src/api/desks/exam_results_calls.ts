import { Api } from '../api';
import { get, given, post, remove } from '../http_client';

/** What became of an exam: who sat it, their papers and their time, and what they think of it. */
export const examResultsCalls = ({ client: { map, nothing } }: Api) => ({
  adminExamAttempts: (examId: number) => map(get(`/admin/exams/${examId}/attempts`)),
  adminAttemptAnswers: (examId: number, attemptId: number) =>
    map(get(`/admin/exams/${examId}/attempts/${attemptId}/answers`)),
  /** Cancels a paper, or takes that back, which needs no reason. An empty reason is sent too. */
  adminCancelAttempt: (
    examId: number,
    attemptId: number,
    cancelled: boolean,
    reason: string | null = null,
  ) =>
    map(post(`/admin/exams/${examId}/attempts/${attemptId}/cancel`, given({ cancelled, reason }))),

  adminExamSessions: (examId: number) => map(get(`/admin/exams/${examId}/sessions`)),
  /** Makes a paper of the answers that the backend holds. */
  adminRestoreSession: (examId: number, sessionId: number, note: string | null) =>
    map(
      post(`/admin/exams/${examId}/sessions/${sessionId}/restore`, given({ note, finalize: true })),
    ),
  /** Gives one person more time. */
  adminExtendSession: (examId: number, sessionId: number, minutes: number) =>
    map(post(`/admin/exams/${examId}/sessions/${sessionId}/extend`, { minutes, revive: true })),
  /** Moves the exam's end, and gives more time to all who are writing. */
  adminExtendExam: (examId: number, minutes: number) =>
    map(post(`/admin/exams/${examId}/extend`, { minutes, extend_sessions: true })),

  adminGrantRetake: (examId: number, userId: number, reason: string) =>
    map(post(`/admin/exams/${examId}/retakes`, given({ user_id: userId, reason: reason || null }))),
  adminRetakes: (examId: number) => map(get(`/admin/exams/${examId}/retakes`)),
  adminRevokeRetake: (examId: number, userId: number) =>
    nothing(remove(`/admin/exams/${examId}/retakes/${userId}`)),

  adminExamRatings: (examId: number) => map(get(`/admin/exams/${examId}/ratings`)),
});

export const ExamResultsDeskApi = examResultsCalls(Api.I);
