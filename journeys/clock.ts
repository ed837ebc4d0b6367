import type { Page } from '@playwright/test';

/*
 * A page whose clock stands: time passes there only when the journey says so, and no press comes too
 * late on a busy machine. What the backend and the browser itself do takes its own time all the same.
 */

/** So long, in milliseconds, what has just come takes no press. */
export const REST = 400;

/** The page's clock, which has to be installed, stands from here on. `page.clock.resume` ends it. */
export async function stopClock(page: Page): Promise<void> {
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
}

/** Resolves after the next frame that the browser draws, however late that is. */
export const frame = (page: Page): Promise<void> =>
  page.evaluate(
    () =>
      new Promise<void>((seen) => {
        const frame = new IntersectionObserver(() => {
          frame.disconnect();
          seen();
        });
        frame.observe(document.body);
      }),
  );

/**
 * What has come takes presses again. Fonts, frames and what glides in come in the machine's own time,
 * also while the clock stands: the rest begins after them, or it would be over before the client sees
 * what moved.
 */
export async function rest(page: Page): Promise<void> {
  await page.evaluate(async () => {
    await document.fonts.ready;
    for (const gliding of document.getAnimations()) {
      if (gliding.effect?.getComputedTiming().endTime !== Infinity) gliding.finish();
    }
  });
  await frame(page);
  // First the client's own frame, in which it is seen.
  await page.clock.runFor(100);
  await page.clock.runFor(REST);
}
