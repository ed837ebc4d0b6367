import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { HttpFailure } from '../../../util/failure';

/**
 * Takes a question out of an exam; it stays in the bank. Who tries again after a lost answer, or after
 * somebody else, finds it gone.
 */
export async function detachQuestion(examId: number, questionId: number): Promise<void> {
  try {
    await ExamsDeskApi.adminDetachExamQuestion(examId, questionId);
  } catch (failure) {
    if (!(failure instanceof HttpFailure && failure.status === 404)) throw failure;
  }
}
