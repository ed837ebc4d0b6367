import type { Subsystem } from '../subsystem';
import { examCatalogue } from './exam_catalogue';
import { examDesk } from './exam_desk';
import { examHub } from './exam_hub';
import { examInvite } from './exam_invite';
import { examResults } from './exam_results';
import { examSitting } from './exam_sitting';
import { examTalk } from './exam_talk';
import { resultDesk } from './result_desk';
import { streak } from './streak';
import { type ExamWorld, examWorld, fillExamWorld } from './world';

/** Exams: finding them, sitting them, and what comes of them. */
export const exams: Subsystem<ExamWorld> = {
  world: examWorld,
  fill: fillExamWorld,
  families: [examCatalogue, examHub, examInvite, examResults, examSitting, examTalk, streak],
  // biome-ignore format: one a line
  adminFamilies: [
    examDesk,
    resultDesk,
  ],
};
