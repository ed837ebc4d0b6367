import { withLimit } from '../../util/failure';

/** How long a page waits for a script to be released, in milliseconds. */
const PATIENCE = 5000;

let releasing: Promise<unknown> = Promise.resolve();

/** A teacher has left a script. The others can't have it until `release` has ended. */
export function noteRelease(release: Promise<unknown>): void {
  releasing = release;
}

/**
 * Resolves once the script that was left last is released. Pages wait for it before they ask for scripts
 * or counts.
 */
export const scriptsReleased = (): Promise<unknown> =>
  withLimit(releasing, PATIENCE).catch(() => {});
