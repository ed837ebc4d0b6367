import { asInt, asNum, asText, type JsonMap } from '../util/parse';
import { type Question, readQuestions } from './questions';
import { readSections, type Section } from './sections';

export const UNTITLED = 'মডেল টেস্ট';

/** What an exam asks, read once from the questions' reply. */
export interface Paper {
  title: string;
  questions: readonly Question[];
  /** Empty where the exam has no sections. */
  sections: readonly Section[];
  negativeMark: number;
  minutes: number;
  isPractice: boolean;
}

export const readPaper = (reply: JsonMap): Paper => ({
  title: asText(reply.title ?? UNTITLED),
  questions: readQuestions(reply.questions),
  sections: readSections(reply.sections),
  negativeMark: asNum(reply.negative_mark) ?? 0,
  minutes: asInt(reply.duration_mins) || 20,
  isPractice: reply.is_practice === true,
});
