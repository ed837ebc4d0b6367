import { refuse } from '../refusal';
import type { World } from '../world';
import type { Attempt, Taker } from './attempts';
import { type Exam, examState } from './exams';

/** Somebody has read an exam's solutions while it ran. */
export interface SolutionReader {
  id: number;
  examId: number;
  personId: number;
}

/**
 * The questions of the exams that this person is sitting: until they are handed in, nobody tells what is
 * right in them, wherever else it stands.
 */
export function questionsInHand(world: World, personId: number): ReadonlySet<number> {
  const isOpen = (attempt: Attempt) =>
    attempt.personId === personId &&
    attempt.submittedAt === null &&
    !attempt.isPractice &&
    attempt.endsAt > world.now();
  const examIds = world.attempts.filter(isOpen).map(({ examId }) => examId);
  const exams = world.exams.filter(({ id }) => examIds.includes(id));
  return new Set(exams.flatMap(({ questionIds }) => questionIds));
}

export function refuseInHand(world: World, personId: number, asked: readonly number[]): void {
  const secret = questionsInHand(world, personId);
  if (asked.some((id) => secret.has(id))) {
    refuse(403, 'এই প্রশ্ন আপনার চলমান পরীক্ষায় আছে — আগে পরীক্ষাটি জমা দিন।');
  }
}

export function noteReader(world: World, exam: Exam, personId: number): void {
  if (examState(exam, world.now()) !== 'RUNNING' || hasReadSolutions(world, exam, personId)) return;
  const id = world.solutionReaders.length + 1;
  world.solutionReaders.push({ id, examId: exam.id, personId });
}

export const hasReadSolutions = (world: World, exam: Exam, personId: Taker['personId']): boolean =>
  world.solutionReaders.some((one) => one.examId === exam.id && one.personId === personId);
