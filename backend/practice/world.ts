/*
 * Starts practice off with an empty list of practice sets.
 */
import type { PracticeSet } from './practice_sets';

export interface PracticeWorld {
  practiceSets: PracticeSet[];
}

export const practiceWorld = (): PracticeWorld => ({ practiceSets: [] });
