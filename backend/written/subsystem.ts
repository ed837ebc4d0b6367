import type { Subsystem } from '../subsystem';
import { keptFiles } from './kept_files';
import { studentWritten } from './student_written';
import { fillWrittenWorld, type WrittenWorld, writtenWorld } from './world';
import { writtenDesk } from './written_desk';

/** Exams written on paper, and the photographed scripts. */
export const written: Subsystem<WrittenWorld> = {
  world: writtenWorld,
  fill: fillWrittenWorld,
  families: [studentWritten, keptFiles],
  adminFamilies: [writtenDesk],
};
