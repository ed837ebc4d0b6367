import { chromium } from '@playwright/test';
import { build } from 'vite';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';
import { noteLongTasks } from './long_tasks';
import { addressOf, serve } from './serve';

/**
 * Whether an explanation with 80 formulas ever holds up the page for more than 50 ms, from the tap
 * that opens it until all of it is there, with the processor slowed to a cheap phone's.
 */
const ROUNDS = 9;

const GALLERY = '.cache/bench_gallery';
await build({ mode: 'gallery', logLevel: 'warn', build: { outDir: `../${GALLERY}` } });
const gallery = await serve(GALLERY);
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const longest: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  const page = await browser.newPage({ viewport: { width: 360, height: 740 } });
  await page.goto(addressOf(gallery));
  // What has just come takes no press by hand.
  await page.getByRole('button', { name: 'লম্বা ব্যাখ্যা', exact: true }).dispatchEvent('click');
  const open = page.getByRole('button', { name: 'ব্যাখ্যা', exact: true });
  await open.waitFor();
  const longestTask = await noteLongTasks(page);
  await open.dispatchEvent('click');
  await page.getByText('ধাপ ৪০').waitFor({ state: 'attached' });
  longest.push(await longestTask());
  await page.close();
}
await browser.close();
await gallery.close();

const held = median(longest);
console.log(
  `Long explanation, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  holds up the page for ${held > 0 ? `${held} ms (at most 50)` : 'less than 50 ms'} at a time`,
);
if (held > 0) process.exit(1);
