import type { Person } from '../accounts/people';
import type { Attempt } from '../exams/attempts';
import { isResultHidden } from '../exams/exam_reply';
import { type Exam, publishedExam } from '../exams/exams';
import { hundredths, type MarkedQuestion, markPaper, sumUp } from '../exams/marks';
import type { World } from '../world';

/** What a student handed in, as it was marked. */
export interface Paper {
  attempt: Attempt;
  exam: Exam;
  at: number;
  seconds: number;
  /** Taken after the exam was over. */
  isArchive: boolean;
  /** Nothing is told of it yet: neither marks nor what was right. */
  isHidden: boolean;
  questions: MarkedQuestion[];
  correct: number;
  wrong: number;
  score: number;
  /** Of the full marks; less than nothing is nothing. */
  percent: number;
}

/** Everything that a student handed in and that counts, the latest first. */
export function papersOf(world: World, { id }: Person): Paper[] {
  return world.attempts
    .flatMap((attempt) => {
      const { personId, submittedAt, cancelledFor } = attempt;
      if (personId !== id || submittedAt === null || cancelledFor !== null) return [];
      const exam = publishedExam(world, attempt.examId);
      const questions = markPaper(world, exam, attempt);
      const { correct, wrong, score } = sumUp(exam, questions);
      return {
        attempt,
        exam,
        at: submittedAt,
        seconds: Math.round(attempt.spentMs / 1000),
        isArchive: attempt.isPractice,
        isHidden: isResultHidden(world, exam),
        questions,
        correct,
        wrong,
        score,
        percent: hundredths((Math.max(0, score) / (questions.length || 1)) * 100),
      };
    })
    .sort((a, b) => b.at - a.at);
}

/** Without any there is none. */
export const average = (values: readonly number[]): number | undefined =>
  values.length > 0
    ? hundredths(values.reduce((sum, value) => sum + value, 0) / values.length)
    : undefined;
