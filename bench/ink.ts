import { chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';

/**
 * A page that holds 400 strokes already, with the processor slowed to a cheap phone's: drawing on it,
 * pinching it and turning to the next one. A bare page under the same hands tells what the machine can
 * do in the same minute.
 */
const ROUNDS = 5;
/** A finger is felt so often, in milliseconds. */
const FELT = 8;
/** What is felt in one frame is on the screen when the next one has been drawn. */
const NEXT_FRAME = 2000 / 60;
const TWO_FRAMES = 3000 / 60;
/** Where the bare page misses a budget as well, the ink may be so much slower than that one. */
const SLOWER_THAN_BARE = 1.25;

/** A line under one finger, and a sheet that two fingers enlarge and a key slides in. */
const BARE = `
  <style>
    .marker-area { position: fixed; inset: 0; overflow: hidden; touch-action: none; }
    .marker-sheet { height: 100%; background: linear-gradient(#fff, #ccc); will-change: transform; }
    canvas { position: absolute; inset: 0; }
  </style>
  <div class="marker-area">
    <div class="marker-sheet"></div>
    <canvas width="820" height="1180"></canvas>
  </div>
  <script>
    const area = document.querySelector('.marker-area');
    const { style } = document.querySelector('.marker-sheet');
    const canvas = document.querySelector('canvas').getContext('2d');
    const fingers = new Map();
    let line = [];
    area.onpointerdown = (event) => {
      fingers.set(event.pointerId, event.clientX);
      line = [];
    };
    area.onpointerup = (event) => fingers.delete(event.pointerId);
    area.onpointermove = ({ pointerId, clientX, clientY }) => {
      if (!fingers.has(pointerId)) return;
      fingers.set(pointerId, clientX);
      const [a, b] = fingers.values();
      if (b !== undefined) {
        style.transform = 'scale(' + Math.abs(a - b) / 160 + ')';
        return;
      }
      line.push([clientX, clientY]);
      canvas.clearRect(0, 0, 820, 1180);
      canvas.beginPath();
      for (const [x, y] of line) canvas.lineTo(x, y);
      for (const [x, y] of line.toReversed()) canvas.lineTo(x, y + 3);
      canvas.fill();
    };
    onkeydown = () => {
      let start;
      requestAnimationFrame(function slide(now) {
        start ??= now;
        const left = 1 - Math.min(1, (now - start) / 240);
        style.transform = 'translateY(' + 300 * left ** 3 + 'px)';
        if (left > 0) requestAnimationFrame(slide);
      });
    };
  </script>`;

interface Spot {
  x: number;
  y: number;
}

await build({ mode: 'gallery', logLevel: 'warn' });
const backend = await startBackend({ clientDir: '.cache/gallery' });
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

interface Measures {
  /** From each move of a finger until it is on the screen. */
  waits: number[];
  drawing: number[];
  pinching: number[];
  turning: number[];
}

const noMeasures = (): Measures => ({ waits: [], drawing: [], pinching: [], turning: [] });
const ink = noMeasures();
const bare = noMeasures();
for (let round = 0; round < ROUNDS; round++) {
  await measure(ink, async (page) => {
    await page.goto('/app/');
    // What has just come takes no press by hand.
    await page.getByRole('button', { name: 'ভরা খাতা' }).dispatchEvent('click');
  });
  await measure(bare, (page) => page.setContent(BARE));
}
await browser.close();
await backend.stop();

const late = ({ waits }: Measures) =>
  waits.toSorted((a, b) => a - b)[Math.floor(waits.length * 0.95)] ?? Number.NaN;
const checks = [
  check('a move until it is on the screen, median, ms', ({ waits }) => median(waits), NEXT_FRAME),
  check('the same for 95 of 100 moves, ms', late, TWO_FRAMES),
  check('frames a second while drawing', ({ drawing }) => median(drawing), -50),
  check('frames a second while pinching', ({ pinching }) => median(pinching), -50),
  check('frames a second while turning', ({ turning }) => median(turning), -50),
];
if (checks.includes(false)) process.exit(1);

/** At most so much, or with a minus at least. */
function check(what: string, read: (measures: Measures) => number, budget: number): boolean {
  const [value, least] = [read(ink), read(bare)];
  const limit = `${budget < 0 ? 'at least' : 'at most'} ${Math.abs(budget).toFixed()}`;
  console.log(`  ${value.toFixed()}  ${what} (${limit}; a bare page ${least.toFixed()})`);
  return budget < 0
    ? value >= Math.min(-budget, least / SLOWER_THAN_BARE)
    : value <= Math.max(budget, least * SLOWER_THAN_BARE);
}

async function measure(measures: Measures, open: (page: Page) => Promise<unknown>): Promise<void> {
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 820, height: 1180 },
    hasTouch: true,
  });
  const page = await context.newPage();
  await open(page);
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
    measures.drawing.push(await page.evaluate<number>('rate()'));
    await page.waitForTimeout(300);
  }
  measures.waits.push(...(await page.evaluate<number[]>('waits')));

  await page.evaluate('start()');
  const apart = (part: number) => 0.1 + 0.15 * Math.sin(part * Math.PI * 2) ** 2;
  await move(
    1500,
    (part) => ({ x: 0.5 - apart(part), y: 0.5 }),
    (part) => ({ x: 0.5 + apart(part), y: 0.5 }),
  );
  measures.pinching.push(await page.evaluate<number>('rate()'));
  await page.waitForTimeout(600);

  await page.evaluate('start()');
  await page.keyboard.press('ArrowRight');
  await page.waitForTimeout(600);
  measures.turning.push(await page.evaluate<number>('rate()'));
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
