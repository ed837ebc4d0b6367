/*
 * Compares an attempt's answers with the right options, in the order of the paper, and adds the
 * outcome up to a score. It changes nothing in the attempt, so a regrade can try out other marks
 * first.
 */
import type { Question } from '../questions/questions';
import type { World } from '../world';
import type { Attempt } from './attempts';
import { type Exam, questionsOf } from './exams';

export interface MarkedQuestion {
  question: Question;
  chosenId: number | undefined;
  status: 'CORRECT' | 'WRONG' | 'BLANK';
}

export function markPaper(
  world: World,
  exam: Exam,
  { answers, markedBy }: Attempt,
): MarkedQuestion[] {
  return questionsOf(world, exam).map((question) => {
    const chosenId = answers[question.id];
    // An answer key kept in `markedBy` outranks the option that is right now.
    const rightId = markedBy?.[question.id] ?? rightOption(question);
    // Blank is tested first, or an unanswered question without a right option would count as
    // correct.
    const status = chosenId === undefined ? 'BLANK' : chosenId === rightId ? 'CORRECT' : 'WRONG';
    return { question, chosenId, status };
  });
}

export const rightOption = ({ options }: Question): number | undefined =>
  options.find(({ isCorrect }) => isCorrect)?.id;

/** One mark for a right answer, less the negative mark for a wrong one. */
export function sumUp(exam: Exam, paper: MarkedQuestion[]) {
  const count = (wanted: MarkedQuestion['status']) =>
    paper.filter(({ status }) => status === wanted).length;
  const [correct, wrong, blank] = [count('CORRECT'), count('WRONG'), count('BLANK')];
  // Six right and three wrong at 0.25 give 5.25; many wrong ones can take it below zero.
  return { correct, wrong, blank, score: hundredths(correct - wrong * exam.negativeMark) };
}

export const hundredths = (value: number): number => Math.round(value * 100) / 100;
