/*
 * Holds the tutor's threads; a new world starts with none.
 */
import type { TutorThread } from './tutor_talks';

export interface TutorWorld {
  tutorThreads: TutorThread[];
}

export const tutorWorld = (): TutorWorld => ({ tutorThreads: [] });
