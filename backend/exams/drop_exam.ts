import { drop } from '../records';
import type { World } from '../world';
import type { Exam } from './exams';

/** The ids of its questions that no other exam asks. */
export const questionsOnlyIn = (world: World, exam: Exam): number[] =>
  exam.questionIds.filter((id) =>
    world.exams.every((other) => other === exam || !other.questionIds.includes(id)),
  );

/** Takes an exam away that nobody has sat, with all that was said and set up about it. */
export function dropExam(world: World, { id }: Exam): void {
  drop(world.exams, (exam) => exam.id === id);
  const isOf = ({ examId }: { examId: number }) => examId === id;
  drop(world.writtenParts, isOf);
  drop(world.paperFiles, isOf);
  drop(world.checkings, isOf);
  drop(world.examRatings, isOf);
  drop(world.examComments, isOf);
  drop(world.integrityEvents, isOf);
  drop(world.retakes, isOf);
  drop(world.solutionReaders, isOf);
  for (const correction of world.corrections) {
    if (correction.examId === id) correction.examId = null;
  }
}
