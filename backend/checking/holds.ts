import type { Person } from '../accounts/people';
import { MINUTE } from '../labels';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import type { World } from '../world';
import type { Script } from '../written/scripts';
import { note } from './script_log';

/** A teacher has a script open. Nobody else gets it meanwhile: two would draw over each other. */
export interface Hold {
  id: number;
  scriptId: number;
  personId: number;
  /** Last sign that the teacher is still there. */
  at: number;
}

/** A client that has died gives nothing back by itself. */
const LONGEST_SILENCE = 30 * MINUTE;

/** Who has the script open. */
export function holderOf(world: World, script: Script): Person | undefined {
  const hold = world.holds.find(({ scriptId }) => scriptId === script.id);
  if (!hold || world.now() - hold.at > LONGEST_SILENCE) return undefined;
  return world.people.find(({ id }) => id === hold.personId);
}

export function isFree(world: World, script: Script, person: Person): boolean {
  const holder = holderOf(world, script);
  return !holder || holder.id === person.id;
}

/** Ends the request where another teacher has the script open. */
export function needFree(world: World, script: Script, person: Person): void {
  if (isFree(world, script, person)) return;
  refuse(409, `${holderOf(world, script)!.name} এখন এই খাতা দেখছেন।`);
}

/** The teacher has it open from now on, or still. */
export function take(world: World, script: Script, person: Person): void {
  needFree(world, script, person);
  if (!holderOf(world, script)) note(world, script, person, 'খাতা খুলেছেন');
  release(world, script);
  add<Hold>(world.holds, { scriptId: script.id, personId: person.id, at: world.now() });
}

export const release = (world: World, script: Script): void =>
  drop(world.holds, ({ scriptId }) => scriptId === script.id);
