let signal: AbortSignal | undefined;

/**
 * Runs `work`. What it asks the backend for at once, and what only reads, is given up as soon as the signal
 * says that nobody waits for it any more: on a thin line it would hold up what is asked for next.
 */
export function waitingFor<T>(until: AbortSignal | undefined, work: () => T): T {
  const before = signal;
  signal = until;
  try {
    return work();
  } finally {
    signal = before;
  }
}

/** For who keeps the answer for others too: nobody gives it up. */
export const forOthersToo = <T>(work: () => T): T => waitingFor(undefined, work);

/** Says when nobody waits any more for what is asked now. */
export const waitedFor = (): AbortSignal | undefined => signal;
