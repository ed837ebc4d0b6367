import { defineConfig } from '@playwright/test';
import { CHROMIUM_111 } from './journeys/chromium_111';
import { BROWSER_FLAGS, leanBrowser } from './scripts/browser';

/** Where the browsers are, and so the backend: both read a time without a zone as local. */
const ZONE = 'Asia/Dhaka';
process.env.TZ = ZONE;

const browser = (executablePath: string | undefined, ...args: string[]) => ({
  launchOptions: { executablePath, args: [...BROWSER_FLAGS, ...args] },
});

export default defineConfig({
  testDir: 'journeys',
  globalSetup: './journeys/prepare.ts',
  fullyParallel: true,
  // A journey waits a good part of its time: with fewer at once, cores would idle.
  workers: '100%',
  // A browser may crash by itself, the old one above all. What fails once is listed as flaky.
  retries: process.env.CI ? 1 : 0,
  // These end only what hangs: on a busy machine everything comes late.
  timeout: 600_000,
  expect: { timeout: 60_000 },
  reporter: 'list',
  use: {
    actionTimeout: 60_000,
    viewport: { width: 390, height: 844 },
    timezoneId: ZONE,
    screenshot: 'only-on-failure',
    // A new one for each journey costs as much as starting the client there.
    reuseContext: true,
  },
  projects: [
    { name: 'current', use: browser(leanBrowser()) },
    { name: 'chromium 111', grep: /@core/, use: browser(CHROMIUM_111, '--no-zygote') },
  ],
});
