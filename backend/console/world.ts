import type { Exam } from '../exams/exams';
import type { Paper } from '../progress/report';

export interface ConsoleWorld {
  /** The first and last id of the students that `crowd.ts` has made up. */
  crowd: { first: number; last: number };
  /** When they had handed in something before this world began, by their id, as far as somebody has asked. */
  pastTimes: Map<number, number[]>;
  /** What they had handed in before this world began, by their id. */
  pastPapers: Map<number, Paper[]>;
  /** The exams that these papers were for. */
  goneExams: Exam[];
}

export const consoleWorld = (): ConsoleWorld => ({
  crowd: { first: 0, last: 0 },
  pastTimes: new Map(),
  pastPapers: new Map(),
  goneExams: [],
});
