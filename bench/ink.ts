import { chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';

/**
 * A page that holds 400 strokes already, with the processor slowed to a cheap phone's: drawing on it,
 * pinching it and turning to the next one.
 */
const ROUNDS = 5;
/** A finger is felt so often, in milliseconds. */
const FELT = 8;
/** What is felt in one frame is on the screen when the next one has been drawn. */
const NEXT_FRAME = 2000 / 60;
const TWO_FRAMES = 3000 / 60;

interface Spot {
  x: number;
  y: number;
}

await build({ mode: 'gallery', logLevel: 'warn' });
const backend = await startBackend({ clientDir: '.cache/gallery' });
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const waits: number[] = [];
const frames: Record<'drawing' | 'pinching' | 'turning', number[]> = {
  drawing: [],
  pinching: [],
  turning: [],
};
for (let round = 0; round < ROUNDS; round++) await measure();
await browser.close();
await backend.stop();

const late = waits.toSorted((a, b) => a - b)[Math.floor(waits.length * 0.95)] ?? Number.NaN;
const checks = [
  check('a move until it is on the screen, median, ms', median(waits), NEXT_FRAME),
  check('the same for 95 of 100 moves, ms', late, TWO_FRAMES),
  ...Object.entries(frames).map(([what, rates]) =>
    check(`frames a second while ${what}`, median(rates), -50),
  ),
];
if (checks.includes(false)) process.exit(1);

/** At most so much, or with a minus at least. */
function check(what: string, value: number, budget: number): boolean {
  const limit = `${budget < 0 ? 'at least' : 'at most'} ${Math.abs(budget).toFixed()}`;
  console.log(`  ${value.toFixed()}  ${what} (${limit})`);
  return budget < 0 ? value >= -budget : value <= budget;
}

async function measure(): Promise<void> {
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 820, height: 1180 },
    hasTouch: true,
  });
  const page = await context.newPage();
  await page.goto('/app/');
  await page.getByRole('button', { name: 'ভরা খাতা' }).click();
  const area = page.locator('.marker-area');
  await area.click({ trial: true });
  const room = (await area.boundingBox())!;
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1500);
  await watch(page);

  /** Fingers on their way, by the part of it that is done; felt as often as a real one. */
  const move = async (time: number, ...ways: ((part: number) => Spot)[]) => {
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part: number) =>
      devtools.send('Input.dispatchTouchEvent', {
        type,
        touchPoints:
          type === 'touchEnd'
            ? []
            : ways.map((way, id) => {
                const { x, y } = way(part);
                return { x: room.x + x * room.width, y: room.y + y * room.height, id };
              }),
      });
    await touch('touchStart', 0);
    const start = performance.now();
    const sent: Promise<unknown>[] = [];
    for (let passed = 0; passed < time; passed = performance.now() - start) {
      sent.push(touch('touchMove', passed / time));
      await new Promise((done) => setTimeout(done, FELT));
    }
    await Promise.all(sent);
    await touch('touchEnd', 1);
  };

  for (let line = 0; line < 3; line++) {
    const y = 0.3 + line * 0.1;
    await page.evaluate('start()');
    await move(1000, (part) => ({ x: 0.1 + 0.8 * part, y: y + 0.03 * Math.sin(part * 30) }));
    frames.drawing.push(await page.evaluate<number>('rate()'));
    await page.waitForTimeout(300);
  }
  waits.push(...(await page.evaluate<number[]>('waits')));

  await page.evaluate('start()');
  const apart = (part: number) => 0.1 + 0.15 * Math.sin(part * Math.PI * 2) ** 2;
  await move(
    1500,
    (part) => ({ x: 0.5 - apart(part), y: 0.5 }),
    (part) => ({ x: 0.5 + apart(part), y: 0.5 }),
  );
  frames.pinching.push(await page.evaluate<number>('rate()'));
  await page.waitForTimeout(600);

  await page.evaluate('start()');
  await page.keyboard.press('ArrowRight');
  await page.waitForTimeout(600);
  frames.turning.push(await page.evaluate<number>('rate()'));
  await context.close();
}

/**
 * In the page: `waits` has the time from each move of a drawing finger until the frame was drawn that
 * shows it, and `rate()` how many frames a second showed something new since `start()`.
 */
async function watch(page: Page): Promise<void> {
  await page.evaluate(`
    window.waits = [];
    let felt = [];
    let drawn = false;
    let frames = [];
    const { style } = document.querySelector('.marker-sheet');
    let before = style.transform;
    const { fill } = CanvasRenderingContext2D.prototype;
    CanvasRenderingContext2D.prototype.fill = function (...args) {
      drawn = true;
      return fill.apply(this, args);
    };
    addEventListener('pointermove', (event) => felt.push(event.timeStamp), { capture: true });
    addEventListener('pointerdown', () => { felt = []; }, { capture: true });
    const shown = (times) => {
      for (const time of times) waits.push(performance.now() - time);
    };
    requestAnimationFrame(function look() {
      if (drawn || style.transform !== before) frames.push(performance.now());
      before = style.transform;
      if (drawn) {
        const times = felt;
        felt = [];
        drawn = false;
        // Right after the frame, before whatever else is waiting.
        scheduler.postTask(() => shown(times), { priority: 'user-blocking' });
      }
      requestAnimationFrame(look);
    });
    window.start = () => { frames = []; };
    window.rate = () => (frames.length - 1) / ((frames.at(-1) - frames[0]) / 1000);
  `);
}
