import type { Subsystem } from '../subsystem';
import { questionMarks } from './question_marks';
import { taxonomy } from './taxonomy';
import { wordImport, wordSample } from './word/word_import';
import { type QuestionWorld, questionWorld } from './world';

/** The question bank, and what students think of its questions. */
export const questions: Subsystem<QuestionWorld> = {
  world: questionWorld,
  families: [questionMarks, wordSample],
  adminFamilies: [taxonomy, wordImport],
};
