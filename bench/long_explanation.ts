import { chromium } from '@playwright/test';
import { build, preview } from 'vite';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { SLOWER } from './first_visit';
import { noteLongTasks } from './long_tasks';

/**
 * Whether an explanation with 80 formulas ever holds up the page for more than 50 ms, from the tap
 * that opens it until all of it is there, with the processor slowed to a cheap phone's.
 */
const ROUNDS = 9;

const GALLERY = '.cache/bench_gallery';
await build({ mode: 'gallery', logLevel: 'warn', build: { outDir: `../${GALLERY}` } });
const gallery = await preview({
  configFile: false,
  base: '/app/',
  build: { outDir: GALLERY },
  preview: { port: 0 },
});
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const longest: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  const page = await browser.newPage({ viewport: { width: 360, height: 740 } });
  await page.goto(gallery.resolvedUrls?.local[0] ?? '');
  await page.getByRole('button', { name: 'লম্বা ব্যাখ্যা', exact: true }).click();
  const open = page.getByRole('button', { name: 'ব্যাখ্যা', exact: true });
  await open.waitFor();
  const longestTask = await noteLongTasks(page);
  await open.click();
  await page.getByText('ধাপ ৪০').waitFor({ state: 'attached' });
  longest.push(await longestTask());
  await page.close();
}
await browser.close();
await gallery.close();

const median = longest.toSorted((a, b) => a - b)[Math.floor(ROUNDS / 2)]!;
console.log(
  `Long explanation, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  holds up the page for ${median > 0 ? `${median} ms (at most 50)` : 'less than 50 ms'} at a time`,
);
if (median > 0) process.exit(1);
