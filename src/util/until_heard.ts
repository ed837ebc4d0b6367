import { Retry } from './retry';

/**
 * Asks again and again, until `ask` answers that it has heard something, or nobody wants to know any more.
 * A request that hangs doesn't hold up the next one, and may still be the one that hears.
 */
export const untilHeard = (ask: () => Promise<boolean>, isWanted: () => boolean): Promise<void> =>
  new Promise((resolve) => {
    const end = () => {
      retry.stop();
      resolve();
    };
    const next = () => {
      if (!isWanted()) return end();
      retry.later();
      void ask().then((isHeard) => isHeard && end());
    };
    const retry = new Retry(next);
    next();
  });
