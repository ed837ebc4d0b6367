import type { World } from '../world';
import { type Question, topicOf } from './questions';
import { subjectIdOf } from './taxonomy';

/** A question as the console reads it, with the exams that ask it. */
export function questionReply(world: World, question: Question) {
  const topic = topicOf(world, question);
  return {
    id: question.id,
    stem: question.stem,
    options: question.options.map(({ id, text, isCorrect }, order) => ({
      id,
      text,
      is_correct: isCorrect,
      order,
    })),
    explanation: question.explanation || null,
    difficulty: question.difficulty ?? 'MEDIUM',
    topic_id: topic?.id ?? null,
    topic: topic?.name ?? null,
    subject_id: topic ? subjectIdOf(world, topic.subject) : null,
    subject: topic?.subject ?? null,
    tags: tagsOf(question),
    exams: world.exams
      .filter(({ questionIds }) => questionIds.includes(question.id))
      .map(({ id, title }) => ({ id, title })),
  };
}

/** Where a question comes from, as it can be looked for. */
export const tagsOf = ({ sourceExam, sourceYear }: Question) => [
  ...(sourceExam ? [{ kind: 'EXAM', value: sourceExam }] : []),
  ...(sourceYear ? [{ kind: 'YEAR', value: String(sourceYear) }] : []),
];
