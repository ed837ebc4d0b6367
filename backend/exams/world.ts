/*
 * Defines the state that exams keep in the world, and how it gets its first contents. `examWorld`
 * makes the lists, of which only the tracks have entries; `fillExamWorld` then works on a world
 * that already has them. Its helpers get that same world one after another, and nothing is
 * returned.
 */
import type { World } from '../world';
import type { Attempt, Guest } from './attempts';
import { addClassmates } from './classmates';
import { addCourseExams } from './demo_course_exams';
import { addDemoExams } from './demo_exams';
import { addDemoOpinions } from './demo_opinions';
import type { Exam } from './exams';
import type { IntegrityEvent, IntegrityLimits } from './integrity';
import type { ExamComment, ExamRating } from './opinions';
import type { Retake } from './retakes';
import type { SolutionReader } from './secrets';
import { demoTracks, type Track } from './tracks';

export interface ExamWorld {
  tracks: Track[];
  exams: Exam[];
  guests: Guest[];
  attempts: Attempt[];
  retakes: Retake[];
  integrityEvents: IntegrityEvent[];
  integrityLimits: IntegrityLimits;
  examRatings: ExamRating[];
  examComments: ExamComment[];
  solutionReaders: SolutionReader[];
}

/**
 * Builds new lists and a new limits object at each call, so no two worlds share them.
 */
export const examWorld = (): ExamWorld => ({
  tracks: demoTracks(),
  exams: [],
  guests: [],
  attempts: [],
  retakes: [],
  integrityEvents: [],
  integrityLimits: { tabLimit: 5, blockAfter: 3 },
  examRatings: [],
  examComments: [],
  solutionReaders: [],
});

/** Exams are drawn from the question bank, and people have taken them. */
export function fillExamWorld(world: World): void {
  addDemoExams(world);
  addCourseExams(world);
  addClassmates(world);
  addDemoOpinions(world);
}
