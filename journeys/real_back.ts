import { resolve } from 'node:path';
import { fullBrowser } from '../scripts/browser';
import { test as base } from './kelvano';

const BUTTON = resolve('journeys/back_button');

/**
 * Journeys with the browser's real back button. Chromium skips history entries that a page made
 * without a person's gesture, but only for this button: `page.goBack()` and `history.back()` visit
 * them. An extension may press it, so such a journey has a browser of its own.
 */
export const test = base.extend<{ pressBack: () => Promise<void> }>({
  context: async ({ playwright, launchOptions }, use) => {
    const context = await playwright.chromium.launchPersistentContext('', {
      ...launchOptions,
      executablePath: `${BUTTON}/browser.sh`,
      env: { ...process.env, BROWSER: fullBrowser() },
      args: [
        ...(launchOptions.args ?? []),
        `--disable-extensions-except=${BUTTON}`,
        `--load-extension=${BUTTON}`,
      ],
    });
    await use(context);
    await context.close();
  },

  pressBack: async ({ context }, use) => {
    const button = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
    await use(() => button.evaluate('pressBack()'));
  },
});
