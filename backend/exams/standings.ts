import type { World } from '../world';
import { type Attempt, sameTaker, type Taker } from './attempts';
import { botPlaces } from './bots';
import { type Exam, examState } from './exams';
import { hundredths, markPaper, sumUp } from './marks';

export interface Place {
  attempt: Attempt;
  score: number;
  isAdmin: boolean;
  /** Of one that nobody is. */
  botName?: string;
}

/**
 * Everybody's best paper, the best first; of equal ones the quicker. Cancelled papers and practice
 * don't count, an administrator's only where administrators look.
 */
export function standings(world: World, exam: Exam, { withAdmins = false } = {}): Place[] {
  const people = peoplesPlaces(world, exam, withAdmins);
  return [...people, ...botPlaces(exam, people)].sort(byScore);
}

const byScore = (a: Place, b: Place) => b.score - a.score || a.attempt.spentMs - b.attempt.spentMs;

function peoplesPlaces(world: World, exam: Exam, withAdmins: boolean): Place[] {
  const places = world.attempts
    .filter(
      ({ examId, isPractice, submittedAt, cancelledFor }) =>
        examId === exam.id && !isPractice && submittedAt !== null && cancelledFor === null,
    )
    .map((attempt) => ({
      attempt,
      score: sumUp(exam, markPaper(world, exam, attempt)).score,
      isAdmin: world.people.find(({ id }) => id === attempt.personId)?.isAdmin === true,
    }))
    .filter(({ isAdmin }) => withAdmins || !isAdmin)
    .sort(byScore);
  return places.filter(
    ({ attempt }, index) =>
      places.findIndex((better) => sameTaker(better.attempt, attempt)) === index,
  );
}

/** The place of this taker, counted from 1; 0 for who has none. */
export const rankOf = (places: Place[], taker: Taker): number =>
  places.findIndex(({ attempt }) => sameTaker(attempt, taker)) + 1;

/** The figures of the whole exam, and whether this score passes. */
export function statistics(world: World, exam: Exam, places: Place[], score: number) {
  const scores = places.map(({ score }) => score);
  const isFinal = examState(exam, world.now()) === 'ARCHIVED';
  const lastToPass = Math.ceil((scores.length * exam.passPercent) / 100) - 1;
  const passMark = exam.cutMark ?? scores[lastToPass] ?? 0;
  const passCount = scores.filter((score) => score >= passMark).length;
  return {
    is_final: isFinal,
    // While others may still hand in, the best so many per cent give no lasting mark.
    cut_mark: exam.cutMark ?? (isFinal ? passMark : null),
    i_passed: score >= passMark,
    pass_percent:
      exam.cutMark === null
        ? exam.passPercent
        : Math.round((passCount / (scores.length || 1)) * 100),
    pass_count: passCount,
    participants: scores.length,
    top_score: scores[0] ?? 0,
    avg_score: hundredths(scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1)),
  };
}
