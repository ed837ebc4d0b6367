import type { Subsystem } from '../subsystem';
import { mistakeBook } from './mistakes';
import { practice } from './practice_sets';
import { subjectList } from './subjects';
import { type PracticeWorld, practiceWorld } from './world';

/** Practice without a clock, and the questions that a student still has to learn. */
export const practiceRoom: Subsystem<PracticeWorld> = {
  world: practiceWorld,
  families: [practice, mistakeBook, subjectList],
};
