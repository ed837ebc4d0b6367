import type { Subsystem } from '../subsystem';
import { tutorTalks } from './tutor_talks';
import { type TutorWorld, tutorWorld } from './world';

/** The AI tutor, which here knows what the question bank knows. */
export const tutor: Subsystem<TutorWorld> = {
  world: tutorWorld,
  families: [tutorTalks],
};
