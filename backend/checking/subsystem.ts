import type { Subsystem } from '../subsystem';
import { grading } from './grading';
import { pageInk } from './page_ink';
import { publishInTime } from './publishing';
import { scriptLog } from './script_log';
import { teacherPanel } from './teacher_panel';
import { type CheckingWorld, checkingWorld, fillCheckingWorld } from './world';

/** Teachers check the scripts that students hand in. */
export const checking: Subsystem<CheckingWorld> = {
  world: checkingWorld,
  fill: fillCheckingWorld,
  pass: publishInTime,
  families: [teacherPanel, grading, pageInk],
  adminFamilies: [scriptLog],
};
