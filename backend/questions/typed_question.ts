import { asList, type JsonMap } from '../../src/util/parse';
import { rightOption } from '../exams/marks';
import { keepMarks } from '../exams/regrade';
import { add } from '../records';
import { text } from '../request';
import type { World } from '../world';
import { DIFFICULTIES, type Difficulty, type Option, type Question } from './questions';

/** A question as somebody has typed it, not yet one of the bank. */
export interface TypedQuestion {
  stem: string;
  options: string[];
  /** The right one's place among them. */
  correct: number;
  explanation: string;
}

/** What was sent as a question, without its blank options; or what is wrong with it. */
export function readQuestion(sent: JsonMap): TypedQuestion | string {
  const stem = text(sent.stem).trim();
  const filled = asList(sent.options)
    .map((option, place) => ({ option: text(option).trim(), isCorrect: place === sent.correct }))
    .filter(({ option }) => option);
  const correct = filled.findIndex(({ isCorrect }) => isCorrect);
  if (!stem) return 'প্রশ্ন লেখা নেই';
  if (filled.length < 2) return 'অন্তত দুটি অপশন লাগবে';
  if (correct < 0) return 'সঠিক উত্তর ঠিক করা নেই';
  const options = filled.map(({ option }) => option);
  return { stem, options, correct, explanation: text(sent.explanation).trim() };
}

export const readDifficulty = (sent: unknown): Difficulty | undefined =>
  DIFFICULTIES.find((difficulty) => difficulty === sent);

/** Where a question comes from and whom it is for, as far as that was sent. */
export function originOf(sent: JsonMap): Pick<Question, 'sourceExam' | 'sourceYear' | 'trackIds'> {
  const source = text(sent.source_exam).trim();
  return {
    ...(source && { sourceExam: source }),
    ...(typeof sent.source_year === 'number' && { sourceYear: sent.source_year }),
    ...(Array.isArray(sent.track_ids) && { trackIds: sent.track_ids.map(Number) }),
  };
}

type About = Pick<Question, 'topicId'> & Partial<Question>;

/** Puts it into the bank, as a new question or in place of what an old one said. */
export function keepQuestion(
  world: World,
  { stem, explanation, options, correct }: TypedQuestion,
  about: About,
  old?: Question,
): Question {
  const record =
    old ?? add<Question>(world.questions, { ...about, stem, explanation, options: [] });
  const own = optionsOf(record.id, options, correct);
  if (old && own[correct]?.id !== rightOption(old)) keepMarks(world, old);
  return Object.assign(record, about, { stem, explanation, options: own });
}

/** Who has answered a question chose an option by its id, which stays with its place. */
const optionsOf = (questionId: number, texts: readonly string[], correct: number): Option[] =>
  texts.map((text, place) => ({
    id: questionId * 10 + place + 1,
    text,
    isCorrect: place === correct,
  }));
