import type { Question } from '../questions/questions';
import type { World } from '../world';
import type { Exam } from './exams';
import { markPaper, rightOption, sumUp } from './marks';

/**
 * A question is about to have another right answer. Papers that are marked already keep their marks
 * until somebody has them marked again.
 */
export function keepMarks({ attempts }: World, question: Question): void {
  const rightId = rightOption(question);
  if (rightId === undefined) return;
  for (const attempt of attempts) {
    if (attempt.submittedAt === null || attempt.answers[question.id] === undefined) continue;
    attempt.markedBy = { [question.id]: rightId, ...attempt.markedBy };
  }
}

/** What marking all papers with this question again changes; with `apply` it is done. */
export function regrade(world: World, { id }: Question, apply: boolean) {
  const papers = world.attempts.flatMap((attempt) => {
    const exam = world.exams.find((exam) => exam.id === attempt.examId);
    if (attempt.submittedAt === null || !exam?.questionIds.includes(id)) return [];
    return [{ attempt, exam }];
  });
  const events = new Map<Exam, { title: string; changed: number; gained: number; lost: number }>();
  for (const { attempt, exam } of papers) {
    if (attempt.markedBy?.[id] === undefined) continue;
    const { [id]: _, ...markedBy } = attempt.markedBy;
    const score = (paper: typeof attempt) => sumUp(exam, markPaper(world, exam, paper)).score;
    const gain = score({ ...attempt, markedBy }) - score(attempt);
    if (apply) attempt.markedBy = markedBy;
    const event = events.get(exam) ?? { title: exam.title, changed: 0, gained: 0, lost: 0 };
    event.changed += Number(gain !== 0);
    event.gained += Number(gain > 0);
    event.lost += Number(gain < 0);
    events.set(exam, event);
  }
  const told = [...events.values()];
  const changed = told.reduce((sum, event) => sum + event.changed, 0);
  return { papers: papers.length, changed, events: told };
}
