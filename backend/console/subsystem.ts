import type { Subsystem } from '../subsystem';
import { adminDesk } from './admins';
import { addCrowd } from './crowd';
import { moneyDesk } from './money_desk';
import { overviewDesk } from './overview';
import { studentDesk } from './students';
import { teacherDesk } from './teachers';
import { type ConsoleWorld, consoleWorld } from './world';

/**
 * The console's own desks. Its crowd joins after everybody else: demo papers and ranks are made from
 * the numbers that people have.
 */
export const consoleDesks: Subsystem<ConsoleWorld> = {
  world: consoleWorld,
  fill: addCrowd,
  // biome-ignore format: one a line
  adminFamilies: [
    overviewDesk,
    studentDesk,
    adminDesk,
    teacherDesk,
    moneyDesk,
  ],
};
