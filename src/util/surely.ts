import { HttpFailure, withLimit } from './failure';
import { isRefused } from './sure_request';

/** Longer than this nobody waits to hear whether a change has worked. */
const LIMIT = 15_000;

/** What was tried last without anybody hearing of it. */
const unheard = new Set<string>();

/**
 * Sets a record to something, which does no harm when it is done twice, or is taken only once, like a code.
 * Where the answer is lost, `read` tells whether it has worked, and answers in its place. A plain no is a
 * no; only after a try that nobody heard of may it mean that one. `about` names the record. `limit` is null
 * where `read` does something itself, like signing in: that is waited for to its end.
 */
export async function surely<Reply, Now>(
  about: string,
  work: () => Promise<Reply>,
  read: () => Promise<Now>,
  hasWorked: (now: Now) => boolean,
  limit: number | null = LIMIT,
): Promise<Reply | Now> {
  try {
    const reply = await work();
    unheard.delete(about);
    return reply;
  } catch (failure) {
    if (isRefused(failure) && !unheard.has(about)) throw failure;
    unheard.add(about);
    const reading = read();
    const now = await (limit === null ? reading : withLimit(reading, limit)).catch(() => null);
    if (now === null) throw failure;
    if (hasWorked(now)) {
      unheard.delete(about);
      return now;
    }
    throw failure;
  }
}

/**
 * Deletes a record. Where it isn't there any more it counts as deleted: the answer of an earlier try may have
 * been lost, or somebody else was sooner.
 */
export async function surelyDelete(work: () => Promise<unknown>): Promise<void> {
  try {
    await work();
  } catch (failure) {
    if (!(failure instanceof HttpFailure && failure.status === 404)) throw failure;
  }
}
