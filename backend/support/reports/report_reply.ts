import type { Question } from '../../questions/questions';
import { text } from '../../request';
import type { World } from '../../world';
import type { ProblemReport } from '../problem_reports';

/** The number under this name of what somebody sent, if it is one. */
export const sentNumber = (report: Record<string, unknown>, name: string): number | null => {
  const value = report[name];
  return typeof value === 'number' ? value : null;
};

/** A report with whoever sent it, and the exam and question that it is about. */
export const reportReply =
  (world: World) =>
  ({ id, at, personId, status, report }: ProblemReport) => {
    const person = world.people.find(({ id }) => id === personId);
    const [examId, questionId] = [
      sentNumber(report, 'exam_event_id'),
      sentNumber(report, 'question_id'),
    ];
    const question = world.questions.find(({ id }) => id === questionId);
    return {
      id,
      status,
      category: text(report.category) || 'OTHER',
      user: person ? { name: person.name, mobile: person.mobile, email: person.email } : null,
      contact: text(report.contact) || null,
      created_at: new Date(at).toISOString(),
      subject: text(report.subject) || null,
      message: text(report.message),
      question: question ? questionReply(question) : null,
      exam_event_id: examId,
      exam_title: world.exams.find(({ id }) => id === examId)?.title ?? null,
      context: report.context ?? null,
    };
  };

/** Only what is read beside a complaint. */
export const questionReply = ({ id, stem, options, explanation }: Question) => ({
  id,
  stem,
  options: options.map(({ id, text, isCorrect }) => ({ id, text, is_correct: isCorrect })),
  explanation: explanation || null,
});
