import { withLimit } from '../../util/failure';

/** So long somebody waits for a script that is on its way back. */
const PATIENCE = 5000;

let leaving: Promise<unknown> = Promise.resolve();

/** A teacher has left a script: until `back` ends the others can't have it. */
export function noteRelease(back: Promise<unknown>): void {
  leaving = back;
}

/** Whichever page asks for scripts or counts waits for the one that was left last. */
export const scriptsReleased = (): Promise<unknown> => withLimit(leaving, PATIENCE).catch(() => {});
