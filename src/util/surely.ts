import { withLimit } from './failure';
import { isRefused } from './sure_request';

/** Longer than this nobody waits to hear whether a change has worked. */
const LIMIT = 15_000;

/** What was tried last without anybody hearing of it. */
const unheard = new Set<string>();

/**
 * Sets a record to something, which does no harm when it is done twice. Where the answer is lost, `read`
 * tells whether it has worked, and answers in its place. A plain no is a no; only after a try that nobody
 * heard of may it mean that one. `about` names the record.
 */
export async function surely<Reply, Now>(
  about: string,
  work: () => Promise<Reply>,
  read: () => Promise<Now>,
  hasWorked: (now: Now) => boolean,
): Promise<Reply | Now> {
  try {
    const reply = await work();
    unheard.delete(about);
    return reply;
  } catch (failure) {
    if (isRefused(failure) && !unheard.has(about)) throw failure;
    unheard.add(about);
    const now = await withLimit(read(), LIMIT).catch(() => null);
    if (now === null) throw failure;
    if (hasWorked(now)) {
      unheard.delete(about);
      return now;
    }
    throw failure;
  }
}
