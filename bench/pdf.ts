import { chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { libraryDocument, storedFile } from '../backend/documents/library';
import { pdfFile } from '../backend/documents/pdf_file';
import { scan } from '../backend/documents/scan';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';
import { addressOf, KEPT, serveBare } from './serve';

/**
 * A scan of 300 pages that the device has already, with the processor slowed to a cheap phone's: its
 * first page against the library alone, what is held in memory, and scrolling over drawn pages.
 */
const PAGES = 300;
const ROUNDS = 5;
const ID = 300;

const GALLERY = '.cache/bench_gallery';
await build({ mode: 'gallery', logLevel: 'warn', build: { outDir: `../${GALLERY}` } });
const bare = await serveBare('bare_pdf', KEPT);
const backend = await startBackend({ clientDir: GALLERY });
// A scanner's usual 150 points an inch.
const file = pdfFile(Array.from({ length: PAGES }, (_, at) => scan(at, 1240)));
backend.world.documents.push(
  libraryDocument({
    id: ID,
    kind: 'pdf',
    title: 'Scan',
    file: storedFile('application/pdf', () => file),
    createdAt: 0,
  }),
);
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

/** Its pages are 340 pixels wide. */
const phone = { viewport: { width: 360, height: 740 }, hasTouch: true };
const context = await browser.newContext(phone);
const bareContext = await browser.newContext(phone);
const page = await context.newPage();
const devtools = await context.newCDPSession(page);
const address = `${backend.url}/api/doc-files/${ID}`;

const ours: number[] = [];
const alone: number[] = [];
for (let round = 0; round <= ROUNDS; round++) {
  const times = [await firstPage(), await libraryAlone()];
  // The first round fetches the file, and warms up the browser.
  if (round === 0) continue;
  ours.push(times[0]!);
  alone.push(times[1]!);
}
const held = await mostHeld(page);
const frames = await framesInScrolling();
await browser.close();
await bare.close();
await backend.stop();

const ratio = median(ours) / median(alone);
console.log(
  `A PDF of ${PAGES} scanned pages, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  first page ${median(ours).toFixed(0)} ms, the library alone ${median(alone).toFixed(0)} ms\n` +
    `  ratio ${ratio.toFixed(2)} (at most 1.3)\n` +
    `  ${held}  pages held at once (at most 6)\n` +
    `  ${frames.toFixed(0)}  frames a second while scrolling over drawn pages (at least 45)`,
);
if (ratio > 1.3 || held > 6 || frames < 45) process.exit(1);

/** From the moment that the view stands there until its first page has been painted. */
async function firstPage(): Promise<number> {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await page.goto(`${backend.url}/app/?pdf=${address}`);
  const open = page.getByRole('button', { name: 'পিডিএফ', exact: true });
  await open.waitFor();
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);
  await page.evaluate(`
    void (window.painted = new Promise((resolve) => {
      let begun;
      requestAnimationFrame(function look() {
        if (document.querySelector('.pdf-view')) begun ??= performance.now();
        if (!document.querySelector('.pdf-page canvas')) requestAnimationFrame(look);
        else setTimeout(() => resolve(performance.now() - begun));
      });
    }));
  `);
  await open.click();
  return page.evaluate<number>('painted');
}

/** In a browser that has the library already, as it has in the client. */
async function libraryAlone(): Promise<number> {
  const page = await bareContext.newPage();
  await page.goto(addressOf(bare));
  const devtools = await bareContext.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);
  const time = await page.evaluate<number>(`millisecondsFor('${address}', 340)`);
  await page.close();
  return time;
}

/** The most pages that hold a drawing at a time, on the way through the whole document. */
async function mostHeld(page: Page): Promise<number> {
  let most = 0;
  for (let part = 0; part <= 1; part += 0.04) {
    await page.evaluate(`{
      const view = document.querySelector('.pdf-scroll');
      view.scrollTop = ${part} * view.scrollHeight;
    }`);
    await page.waitForTimeout(250);
    const now = await page.evaluate<number>(
      `document.querySelectorAll('.pdf-page:has(canvas)').length`,
    );
    most = Math.max(most, now);
  }
  return most;
}

/** Down and up again over two pages, and what stands beside them. */
async function framesInScrolling(): Promise<number> {
  await page.evaluate(`document.querySelector('.pdf-scroll').scrollTop = 20_000`);
  await page.waitForTimeout(4000);
  const rounds: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.evaluate(`{
      const moved = (window.moved = []);
      const view = document.querySelector('.pdf-scroll');
      let before = view.scrollTop;
      requestAnimationFrame(function look() {
        if (view.scrollTop !== before) moved.push(performance.now());
        before = view.scrollTop;
        if (moved === window.moved) requestAnimationFrame(look);
      });
    }`);
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 400,
      yDistance: round % 2 ? 450 : -450,
      speed: 900,
      gestureSourceType: 'mouse',
      preventFling: true,
    });
    rounds.push(
      await page.evaluate<number>('(moved.length - 1) / ((moved.at(-1) - moved[0]) / 1000)'),
    );
    // What came near is drawn meanwhile.
    await page.waitForTimeout(1500);
  }
  return median(rounds);
}
