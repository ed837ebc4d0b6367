import type { Locator, Page } from '@playwright/test';

/**
 * A browser's driver presses what has just come, faster than any person sees it, and the client takes
 * no such press. Here it presses again, as a person would. `page.mouse` and `page.keyboard` don't:
 * they are for journeys that press twice on purpose.
 */

const PRESSES = ['click', 'press', 'check', 'uncheck', 'setChecked'] as const;

type Presses = Record<(typeof PRESSES)[number], (...args: unknown[]) => Promise<void>>;
type Watched = typeof globalThis & { isLost?: boolean };

/** Notes, before any of the client's scripts run, whether the last press came further than the window. */
export async function pressPatiently(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const watched = globalThis as Watched;
    for (const type of ['click', 'keydown']) {
      const note = (isLost: boolean) => (event: Event) => {
        if (event.isTrusted) watched.isLost = isLost;
      };
      window.addEventListener(type, note(true), true);
      document.addEventListener(type, note(false), true);
    }
  });
  teach(Object.getPrototypeOf(page.locator('body')));
}

const taught = new WeakSet<object>();

function teach(locators: Presses): void {
  if (taught.has(locators)) return;
  taught.add(locators);
  for (const name of PRESSES) {
    const once = locators[name];
    locators[name] = async function (this: Locator & Presses, ...args) {
      await once.apply(this, args);
      while (await isLost(this.page())) {
        await this.page().waitForTimeout(50);
        await once.apply(this, args);
      }
    };
  }
}

async function isLost(page: Page): Promise<boolean> {
  const look = () => {
    const watched = globalThis as Watched;
    const { isLost = false } = watched;
    watched.isLost = false;
    return isLost;
  };
  // A page that has gone for it has heard the press.
  return page.evaluate(look).catch(() => false);
}
