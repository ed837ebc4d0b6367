import { type Browser, chromium } from '@playwright/test';
import { build, type PreviewServer, preview } from 'vite';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';

/**
 * Cold start to the sign-in screen, against a page that only mounts React: in the same run, in
 * turns, with the processor slowed to a cheap phone's.
 */
const ROUNDS = 15;
const SLOWER = 4;
const AT_MOST = 1.5;

const BARE = '.cache/bare_react';
await build({ logLevel: 'warn' });
await build({
  configFile: false,
  logLevel: 'warn',
  root: 'bench/bare_react',
  base: '/app/',
  build: { target: 'chrome111', outDir: `../../${BARE}`, emptyOutDir: true },
});

const serve = (outDir: string) =>
  preview({ configFile: false, base: '/app/', build: { outDir }, preview: { port: 0 } });
const client = await serve('dist');
const bare = await serve(BARE);
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const signInTimes: number[] = [];
const bareTimes: number[] = [];
for (let round = 0; round <= ROUNDS; round++) {
  const signIn = await millisecondsTo(browser, client, 'input[type=password]');
  const react = await millisecondsTo(browser, bare, '.mounted');
  // The first round warms up the browser and the servers.
  if (round > 0) {
    signInTimes.push(signIn);
    bareTimes.push(react);
  }
}

await browser.close();
await Promise.all([client.close(), bare.close()]);

const ratio = median(signInTimes) / median(bareTimes);
console.log(
  `Cold start, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  sign-in screen ${median(signInTimes).toFixed(0)} ms, React alone ${median(bareTimes).toFixed(0)} ms\n` +
    `  ratio ${ratio.toFixed(2)} (at most ${AT_MOST})`,
);
if (ratio > AT_MOST) process.exit(1);

/** From the start of the navigation until an element has been painted; nothing is in a cache. */
async function millisecondsTo(browser: Browser, server: PreviewServer, selector: string) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  // What a frame's callback finds is painted when the next task runs.
  await page.addInitScript(`
    window.painted = new Promise((resolve) => {
      requestAnimationFrame(function look() {
        if (!document.querySelector('${selector}')) requestAnimationFrame(look);
        else setTimeout(() => resolve(performance.now()));
      });
    });
  `);
  await page.goto(server.resolvedUrls?.local[0] ?? '');
  const time = await page.evaluate<number>('painted');
  await context.close();
  return time;
}

function median(times: number[]): number {
  return times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? Number.NaN;
}
