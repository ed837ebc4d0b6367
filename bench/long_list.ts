import { type CDPSession, chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';

/**
 * A list of 20,000 questions full of formulas of which 500 have been loaded, with the processor slowed to
 * a cheap phone's: fast scrolling, another filter, and selecting all of them.
 */
const LOADED = 500;
const ROUNDS = 5;
const HEIGHT = 740;
const SCREENS_A_SECOND = 4;

await build({ mode: 'gallery', logLevel: 'warn' });
const backend = await startBackend({ clientDir: '.cache/gallery' });
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

interface Measures {
  frames: number;
  back: number;
  filter: number;
  selecting: number;
}

const rounds: Measures[] = [];
for (let round = 0; round < ROUNDS; round++) rounds.push(await measure());
await browser.close();
await backend.stop();

const checks = [
  check('frames a second in fast scrolling over cards that were never seen', 'frames', -45),
  check('the same back over them', 'back', -45),
  check('from a filter’s reply until its first cards are painted, ms', 'filter', 100),
  check('from the press that selects all until that is painted, ms', 'selecting', 200),
];
if (checks.includes(false)) process.exit(1);

/** Compares a median with its budget: at most so much, or with a minus at least. */
function check(what: string, name: keyof Measures, budget: number): boolean {
  const value = median(rounds.map((round) => round[name]));
  const limit = `${budget < 0 ? 'at least' : 'at most'} ${Math.abs(budget)}`;
  console.log(`  ${value.toFixed()}  ${what} (${limit})`);
  return budget < 0 ? value >= -budget : value <= budget;
}

async function measure(): Promise<Measures> {
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 360, height: HEIGHT },
    hasTouch: true,
  });
  const page = await context.newPage();
  await page.goto('/app/');
  await page.getByRole('button', { name: 'বিশ হাজার প্রশ্ন' }).click();
  const more = page.getByRole('button', { name: 'আরও লোড করুন' });
  for (let loaded = 20; loaded < LOADED; loaded += 20) {
    await more.dispatchEvent('click');
    await page
      .locator(`[aria-setsize="${loaded + 20}"]`)
      .first()
      .waitFor();
  }
  // Who has loaded so many has been there for a while.
  await page.waitForTimeout(10_000);
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);

  const frames = await framesInScrolling(page, devtools, 1);
  const back = await framesInScrolling(page, devtools, -1);
  const selecting = await untilPainted(page, 'সব', '[aria-pressed="true"].k-press', 'click');
  await page.waitForTimeout(500);
  const filter = await untilPainted(page, 'গণিত', '[aria-setsize="20"]', 'reply');
  await context.close();
  return { frames, back, filter, selecting };
}

/** From a press, or from the reply that follows it, until something is painted that was not there. */
async function untilPainted(
  page: Page,
  button: string,
  selector: string,
  from: 'click' | 'reply',
): Promise<number> {
  return page.evaluate<number>(`new Promise((resolve) => {
    performance.clearMarks();
    const pressed = [...document.querySelectorAll('button')].find(
      ({ textContent }) => textContent === '${button}');
    const start = performance.now();
    pressed.click();
    requestAnimationFrame(function look() {
      if (!document.querySelector('${selector}')) return requestAnimationFrame(look);
      const reply = performance.getEntriesByName('reply').at(-1)?.startTime;
      // Right after the frame, before whatever else is waiting.
      scheduler.postTask(() => resolve(performance.now() - ('${from}' === 'reply' ? reply : start)),
        { priority: 'user-blocking' });
    });
  })`);
}

/** Down or up, so fast that a card is in sight for a quarter of a second. */
async function framesInScrolling(page: Page, devtools: CDPSession, way: 1 | -1): Promise<number> {
  await page.evaluate(`
    window.moved = [];
    cancelAnimationFrame(window.looking);
    {
      const view = document.querySelector('.k-light-list').closest('.k-scroll');
      let before = view.scrollTop;
      window.looking = requestAnimationFrame(function look() {
        if (view.scrollTop !== before) moved.push(performance.now());
        before = view.scrollTop;
        window.looking = requestAnimationFrame(look);
      });
    }
  `);
  const speed = SCREENS_A_SECOND * HEIGHT;
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 180,
    y: 500,
    yDistance: -4 * speed * way,
    speed,
    gestureSourceType: 'mouse',
    preventFling: true,
  });
  return page.evaluate<number>('(moved.length - 1) / ((moved.at(-1) - moved[0]) / 1000)');
}
