import type { Locator, Page } from '@playwright/test';

/**
 * A browser's driver presses what has just come, faster than any person sees it, and the client takes
 * no such press. Here it presses again, as a person would. `page.mouse` doesn't: it is for journeys
 * that press twice on purpose.
 */

type Press = (...args: unknown[]) => Promise<void>;
type Watched = typeof globalThis & { pressed?: Record<string, 'lost' | 'heard'> };

/** In milliseconds. */
const PATIENCE = 2000;

const PRESSES = ['click', 'dblclick', 'press', 'check', 'uncheck', 'setChecked'] as const;

const patient = new WeakSet<Page>();

export async function pressPatiently(page: Page): Promise<void> {
  if (patient.has(page)) return;
  patient.add(page);
  // Before any of the client's scripts: a press that it takes comes further than the window.
  await page.addInitScript(() => {
    const watched = globalThis as Watched;
    watched.pressed = {};
    const hear = ({ type, target }: Event) => {
      // A button that rests after its work hears a key, and does nothing.
      const rests = (target as Element).closest('[aria-disabled=true]:not([aria-busy])');
      if (!rests) watched.pressed![type] = 'heard';
    };
    for (const type of ['click', 'keydown']) {
      const begin = (event: Event) => {
        // Any other key scrolls, or ends in a click.
        if ('key' in event && event.key !== 'Enter') return;
        watched.pressed![type] ??= 'lost';
      };
      window.addEventListener(type, begin, true);
      document.addEventListener(type, hear, true);
    }
  });
  const { keyboard } = page;
  keyboard.press = untilHeard(page, keyboard.press.bind(keyboard) as Press);
  teachLocators(Object.getPrototypeOf(page.locator('body')));
}

const taught = new WeakSet<object>();

function teachLocators(locators: Record<(typeof PRESSES)[number], Press>): void {
  if (taught.has(locators)) return;
  taught.add(locators);
  for (const name of PRESSES) {
    const once = locators[name];
    locators[name] = function (this: Locator, ...args) {
      // What is forced goes to a button that is known to take no press.
      const isOnce = args.some((options) => {
        const { trial, force } = (options ?? {}) as { trial?: boolean; force?: boolean };
        return trial || force;
      });
      return (isOnce ? once.bind(this) : untilHeard(this.page(), once.bind(this)))(...args);
    };
  }
}

const untilHeard =
  (page: Page, press: Press): Press =>
  async (...args) => {
    const start = Date.now();
    for (;;) {
      await wasLost(page);
      // A box that was to be ticked, and is not, fails by itself.
      const failure = await press(...args).then(
        () => null,
        (reason: unknown) => ({ reason }),
      );
      // What is switched off for good is pressed in vain.
      if (!(await wasLost(page)) || Date.now() - start > PATIENCE) {
        if (failure) throw failure.reason;
        return;
      }
      await page.waitForTimeout(50);
    }
  };

async function wasLost(page: Page): Promise<boolean> {
  const look = () => {
    const { pressed = {} } = globalThis as Watched;
    (globalThis as Watched).pressed = {};
    return Object.values(pressed).includes('lost');
  };
  // A page that has gone for it has heard the press.
  return page.evaluate(look).catch(() => false);
}
