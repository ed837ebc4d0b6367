import type { World } from '../world';
import { isDone, isOpen, type Script } from '../written/scripts';

/** All its marks are there, and no second examiner has it. */
export const isFinished = (world: World, script: Script): boolean =>
  isDone(script) &&
  !world.pieces.some(({ scriptId, marks }) => scriptId === script.id && marks === null);

/** It lies with the teachers. */
export const isWaiting = (world: World, script: Script): boolean =>
  !isOpen(script) && !isFinished(world, script);
