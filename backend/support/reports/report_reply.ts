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
export function reportReply(world: World) {
  const byId = <R extends { id: number }>(list: R[]) => new Map(list.map((one) => [one.id, one]));
  const [people, exams] = [byId(world.people), byId(world.exams)];
  const questions = byId(world.questions);
  return ({ id, at, personId, status, report }: ProblemReport) => {
    const person = people.get(personId ?? 0);
    const examId = sentNumber(report, 'exam_event_id');
    const question = questions.get(sentNumber(report, 'question_id') ?? 0);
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
      exam_title: exams.get(examId ?? 0)?.title ?? null,
      context: report.context ?? null,
    };
  };
}

/** Only what is read beside a complaint. */
export const questionReply = ({ id, stem, options, explanation }: Question) => ({
  id,
  stem,
  options: options.map(({ id, text, isCorrect }) => ({ id, text, is_correct: isCorrect })),
  explanation: explanation || null,
});
