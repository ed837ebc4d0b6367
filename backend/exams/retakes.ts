import type { World } from '../world';
import type { Taker } from './attempts';
import type { Exam } from './exams';

/** Somebody may sit an exam once more, whatever its rules say. */
export interface Retake {
  id: number;
  examId: number;
  personId: number;
  reason: string;
  isUsed: boolean;
}

export const freeRetake = ({ retakes }: World, exam: Exam, taker: Taker): Retake | undefined =>
  retakes.find(
    ({ examId, personId, isUsed }) => examId === exam.id && personId === taker.personId && !isUsed,
  );
