import { chromium } from '@playwright/test';
import { build, type PreviewServer } from 'vite';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { firstVisit, median, SLOWER } from './first_visit';
import { addressOf, serve, serveBare } from './serve';

/**
 * Cold start to the sign-in screen, against a page that only mounts React: in the same run, in
 * turns, with the processor slowed to a cheap phone's. What counts is how long the main thread was at
 * work: the clock says something else each time.
 */
const ROUNDS = 15;
const AT_MOST = 1.6;

await build({ logLevel: 'warn' });
const client = await serve('dist');
const bare = await serveBare('bare_react');
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });

const signInTimes: number[] = [];
const bareTimes: number[] = [];
for (let round = 0; round <= ROUNDS; round++) {
  const signIn = await workUntil(client, 'input[type=password]');
  const react = await workUntil(bare, '.mounted');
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
  `Work of a cold start, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  sign-in screen ${median(signInTimes).toFixed(0)} ms, React alone ${median(bareTimes).toFixed(0)} ms\n` +
    `  ratio ${ratio.toFixed(2)} (at most ${AT_MOST})`,
);
if (ratio > AT_MOST) process.exit(1);

async function workUntil(server: PreviewServer, selector: string): Promise<number> {
  return (await firstVisit(browser, addressOf(server), selector)).work;
}
