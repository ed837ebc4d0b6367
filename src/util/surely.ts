import { withLimit } from './failure';

/** Longer than this nobody waits to hear whether a change has worked. */
const LIMIT = 15_000;

/**
 * Does what can be done only once. Where that fails, or only its answer is lost, `read` tells whether it
 * has worked, and answers in its place.
 */
export async function surely<Reply, Now>(
  work: () => Promise<Reply>,
  read: () => Promise<Now>,
  hasWorked: (now: Now) => boolean,
): Promise<Reply | Now> {
  try {
    return await work();
  } catch (failure) {
    const now = await withLimit(read(), LIMIT).catch(() => null);
    if (now === null || !hasWorked(now)) throw failure;
    return now;
  }
}
