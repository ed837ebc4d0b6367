import { readFileSync } from 'node:fs';
import { searchNorm } from '../../src/util/search';
import type { World } from '../world';

export interface Topic {
  id: number;
  subject: string;
  name: string;
}

export interface Option {
  id: number;
  text: string;
  isCorrect: boolean;
}

export interface Question {
  id: number;
  topicId: number;
  stem: string;
  options: Option[];
  explanation: string;
  difficulty?: 'EASY' | 'MEDIUM' | 'HARD';
  /** The exam that it was first asked in. */
  sourceExam?: string;
  sourceYear?: number;
}

/** Where each subject's questions are written down. */
const SUBJECTS = {
  বাংলা: 'bangla',
  ইংরেজি: 'english',
  গণিত: 'mathematics',
  'সাধারণ জ্ঞান': 'general_knowledge',
};

export type Subject = keyof typeof SUBJECTS;

/**
 * The question bank. In its files a topic starts with "#"; the lines of a question are its stem, its
 * options ("+" the right one, "-" a wrong one) and its explanation (">").
 */
export function demoQuestions(): Pick<World, 'topics' | 'questions'> {
  const topics: Topic[] = [];
  const questions: Question[] = [];
  for (const [subject, file] of Object.entries(SUBJECTS)) {
    const written = readFileSync(new URL(`bank/${file}.txt`, import.meta.url), 'utf8');
    for (const block of written.trim().split(/\n\n+/)) {
      if (block.startsWith('#')) {
        topics.push({ id: topics.length + 1, subject, name: block.slice(2) });
        continue;
      }
      const [stem = '', ...lines] = block.split('\n');
      const marked = (marks: string) => lines.filter((line) => marks.includes(line.charAt(0)));
      const id = questions.length + 1;
      questions.push({
        id,
        topicId: topics.length,
        stem,
        options: marked('+-').map((line, index) => ({
          id: id * 10 + index + 1,
          text: line.slice(2),
          isCorrect: line.startsWith('+'),
        })),
        explanation: marked('>')
          .map((line) => line.slice(2))
          .join('\n'),
      });
    }
  }
  return { topics, questions };
}

export const topicOf = (world: World, question: Question): Topic | undefined =>
  world.topics.find(({ id }) => id === question.topicId);

/** By what they ask, whichever way that is typed: one that comes again is the same question. */
export const questionsByStem = (world: World): Map<string, Question> =>
  new Map(world.questions.map((question) => [searchNorm(question.stem), question]));

/** A question with its right answer and the reason. */
export const solvedReply = ({ id, stem, options, explanation }: Question) => ({
  id,
  stem,
  options: options.map(({ id, text }) => ({ id, text })),
  correct_option_id: options.find(({ isCorrect }) => isCorrect)?.id,
  explanation,
});
