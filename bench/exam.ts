/*
 * Measures how an exam page performs in a slowed browser and ends with exit code 1 if any median
 * misses its budget. The client is built once, and one browser and one bare formula page serve all
 * rounds. Every round starts its own backend and browser context, signs in, opens the exam and
 * then measures taps, idle changes and scrolling in turn. The checks read the collected rounds, so
 * they can run only after the last one.
 */
import { type CDPSession, chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { addFormulaExam } from '../backend/exams/formula_exam';
import type { Question } from '../backend/questions/questions';
import { question, stayAtExam } from '../journeys/exam';
import { signIn } from '../journeys/kelvano';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';
import { addressOf, serveBare } from './serve';

/**
 * A paper of 200 questions, two formulas in each stem and one in each option, with the processor
 * slowed to a cheap phone's: opening it, answering, the clock and fast scrolling.
 */
const QUESTIONS = 200;
/**
 * With an odd number the median is a round that really happened, and two outliers of five cannot
 * decide it.
 */
const ROUNDS = 5;
const SCREENS_A_SECOND = 4;

/**
 * startBackend is given the same directory further down, so each round serves exactly this build.
 */
const CLIENT = '.cache/bench_client';
await build({ logLevel: 'warn', build: { outDir: CLIENT } });
const bare = await serveBare('bare_formulas');
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const rounds: Measures[] = [];
// One round after another: side by side they would compete for the processor and spoil each
// other's times.
for (let round = 0; round < ROUNDS; round++) rounds.push(await measure());
await browser.close();
await bare.close();

const checks = [
  check('first screenful, in times the library’s own for all formulas', 'opening', 1.2, 2),
  check('longest stretch that holds up the page after that, ms', 'held', 50),
  check('tap on an answer until it is painted, ms', 'tap', 50),
  check('changes outside the clock while it ticks', 'changes', 0),
  check('frames a second in fast scrolling', 'frames', -45),
];
// All checks have printed their line by now, so one miss does not hide the other values.
if (checks.includes(false)) process.exit(1);

interface Measures {
  /**
   * A ratio to the library's own time, while held and tap are milliseconds, changes is a count and
   * frames a rate per second.
   */
  opening: number;
  held: number;
  tap: number;
  changes: number;
  frames: number;
}

/** Compares a median with its budget: at most so much, or with a minus at least. */
function check(what: string, name: keyof Measures, budget: number, digits = 0): boolean {
  const value = median(rounds.map((round) => round[name]));
  const limit = `${budget < 0 ? 'at least' : 'at most'} ${Math.abs(budget)}`;
  console.log(`  ${value.toFixed(digits)}  ${what} (${limit})`);
  // A budget of -45 passes with 50 and fails with 40; a budget of 50 passes with 40.
  return budget < 0 ? value >= -budget : value <= budget;
}

async function measure(): Promise<Measures> {
  // A new world for each round, so no script or answer of the last round is there.
  const backend = await startBackend({ clientDir: CLIENT });
  const exam = addFormulaExam(backend.world, QUESTIONS);
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 360, height: 740 },
    hasTouch: true,
  });
  await stayAtExam(context, exam.id);
  const page = await context.newPage();
  await signIn(page, 'student');
  const start = page.getByRole('button', { name: 'বুঝেছি, পরীক্ষা শুরু করুন' });
  await start.waitFor();
  const devtools = await context.newCDPSession(page);
  // Only now, with the start button on screen, so that loading and signing in don't cost slowed
  // time.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);

  // A message to itself comes back at once, unless something holds up the page.
  await page.evaluate(`
    window.opened = 0;
    window.held = 0;
    const { port1, port2 } = new MessageChannel();
    let last = 0;
    port1.onmessage = () => {
      const now = performance.now();
      if (opened) held = Math.max(held, now - last);
      else if (painted) opened = now;
      last = now;
      port2.postMessage(null);
    };
    port2.postMessage(null);
    let painted = false;
    requestAnimationFrame(function look() {
      painted = document.querySelectorAll('.exam-foot').length > 1;
      if (!painted) requestAnimationFrame(look);
    });
  `);
  // The test tool brings its own script into the page with the first wait; that is not to count.
  await page.waitForFunction('true');
  // From this tap on, the script above looks at every frame until more than one card foot exists.
  // The first message to come through after that sets opened, and each later gap between two
  // messages may raise held.
  await start.tap();
  // Waits for the foot of every card, so held also covers the drawing of the cards that follow the
  // first screenful.
  await page.waitForFunction(`document.querySelectorAll('.exam-foot').length === ${QUESTIONS}`);
  // Both moments are on the page's own clock. Counting from the end of the latest answer with the
  // questions leaves the backend's time out.
  const [opened, held] = await page.evaluate<[number, number]>(`[
    opened - performance.getEntriesByName(
      new URL('/api/exam-events/${exam.id}/questions', location.href).href).at(-1).responseEnd,
    held,
  ]`);

  // The awaits run in this order, one by one. opened and held are already read, so the library's
  // run can't touch them. Taps need the first ten cards, and scrolling comes last because it
  // leaves them.
  const measures = {
    opening: opened / (await libraryAlone(exam.questionIds, backend.world.questions)),
    held,
    tap: await timeOfTap(page, devtools),
    changes: await changesOutsideClock(page),
    frames: await framesInScrolling(page, devtools),
  };
  await context.close();
  await backend.stop();
  return measures;
}

/** The formula library's own time for all formulas of these questions. */
async function libraryAlone(ids: number[], all: Question[]): Promise<number> {
  // Splitting "a $x$ b $y$" at the dollar signs gives five pieces, of which those at 1 and 3 are
  // formulas.
  const texts = all
    .filter(({ id }) => ids.includes(id))
    .flatMap(({ stem, options }) => [stem, ...options.map(({ text }) => text)]);
  // Every second piece stands between dollar signs.
  const formulas = texts.flatMap((text) => text.split('$').filter((_, at) => at % 2 === 1));
  // A new page each time, so formulas drawn in an earlier round are not in its memory.
  const page = await browser.newPage();
  const devtools = await page.context().newCDPSession(page);
  // The same slowing as for the exam page; without it the ratio would compare two different
  // speeds.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.goto(addressOf(bare));
  // JSON.stringify makes the list a literal in the script and escapes the backslashes that
  // formulas may contain.
  const time = await page.evaluate<number>(`millisecondsFor(${JSON.stringify(formulas)})`);
  await page.close();
  return time;
}

/** From the moment the finger leaves an option until the answer has been painted. */
async function timeOfTap(page: Page, devtools: CDPSession): Promise<number> {
  // Each touchend waits for one click and then for the frame after it. A touch without a click
  // would leave its listener behind, and the next tap would record a second, far longer time.
  await page.evaluate(`
    window.taps = [];
    addEventListener('touchend', ({ timeStamp }) => {
      const painted = () => taps.push(performance.now() - timeStamp);
      addEventListener('click', () => requestAnimationFrame(() => {
        // Right after the frame, before whatever else is waiting.
        scheduler.postTask(painted, { priority: 'user-blocking' });
      }), { once: true });
    });
  `);
  for (let number = 1; number <= 10; number++) {
    const option = question(page, number)
      .locator('.exam-rows > button')
      .nth(number % 4);
    await option.scrollIntoViewIfNeeded();
    await page.waitForTimeout(300);
    // Read after the scrolling has settled, because the box is relative to the viewport and the
    // touch goes to fixed coordinates.
    const { x, y } = (await option.boundingBox())!;
    const finger = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
      devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
    await finger('touchStart', [{ x: x + 100, y: y + 20 }]);
    await page.waitForTimeout(80);
    await finger('touchEnd', []);
    // Leaves time for the frame to be painted and its time noted, also after the last tap, before
    // taps is read.
    await page.waitForTimeout(300);
  }
  return median(await page.evaluate<number[]>('taps'));
}

async function changesOutsideClock(page: Page): Promise<number> {
  // Watches for 3.5 seconds in which the test touches nothing. The search for the clock begins at
  // the parent of the changed node, as a text node has no closest. Every record outside counts, so
  // with a budget of 0 a single one fails the round.
  return page.evaluate<number>(`new Promise((resolve) => {
    let changes = 0;
    new MutationObserver((records) => {
      for (const { target } of records) {
        if (!(target.parentElement ?? target).closest('.exam-clock')) changes++;
      }
    }).observe(document, { subtree: true, childList: true, characterData: true, attributes: true });
    setTimeout(() => resolve(changes), 3500);
  })`);
}

/** Scrolls over cards that were never in view. */
async function framesInScrolling(page: Page, devtools: CDPSession): Promise<number> {
  // Notes only frames in which the list has really moved, so a frame that brings no movement
  // lowers the rate.
  await page.evaluate(`
    window.moved = [];
    const view = document.querySelector('.exam-list').closest('.k-scroll');
    let before = view.scrollTop;
    requestAnimationFrame(function look() {
      if (view.scrollTop !== before) moved.push(performance.now());
      before = view.scrollTop;
      requestAnimationFrame(look);
    });
  `);
  // In pixels: 4 screens of 740 are 2960 a second, and the gesture covers four times that, 11840
  // pixels, in about four seconds.
  const speed = SCREENS_A_SECOND * 740;
  // Without a fling the movement ends with the gesture, so no slowing tail is counted.
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 180,
    y: 400,
    yDistance: -4 * speed,
    speed,
    gestureSourceType: 'mouse',
    preventFling: true,
  });
  // Counts the gaps between frames, one fewer than the frames: 241 frames over 4 seconds are 60 a
  // second.
  return page.evaluate<number>('(moved.length - 1) / ((moved.at(-1) - moved[0]) / 1000)');
}
