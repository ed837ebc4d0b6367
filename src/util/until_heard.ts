/** A first answer that takes longer may be lost; after that, lines need time. */
const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 30_000;

/**
 * Asks again and again, until `ask` answers that it has heard something, or nobody wants to know any more.
 * A request that hangs doesn't hold up the next one, and may still be the one that hears.
 */
export const untilHeard = (ask: () => Promise<boolean>, isWanted: () => boolean): Promise<void> =>
  new Promise((resolve) => {
    let pause = FIRST_PAUSE;
    let timer: ReturnType<typeof setTimeout>;
    const end = () => {
      clearTimeout(timer);
      resolve();
    };
    const next = () => {
      if (!isWanted()) return end();
      timer = setTimeout(next, pause);
      pause = Math.min(pause * 2, LONGEST_PAUSE);
      void ask().then((isHeard) => isHeard && end());
    };
    next();
  });
