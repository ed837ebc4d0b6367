import type { Locator, Page } from '@playwright/test';

/**
 * A browser's driver presses what has just come, faster than any person sees it, and the client takes
 * no such press. Here it presses again, as a person would. `page.mouse` doesn't: it is for journeys
 * that press twice on purpose.
 */

type Press = (...args: unknown[]) => Promise<void>;
type End = 'lost' | 'resting' | 'heard';
type Watched = typeof globalThis & { pressed?: Record<string, End> };

/**
 * After how many presses a button that still rests counts as switched off. A busy machine takes longer for
 * each.
 */
const MOST = 20;

/** How long, in milliseconds, something may take no press before it is clear that it never will. */
const HANGS = 60_000;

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
      // It hears a key all the same, and does nothing.
      const rests = (target as Element).closest('[aria-disabled=true]:not([aria-busy])');
      watched.pressed![type] = rests ? 'resting' : 'heard';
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
    for (let time = 1; ; time++) {
      await begin(page);
      // A box that was to be ticked, and is not, fails by itself.
      const failure = await press(...args).then(
        () => null,
        (reason: unknown) => ({ reason }),
      );
      const ends = await page.evaluate(endsOf).catch((): End[] => []);
      const rests = ends.includes('resting') && time < MOST;
      if (!ends.includes('lost') && !rests) {
        if (failure) throw failure.reason;
        return;
      }
      if (Date.now() - start > HANGS) throw new Error('No press was taken.');
      // What was pressed has mostly come a moment before, and rests for a while.
      await page.waitForTimeout(time === 1 && !rests ? 300 : 50);
    }
  };

/**
 * Forgets earlier presses, and waits until no dialog is fading away: it still stands before what is pressed,
 * and the driver would scroll all around that, even to another tab. Where the page's clock stands it never
 * fades.
 */
async function begin(page: Page): Promise<void> {
  const look = () => {
    (globalThis as Watched).pressed = {};
    return document.querySelector('.k-layer[data-leaving]') !== null;
  };
  for (let time = 1; time < MOST && (await page.evaluate(look).catch(() => false)); time++) {
    await page.waitForTimeout(50);
  }
}

/** Runs in the browser: how far the presses since `begin` have come. A page that has gone for one heard it. */
const endsOf = (): End[] => Object.values((globalThis as Watched).pressed ?? {});
