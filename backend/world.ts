import { accounts, secondFactor } from './accounts/subsystem';
import { checking } from './checking/subsystem';
import { consoleDesks } from './console/subsystem';
import { courses } from './courses/subsystem';
import { documentLibrary } from './documents/subsystem';
import { exams } from './exams/subsystem';
import { home } from './home/subsystem';
import { messages } from './messages/subsystem';
import { examOffers } from './offers/subsystem';
import { practiceRoom } from './practice/subsystem';
import { progress } from './progress/subsystem';
import { questions } from './questions/subsystem';
import { settings } from './settings/subsystem';
import { bookStore } from './store/subsystem';
import { subscriptions } from './subscriptions/subsystem';
import type { Subsystem } from './subsystem';
import { support } from './support/subsystem';
import { tutor } from './tutor/subsystem';
import { written } from './written/subsystem';

/** Every subsystem; one whose demo records build on another's comes after it. */
export const SUBSYSTEMS = [
  accounts,
  questions,
  exams,
  written,
  checking,
  practiceRoom,
  progress,
  tutor,
  documentLibrary,
  courses,
  bookStore,
  subscriptions,
  home,
  support,
  settings,
  messages,
  examOffers,
  secondFactor,
  consoleDesks,
] as const;

type Parts<S> = S extends readonly [Subsystem<infer Part>, ...infer Rest]
  ? Part & Parts<Rest>
  : unknown;

/**
 * All that the service knows: plain records with an id, in memory, made anew for each start.
 * A journey reads and changes them as it likes; the clock too.
 */
export interface World extends Parts<typeof SUBSYSTEMS> {
  now: () => number;
}

export function makeWorld(): World {
  const start = Date.now();
  const parts = SUBSYSTEMS.map((subsystem) => subsystem.world(start));
  const world = Object.assign({ now: () => Date.now() }, ...parts) as World;
  for (const subsystem of SUBSYSTEMS) subsystem.fill?.(world);
  return world;
}
