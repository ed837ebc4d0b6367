import { chromium } from '@playwright/test';
import { build, type PreviewServer, preview } from 'vite';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { firstVisit, median, SLOWER } from './first_visit';

/**
 * Cold start to the sign-in screen, against a page that only mounts React: in the same run, in
 * turns, with the processor slowed to a cheap phone's.
 */
const ROUNDS = 15;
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
  const signIn = await millisecondsTo(client, 'input[type=password]');
  const react = await millisecondsTo(bare, '.mounted');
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

async function millisecondsTo(server: PreviewServer, selector: string): Promise<number> {
  return (await firstVisit(browser, server.resolvedUrls?.local[0] ?? '', selector)).time;
}
