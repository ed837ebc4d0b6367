import type { Person } from '../accounts/people';
import { isResultHidden } from '../exams/exam_reply';
import { type Exam, publishedExam } from '../exams/exams';
import { hundredths, type MarkedQuestion, markPaper, sumUp } from '../exams/marks';
import type { World } from '../world';

/** What a student handed in, as it was marked. */
export interface Paper {
  /** None around the questions of a practice set. */
  exam: Exam | null;
  /** An exam that was taken after it was over is out of the archive. */
  kind: 'EXAM' | 'ARCHIVE' | 'PRACTICE';
  at: number;
  seconds: number;
  /** Not by the student's own hand. */
  isAuto: boolean;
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
export const papersOf = (world: World, person: Person): Paper[] =>
  [...examPapers(world, person), ...practicePapers(world, person)].sort((a, b) => b.at - a.at);

function examPapers(world: World, { id }: Person): Paper[] {
  return world.attempts.flatMap((attempt) => {
    const { personId, submittedAt, cancelledFor } = attempt;
    if (personId !== id || submittedAt === null || cancelledFor !== null) return [];
    const exam = publishedExam(world, attempt.examId);
    const questions = markPaper(world, exam, attempt);
    const { correct, wrong, score } = sumUp(exam, questions);
    return {
      exam,
      kind: attempt.isPractice ? 'ARCHIVE' : 'EXAM',
      at: submittedAt,
      seconds: Math.round(attempt.spentMs / 1000),
      isAuto: attempt.submittedBy !== 'HAND',
      isHidden: isResultHidden(world, exam),
      questions,
      correct,
      wrong,
      score,
      percent: hundredths((Math.max(0, score) / (questions.length || 1)) * 100),
    };
  });
}

function practicePapers(world: World, { id }: Person): Paper[] {
  const own = world.practiceSets.filter(({ personId }) => personId === id);
  return own.map(({ submittedAt, spentMs, answers }) => {
    const questions = answers.flatMap(({ questionId, chosenId }): MarkedQuestion[] => {
      const question = world.questions.find((known) => known.id === questionId);
      if (!question) return [];
      if (chosenId === null) return [{ question, chosenId: undefined, status: 'BLANK' }];
      const isRight = question.options.some(({ id, isCorrect }) => isCorrect && id === chosenId);
      return [{ question, chosenId, status: isRight ? 'CORRECT' : 'WRONG' }];
    });
    const count = (wanted: string) => questions.filter(({ status }) => status === wanted).length;
    const correct = count('CORRECT');
    return {
      exam: null,
      kind: 'PRACTICE',
      at: submittedAt,
      seconds: Math.round(spentMs / 1000),
      isAuto: false,
      isHidden: false,
      questions,
      correct,
      wrong: count('WRONG'),
      score: correct,
      percent: share(correct, questions.length),
    };
  });
}

/** Practice sets among the past attempts. */
export const practiceAttempts = (world: World, person: Person) =>
  practicePapers(world, person).map(({ at, score, percent, questions }) => ({
    title: PRACTICE,
    type: 'PRACTICE',
    submitted_at: new Date(at).toISOString(),
    score,
    total_marks: questions.length,
    accuracy: percent,
  }));

export const PRACTICE = 'অনুশীলন';

export const share = (part: number, whole: number): number =>
  Math.round((part / (whole || 1)) * 100);

/** Without any there is none. */
export const average = (values: readonly number[]): number | undefined =>
  values.length > 0
    ? hundredths(values.reduce((sum, value) => sum + value, 0) / values.length)
    : undefined;
