import type { Page } from '@playwright/test';

/**
 * How a journey waits where it is about time itself, as with a second press: never by its own clock. A
 * busy machine draws late, and would have part of that time already behind it.
 *
 * Where something has to be in time, the page's clock stands: time passes there only when the journey
 * says so. What the backend and the browser itself do takes its own time all the same.
 */

/** Stays on the page for `time` milliseconds after all that is there by now has been drawn. */
export async function stay(page: Page, time: number): Promise<void> {
  await page.evaluate(nextFrame);
  await page.evaluate((time) => new Promise((end) => setTimeout(end, time)), time);
}

/** What glides in, and takes no press meanwhile, is there at once. */
export const comeIn = (page: Page): Promise<void> => page.evaluate(endGliding);

function endGliding(): void {
  for (const gliding of document.getAnimations()) {
    if (gliding.effect?.getComputedTiming().endTime !== Infinity) gliding.finish();
  }
}

/**
 * The page's clock, which has to be installed, stands from here on, after so many milliseconds more.
 * `page.clock.resume` ends it.
 */
export async function stopClock(page: Page, after = 1000): Promise<void> {
  // Told of a time by a clock that runs, the driver could come too late for it on a busy machine.
  const now = await page.evaluate<number>(
    '__pwClock.controller.pauseAt(__pwClock.controller.now()).then(() => __pwClock.controller.now())',
  );
  await page.clock.pauseAt(now + after);
}

/**
 * Time passes where the clock stands, and a frame is drawn; resolves with what the expression finds there
 * then. `page.clock.runFor` has every later start of the page go through all its calls again: after
 * thousands of them a start takes seconds.
 */
export const pass = <R>(page: Page, time: number, expression = 'undefined'): Promise<R> =>
  page.evaluate(`${run(time)}.then(() => ${expression})`);

/** Time passes in small steps where the clock stands, until this is so and drawn: it is still new then. */
export async function passUntil(page: Page, isSo: () => Promise<boolean>): Promise<void> {
  while (!(await isSo())) await pass(page, 20);
  await pass(page, 20);
}

const run = (time: number) => `__pwClock.controller.runFor(${time}).then(${nextFrame})`;

/** Runs in the browser, and resolves after the next frame that it draws, however late that is. */
const nextFrame = () =>
  new Promise<void>((seen) => {
    const frame = new IntersectionObserver(() => {
      frame.disconnect();
      seen();
    });
    frame.observe(document.body);
  });

/**
 * What has come takes presses again. Fonts, frames and what glides in come in the machine's own time,
 * also while the clock stands: the rest begins after them, or it would be over before the client sees
 * what moved.
 */
export const rest = (page: Page): Promise<void> =>
  // First the client's own frame, in which it is seen.
  page.evaluate(
    `document.fonts.ready.then(${endGliding}).then(${nextFrame}).then(() => ${run(100)}).then(() => ${run(400)})`,
  );
