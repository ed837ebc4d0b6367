import { readFileSync } from 'node:fs';
import { searchNorm } from '../../src/util/search';
import type { World } from '../world';

/** What topics are about. They name it by its name, which no other subject has. */
export interface BankSubject {
  id: number;
  name: string;
}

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
  difficulty?: Difficulty;
  /** The exam that it was first asked in. */
  sourceExam?: string;
  sourceYear?: number;
  /** The kinds of job exams that it is for, besides those whose exams ask about its topic. */
  trackIds?: number[];
}

export const DIFFICULTIES = ['EASY', 'MEDIUM', 'HARD'] as const;
export type Difficulty = (typeof DIFFICULTIES)[number];

/** Where each subject's questions are written down. */
const SUBJECTS = {
  বাংলা: 'bangla',
  ইংরেজি: 'english',
  গণিত: 'mathematics',
  'সাধারণ জ্ঞান': 'general_knowledge',
};

/** A subject by its name; the console adds others. */
export type Subject = string;

/** Every third question has been asked before. */
const SOURCES = [
  { sourceExam: 'ব্যাংক নিয়োগ পরীক্ষা', sourceYear: 2023 },
  { sourceExam: 'শিক্ষক নিবন্ধন', sourceYear: 2022 },
  { sourceExam: 'ব্যাংক নিয়োগ পরীক্ষা', sourceYear: 2024 },
];

/**
 * The question bank. In its files a topic starts with "#"; the lines of a question are its stem, its
 * options ("+" the right one, "-" a wrong one) and its explanation (">").
 */
export function demoQuestions(): Pick<World, 'subjects' | 'topics' | 'questions'> {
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
        difficulty: DIFFICULTIES[id % 3],
        ...(id % 3 === 0 && SOURCES[(id / 3) % SOURCES.length]),
      });
    }
  }
  const subjects = Object.keys(SUBJECTS).map((name, index) => ({ id: index + 1, name }));
  return { subjects, topics, questions };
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
