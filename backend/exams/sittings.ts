import type { World } from '../world';
import { scriptsIn, timesOf } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import type { Attempt, Taker } from './attempts';
import type { Exam } from './exams';

/** Scripts are numbered from here where they stand among attempts: no attempt ever has such a number. */
const FIRST_SCRIPT = 1_000_000_000;

export interface WrittenSitting {
  sitting: Attempt;
  /** None while somebody still checks them. */
  marks: number | null;
  total: number;
}

/** Those who write an exam on paper, as it knows all others who sit it. */
export function writtenSittings(world: World, exam: Exam): WrittenSitting[] {
  const part = writtenPartOf(world, exam);
  if (!part) return [];
  return scriptsIn(world, exam, part).map((script) => ({
    sitting: {
      id: FIRST_SCRIPT + script.id,
      personId: script.personId,
      guestId: null,
      examId: exam.id,
      isPractice: false,
      startedAt: script.startedAt,
      endsAt: timesOf(exam, part, script).endsAt,
      answers: {},
      marked: [],
      submittedAt: script.submittedAt,
      spentMs: Math.max(0, (script.submittedAt ?? 0) - script.startedAt),
      submittedBy: script.submittedBy,
      cancelledFor: null,
    },
    marks: script.awardedMarks,
    total: part.totalMarks,
  }));
}

/** All who have sat down to an exam, to write on paper or to tick answers. */
export const sittingsOf = (world: World, exam: Exam): Attempt[] => [
  ...writtenSittings(world, exam).map(({ sitting }) => sitting),
  ...world.attempts.filter(({ examId }) => examId === exam.id),
];

/** Who has sat it twice, or ticked and written, is one of them. */
export const peopleIn = (sittings: readonly Taker[]): number =>
  new Set(sittings.map(({ personId, guestId }) => `${personId} ${guestId}`)).size;

/** It has no sheet of ticked answers to open. */
export const isOnPaper = ({ id }: Attempt): boolean => id > FIRST_SCRIPT;

/** Who sits the exam stops then. Where its rules say the same of a script, it goes on following them. */
export function setEnd(world: World, exam: Exam, sitting: Attempt, endsAt: number): void {
  sitting.endsAt = endsAt;
  const script = world.scripts.find(({ id }) => FIRST_SCRIPT + id === sitting.id);
  const part = writtenPartOf(world, exam);
  if (!script || !part) return;
  script.endsAt = null;
  if (timesOf(exam, part, script).endsAt !== endsAt) script.endsAt = endsAt;
}

/** Moves the exam's end, and a time that is fixed for the photos along with it. */
export function moveEnd(world: World, exam: Exam, endsAt: number): void {
  const part = writtenPartOf(world, exam);
  if (part?.uploadDeadline) part.uploadDeadline += endsAt - exam.endsAt;
  exam.endsAt = endsAt;
}
