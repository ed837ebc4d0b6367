import type { Subsystem } from '../subsystem';
import { importDesk } from './import_desk';
import { questionDesk } from './question_desk';
import { questionMarks } from './question_marks';
import { taxonomy } from './taxonomy';
import { transferDesk } from './transfer_desk';
import { wordImport, wordSample } from './word/word_import';
import { type QuestionWorld, questionWorld } from './world';

/** The question bank, and what students think of its questions. */
export const questions: Subsystem<QuestionWorld> = {
  world: questionWorld,
  families: [questionMarks, wordSample],
  // biome-ignore format: one a line
  adminFamilies: [
    taxonomy,
    wordImport,
    questionDesk,
    transferDesk,
    importDesk,
  ],
};
