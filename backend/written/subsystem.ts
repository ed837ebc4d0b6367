import type { Subsystem } from '../subsystem';
import { keptFiles } from './kept_files';
import { studentWritten } from './student_written';
import { fillWrittenWorld, type WrittenWorld, writtenWorld } from './world';

/** Exams written on paper, and the photographed scripts. */
export const written: Subsystem<WrittenWorld> = {
  world: writtenWorld,
  fill: fillWrittenWorld,
  families: [studentWritten, keptFiles],
};
