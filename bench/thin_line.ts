import { randomBytes } from 'node:crypto';
import { chromium } from '@playwright/test';
import { build, preview } from 'vite';
import { startBackend } from '../backend/backend';
import { signIn } from '../journeys/kelvano';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { firstVisit, median, SLOWER, THIN_LINE } from './first_visit';
import { addressOf, KEPT } from './serve';

/**
 * A signed-in student's first visit on a thin line until the exam's card is painted, against a bare
 * page that loads as many bytes in one script and then asks for the exams.
 */
const ROUNDS = 7;
const AT_MOST = 1.3;
const CARD = '.dashboard .state-pill';

const CLIENT = '.cache/bench_client';
await build({ logLevel: 'warn', build: { outDir: CLIENT } });
const backend = await startBackend();
// Compressed and kept by the browser, as from any web server.
const client = await preview({
  configFile: false,
  base: '/app/',
  build: { outDir: CLIENT },
  preview: {
    port: 0,
    cors: false,
    headers: KEPT,
    proxy: { '/api': backend.url },
  },
});
const address = addressOf(client);
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const page = await browser.newPage();
await page.goto(address);
await signIn(page, 'student');
const visitor = { storageState: await page.context().storageState(), line: THIN_LINE };
await page.context().close();

// The first round warms up the browser and the servers, and tells how much there is to load.
const { bytes } = await firstVisit(browser, address, CARD, visitor);
await build({
  configFile: false,
  logLevel: 'warn',
  root: 'bench/bare_exams',
  base: '/app/bare/',
  build: {
    target: 'chrome111',
    outDir: `../../${CLIENT}/bare`,
    emptyOutDir: true,
    rolldownOptions: {
      // Compressed, these letters take as many bytes as they were made of.
      output: { postBanner: `/* ${randomBytes(bytes).toString('base64url')} */` },
    },
  },
});

const homeTimes: number[] = [];
const bareTimes: number[] = [];
let bareBytes = 0;
for (let round = 0; round < ROUNDS; round++) {
  homeTimes.push((await firstVisit(browser, address, CARD, visitor)).time);
  const bare = await firstVisit(browser, `${address}bare/`, '.exams', visitor);
  bareTimes.push(bare.time);
  bareBytes = bare.bytes;
}
await browser.close();
await client.close();
await backend.stop();

const ratio = median(homeTimes) / median(bareTimes);
console.log(
  `First visit on a thin line, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  exam's card at home ${median(homeTimes).toFixed(0)} ms for ${(bytes / 1000).toFixed(0)} kB, ` +
    `alone ${median(bareTimes).toFixed(0)} ms for ${(bareBytes / 1000).toFixed(0)} kB\n` +
    `  ratio ${ratio.toFixed(2)} (at most ${AT_MOST})`,
);
if (ratio > AT_MOST) process.exit(1);
