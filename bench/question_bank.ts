/*
 * Builds the client, fills a backend with generated questions and drives a phone-sized touch
 * browser through the question bank. Every round opens its own browser context, loads the cards at
 * full speed, slows the processor and brings back four numbers. Once all rounds are over and the
 * browser and backend have stopped, the median of each number is held against its budget, and one
 * miss makes the process exit with status 1. The timing itself happens in scripts run inside the
 * page, so the trip between this process and the browser is not counted.
 */
import { type CDPSession, chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { addManyQuestions } from '../backend/questions/many_questions';
import { signIn } from '../journeys/kelvano';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';

/**
 * The console's question bank with 20,000 questions full of formulas, of which 500 have been loaded, with
 * the processor slowed to a cheap phone's: fast scrolling, selecting all of them, and another filter.
 */
const QUESTIONS = 20_000;
const LOADED = 500;
const ROUNDS = 5;
const HEIGHT = 740;
const SCREENS_A_SECOND = 4;

const CLIENT = '.cache/bench_client';
await build({ logLevel: 'warn', build: { outDir: CLIENT } });
const backend = await startBackend({ clientDir: CLIENT });
addManyQuestions(backend.world, QUESTIONS);
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

interface Measures {
  frames: number;
  back: number;
  selecting: number;
  filter: number;
}

const rounds: Measures[] = [];
for (let round = 0; round < ROUNDS; round++) rounds.push(await measure());
await browser.close();
await backend.stop();

/**
 * All four checks run before the exit is decided, so each figure is printed even when an earlier
 * one falls short.
 */
const checks = [
  check('frames a second in fast scrolling over cards that were never seen', 'frames', -45),
  check('the same back over them', 'back', -45),
  check('from the press that selects all until that is painted, ms', 'selecting', 200),
  check('from a filter’s reply until its first cards are painted, ms', 'filter', 100),
];
if (checks.includes(false)) process.exit(1);

/** Compares a median with its budget: at most so much, or with a minus at least. */
function check(what: string, name: keyof Measures, budget: number): boolean {
  const value = median(rounds.map((round) => round[name]));
  const limit = `${budget < 0 ? 'at least' : 'at most'} ${Math.abs(budget)}`;
  console.log(`  ${value.toFixed()}  ${what} (${limit})`);
  // With a budget of -45 a median of 45 passes; with 200, so does 200. The unrounded value counts:
  // 44.6 is printed as 45 and still fails.
  return budget < 0 ? value >= -budget : value <= budget;
}

async function measure(): Promise<Measures> {
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 360, height: HEIGHT },
    hasTouch: true,
  });
  const page = await context.newPage();
  await signIn(page, 'administrator');
  await page.locator('[data-key="admin-menu-2"]').dispatchEvent('click');
  await page.locator('[data-key="admin-sub-10"]').dispatchEvent('click');
  const more = page.getByRole('button', { name: 'আরও লোড করুন' });
  // The first 20 cards are there already, so 24 presses lead from 40 to 500. Waiting for each
  // count keeps the presses from running ahead of the list.
  for (let loaded = 40; loaded <= LOADED; loaded += 20) {
    await more.dispatchEvent('click');
    await page.locator(`[aria-setsize="${loaded}"]`).first().waitFor();
    // The button rests after its work.
    await page.waitForTimeout(500);
  }
  await page.getByRole('button', { name: 'নির্বাচন' }).click();
  const devtools = await context.newCDPSession(page);
  // Slowed only now, so that signing in and loading take no longer than they must. It is not
  // undone, as the context is closed after the round.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);

  const frames = await framesInScrolling(page, devtools, 1);
  const back = await framesInScrolling(page, devtools, -1);
  // The script compares the button's whole text, so the number in it must be the count that was
  // loaded.
  const selecting = await untilPainted(page, `সব (${LOADED})`, '.k-press[aria-pressed="true"]');
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: /^মান/ }).click();
  // The menu has to be open by the end of this pause: the script looks for its item once and does
  // not wait.
  await page.waitForTimeout(500);
  // The list had 500 cards before, so a set size of 20 can only come from the new filter.
  const filter = await untilPainted(page, 'কঠিন', '[aria-setsize="20"]', '/api/admin/questions?');
  await context.close();
  return { frames, back, selecting, filter };
}

/** From a press, or from the end of the request that follows it, until this has been painted. */
async function untilPainted(
  page: Page,
  button: string,
  selector: string,
  request?: string,
): Promise<number> {
  // Older request timings are cleared first, so that an earlier call to the same address is not
  // taken for the reply. A missing button rejects the promise, while a selector that never matches
  // leaves it waiting.
  return page.evaluate<number>(`new Promise((resolve) => {
    performance.clearResourceTimings();
    const pressed = [...document.querySelectorAll('button, [role=menuitemradio]')].find(
      ({ textContent }) => textContent === ${JSON.stringify(button)});
    const start = performance.now();
    pressed.click();
    requestAnimationFrame(function look() {
      if (!document.querySelector(${JSON.stringify(selector)})) return requestAnimationFrame(look);
      // Right after the frame, before whatever else is waiting.
      scheduler.postTask(() => {
        const reply = performance.getEntriesByType('resource').findLast(
          ({ name }) => name.includes(${JSON.stringify(request ?? 'no request')}));
        resolve(performance.now() - (reply?.responseEnd ?? start));
      }, { priority: 'user-blocking' });
    });
  })`);
}

/** Down or up, so fast that a card is in sight for a quarter of a second. */
async function framesInScrolling(page: Page, devtools: CDPSession, way: 1 | -1): Promise<number> {
  // The second run stops the first run's watcher, which would otherwise note every moving frame
  // twice. The braces keep `view` and `before` local to one run.
  await page.evaluate(`
    cancelAnimationFrame(window.looking);
    window.moved = [];
    {
      const view = document.querySelector('[data-key="long-list"]').closest('.k-scroll');
      let before = view.scrollTop;
      window.looking = requestAnimationFrame(function look() {
        if (view.scrollTop !== before) moved.push(performance.now());
        before = view.scrollTop;
        window.looking = requestAnimationFrame(look);
      });
    }
  `);
  // 4 × 740 is 2,960 pixels a second, and the gesture covers four times that, so it lasts about
  // four seconds. A negative distance scrolls down.
  const speed = SCREENS_A_SECOND * HEIGHT;
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 180,
    y: 500,
    yDistance: -4 * speed * way,
    speed,
    gestureSourceType: 'mouse',
    preventFling: true,
  });
  // Times are one more than the gaps between them: 181 times across 4,000 ms make 45 frames a
  // second.
  return page.evaluate<number>('(moved.length - 1) / ((moved.at(-1) - moved[0]) / 1000)');
}
