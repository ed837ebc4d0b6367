import { searchNorm } from '../../src/util/search';
import { type Question, topicOf } from '../questions/questions';
import type { World } from '../world';
import { plainWords } from './plain_words';

/** What a thread is about, and which questions have been explained in it. */
export interface Lesson {
  questionId: number | null;
  taught: number[];
}

/**
 * Explains the question that the lesson is about, then others of its topic, one at a time. Whoever
 * writes about something else gets the question that has most of their words in it. What is `secret` it
 * doesn't know.
 */
export function teach(
  world: World,
  lesson: Lesson,
  asked: string,
  secret: ReadonlySet<number>,
): string {
  const questions = world.questions.filter(({ id }) => !secret.has(id));
  const isNew = ({ id }: Question) => !lesson.taught.includes(id);
  const about = questions.find(({ id }) => id === lesson.questionId);
  const isFirst = about !== undefined && isNew(about);
  const next = questions.find((one) => one.topicId === about?.topicId && isNew(one));
  const question = isFirst ? about : (mostLike(questions, asked, about ? 2 : 1) ?? next);
  if (!question) {
    return 'আরেকটু খুলে লিখুন — কোন বিষয়, কোন নিয়ম বা কোন শব্দটা আটকাচ্ছে? পুরো প্রশ্নটাও লিখে দিতে পারেন।';
  }
  lesson.questionId = question.id;
  lesson.taught.push(question.id);
  return explain(question, isFirst ? '' : (topicOf(world, question)?.name ?? ''));
}

function explain({ stem, options, explanation }: Question, topic: string): string {
  const right = options.find(({ isCorrect }) => isCorrect)?.text ?? '';
  const parts = [
    topic && `‘${topic}’ থেকে একটা উদাহরণ দিয়ে দেখি।\n${stem}`,
    `সঠিক উত্তর: ${right}`,
    explanation,
    'কোথাও আটকে গেলে বলুন, অন্য একটা উদাহরণ দিয়ে বোঝাব।',
  ];
  return plainWords(parts.filter(Boolean).join('\n\n'));
}

/** Shorter ones stand in every question. */
const WORD = 4;

/** The question that has most of the words; none where fewer than `least` are the same. */
function mostLike(
  questions: readonly Question[],
  asked: string,
  least: number,
): Question | undefined {
  const words = searchNorm(asked)
    .split(/[\s?।,.!‘’'"]+/)
    .filter((word) => word.length >= WORD);
  const hits = ({ stem, explanation }: Question) => {
    const known = searchNorm(`${stem} ${explanation}`);
    return words.filter((word) => known.includes(word)).length;
  };
  const [best] = questions
    .map((question) => ({ question, count: hits(question) }))
    .sort((a, b) => b.count - a.count);
  return best && best.count >= least ? best.question : undefined;
}
