import type { Page, Request } from '@playwright/test';
import { allLoaded, PAGES } from './all_pages';
import { pass, passUntil, rest, stopClock } from './clock';
import { DESKS, openDesk } from './desks';
import { type DemoPerson, expect, openAs, test } from './kelvano';

/**
 * Presses every button of every page twice at its spot, the second time right after the answer to the
 * first, when things have just moved: nothing more may be sent then, and nothing more may open.
 *
 * The page's clock stands meanwhile and goes on in small steps, so that on a busy machine too the
 * second press comes in time.
 */

/** How long some answers take, in milliseconds. */
const SLOW = 250;

/** They lead out of the page or the account, or begin what has journeys of its own. */
const ELSEWHERE = /^(ফিরে যান|লগআউট|সব ডিভাইস থেকে|আগের পাতা|প্যানেল বন্ধ করুন)/;

/** A report of what went wrong, and questions that are drawn by lot. */
const CHANGES_NOTHING = /\/(client-errors|mistakes\/quiz)$/;

/** Ends the kinds of buttons that stand above the console's desks. */
const MENU = ' (menu)';

/** How many pages one journey goes through. */
const FEW = 6;

const groups = Object.entries(PAGES).flatMap(([who, spots]) =>
  Array.from({ length: Math.ceil(spots.length / FEW) }, (_, at) => ({
    who: who as DemoPerson,
    spots: spots.slice(at * FEW, (at + 1) * FEW),
  })),
);

for (const { who, spots } of groups) {
  test(`the ${who}’s ${spots.map(([name]) => name).join(', ')}`, async ({ page }) => {
    // The first lies on top, and the way back leads from one to the next.
    const places = spots.map(([name], at) => ({
      name,
      start: () => openAs(page, who, ...spots.slice(at).toReversed()),
      go: () => page.getByRole('button', { name: 'ফিরে যান' }).filter({ visible: true }).click(),
    }));
    await pressAll(page, places);
  });
}

for (let first = 0; first < DESKS.length; first += FEW) {
  // Neighbours share a menu of their own.
  const few = DESKS.slice(first, first + FEW);
  test(`the console’s ${few.map(({ number }) => number).join(', ')}`, async ({ page }) => {
    const places = few.map(({ label }) => ({
      name: label,
      start: () => openDesk(page, label),
      go: async () => {
        await page.getByLabel('খুঁজুন · সব পাতা').click();
        const finder = page.getByRole('dialog', { name: 'সব পাতা' });
        await finder
          .getByRole('button')
          .filter({ has: page.getByText(label, { exact: true }) })
          .click();
      },
    }));
    // What stands above all of them is pressed above the first ones.
    await pressAll(page, places, first > 0 ? '.console-bar, .console-menu' : undefined);
  });
}

test('a second press where a payment was just approved decides about no other', async ({
  page,
  backend: { world },
}) => {
  const isOpen = ({ status }: { status: string }) => status === 'PENDING';
  const waiting = world.subscriptionRequests.filter(isOpen);
  await page.clock.install();
  await openAs(page, 'administrator');
  await page.locator('[data-key="work-7"]').click();
  const approve = page.getByRole('button', { name: 'অনুমোদন', exact: true });
  await expect(approve).toHaveCount(waiting.length);
  await stopClock(page);
  await rest(page);
  const box = await approve.first().boundingBox();
  const press = () => page.mouse.click(box!.x + 20, box!.y + 20);
  await press();
  await passUntil(page, async () => (await approve.count()) === waiting.length - 1);
  await press();
  await page.clock.runFor(200);
  expect(waiting.filter(isOpen)).toHaveLength(waiting.length - 1);
  await page.clock.resume();
  await approve.first().click();
  await expect(approve).toHaveCount(waiting.length - 2);
});

/** What goes over the line, and what waits for an answer. */
async function watchLine(page: Page) {
  const held: (() => void)[] = [];
  const line = {
    sent: [] as string[],
    waiting: new Set<Request>(),
    isHeld: false,
    /** Answers what waits by now; while the line is held, nothing else is answered. */
    answer() {
      for (const letGo of held.splice(0)) letGo();
    },
  };
  await page.route('**/api/**', async (route) => {
    if (line.isHeld) await new Promise<void>((letGo) => held.push(letGo));
    await route.continue().catch(() => {});
  });
  page.on('request', (request) => {
    line.waiting.add(request);
    const { pathname } = new URL(request.url());
    const isChange = request.method() !== 'GET' && !CHANGES_NOTHING.test(pathname);
    if (isChange) line.sent.push(`${request.method()} ${pathname.replace(/\d+/g, '…')}`);
  });
  const end = (request: Request) => line.waiting.delete(request);
  page.on('requestfinished', end);
  page.on('requestfailed', end);
  return line;
}

type Line = Awaited<ReturnType<typeof watchLine>>;

interface Place {
  name: string;
  /** Starts the client there. */
  start: () => Promise<unknown>;
  /** Goes there from the place before. */
  go: () => Promise<unknown>;
}

/** Presses all but what is in `leftOut`. */
async function pressAll(page: Page, places: Place[], leftOut = 'nothing'): Promise<void> {
  const line = await watchLine(page);
  await page.clock.install();
  let known = new Set<string>();
  const faults: string[] = [];
  let presses = 0;
  const arrive = async (way: () => Promise<unknown>): Promise<string> => {
    await page.clock.resume();
    await way();
    await allLoaded(page);
    await stopClock(page);
    await settle(page, line);
    // Whoever leaves what is not saved is asked.
    const leave = page.getByRole('button', { name: 'বের হয়ে যান' });
    return (await leave.isVisible()) ? arrive(() => leave.click()) : opened(page);
  };
  for (const [at, { name, start, go }] of places.entries()) {
    // Without steps the driver looks through all earlier calls at each of these thousands.
    await test.step(name, async () => {
      // On another page the same words may do something else.
      known = new Set([...known].filter((kind) => kind.endsWith(MENU)));
      const home = await arrive(at === 0 ? start : go);
      const { kinds } = await page.evaluate(buttons, { leftOut, menu: MENU });
      let left = kinds.filter((kind) => !known.has(kind) && !ELSEWHERE.test(kind));
      while (left.length > 0) {
        const gone: string[] = [];
        for (const kind of left) {
          known.add(kind);
          // It is scrolled there, and all stands there for a while.
          await page.evaluate(buttons, { leftOut, menu: MENU, kind });
          await rest(page);
          const { place } = await page.evaluate(buttons, { leftOut, menu: MENU, kind });
          if (!place) {
            gone.push(kind);
            continue;
          }
          presses += 1;
          const delay = presses % 2 ? SLOW : 0;
          const more = await pressTwice(page, line, place, delay);
          if (more) faults.push(`${name}: ${kind} (${delay} ms): ${more}`);
          let now = await opened(page);
          for (let steps = 0; steps < 3 && now !== home; steps++) {
            now = await arrive(() => page.goBack());
          }
          if (now !== home) await arrive(start);
        }
        // What an earlier press took away is there again after a start, unless it is done with.
        if (gone.length === left.length) break;
        left = gone;
        if (left.length > 0) await arrive(start);
      }
    });
  }
  expect(faults).toEqual([]);
  expect(presses).toBeGreaterThan(0);
}

/** What happened more than once, or more than the first press led to. */
async function pressTwice(page: Page, line: Line, spot: [number, number], delay: number) {
  const before = line.sent.length;
  line.isHeld = true;
  const start = await page.evaluate<string>(
    `(${noteThing})(${JSON.stringify(spot)}), (${openNow})()`,
  );
  let open = start;
  const hasCome = async (time: number) => {
    const look = `[(${hasOther})(), (${openNow})()]`;
    const [isOther, now] = await pass<[boolean, string]>(page, time, look);
    open = now;
    return isOther || now !== start;
  };
  await page.mouse.click(...spot);
  await pass(page, 50);
  // While it is on its way; then as soon as something else is there, or else once all is answered.
  await page.mouse.click(...spot);
  if (!(await hasCome(0))) await settle(page, line, hasCome, delay);
  const first = line.sent.length;
  await page.mouse.click(...spot);
  // What the first press asked for would come too if this were answered.
  for (let frames = 0; frames < 2; frames++) await pass(page, 20);
  const now = await pass<string>(page, 20, `(${openNow})()`);
  const sent = line.sent.slice(before);
  line.isHeld = false;
  await settle(page, line);
  // The clock is that of all pages.
  for (const link of page.context().pages()) if (link !== page) await link.close();
  // That a document was opened is counted when it is there.
  const isSent = sent.slice(first - before).some((request) => !request.endsWith('/hit'));
  const isMore = new Set(sent).size < sent.length || isSent || now !== open;
  return isMore ? `${sent.join(', ')}; ${open} → ${now}` : null;
}

/** Until all is answered and drawn, or enough has come. */
async function settle(
  page: Page,
  line: Line,
  isEnough: (time: number) => Promise<unknown> = (time) => pass(page, time),
  time = 0,
): Promise<void> {
  for (let quiet = 0; quiet < 3 && !(await isEnough(time)); time = quiet > 0 ? 20 : 0) {
    line.answer();
    quiet = line.waiting.size > 0 ? 0 : quiet + 1;
  }
}

type Noting = typeof globalThis & {
  /** The button that lies there now. */
  thingThere(): Element | undefined;
  noted?: Element;
};

/** Runs in the browser: notes the button that lies there, also one that takes no press yet. */
function noteThing([x, y]: [number, number]): void {
  const noting = globalThis as Noting;
  noting.thingThere = () =>
    [...document.querySelectorAll('button, a[href], [role=button]')].findLast((one) => {
      const { left, right, top, bottom } = one.getBoundingClientRect();
      const isThere = left <= x && x <= right && top <= y && y <= bottom;
      return isThere && !one.closest('[inert]');
    });
  noting.noted = noting.thingThere();
}

/** Runs in the browser: whether another one has come there. */
function hasOther(): boolean {
  const { thingThere, noted } = globalThis as Noting;
  const thing = thingThere();
  return thing !== undefined && thing !== noted;
}

/**
 * Runs in the browser: how many pages there are, what stands over them, and which place of the sidebar or
 * the console.
 */
function openNow(): string {
  const count = (what: string) => document.querySelectorAll(what).length;
  const at = [
    ...document.querySelectorAll('[aria-current=page], .console-menu [aria-current]'),
  ].map((one) => one.textContent?.replace(/\d+/g, ''));
  return `${count('.k-route')} + ${count('.k-layer:not([data-leaving])')} ${at}`;
}

const opened = (page: Page) => page.evaluate(openNow);

/**
 * Runs in the browser: the kinds of buttons, told apart by few words or, on cards, by what is in them;
 * and where the first one of a kind is to be pressed.
 */
function buttons({ leftOut, menu, kind }: { leftOut: string; menu: string; kind?: string }) {
  const kindOf = (one: HTMLElement) => {
    if (one.matches('.copy-field, .option-button, .k-chip, .k-fold-title')) return one.className;
    const words = (one.ariaLabel ?? one.textContent ?? '').replace(/[\d০-৯]+/g, '');
    if (one.closest('.console-head')) return words + menu;
    return words.length < 25 ? words : one.innerHTML.replace(/>[^<]+|="[^"]*"/g, '');
  };
  const all = [...document.querySelectorAll<HTMLElement>('button, a[href], [role=button]')]
    .filter(
      (one) =>
        !one.closest(`[inert], ${leftOut}`) && one.checkVisibility({ visibilityProperty: true }),
    )
    .filter((one) => !one.matches(':disabled, [aria-disabled=true]'));
  const kinds = [...new Set(all.map(kindOf))];
  const button = all.find((one) => kindOf(one) === kind);
  if (!button) return { kinds, place: null };
  button.scrollIntoView({ block: 'center', behavior: 'instant' });
  const { left, top, width, height } = button.getBoundingClientRect();
  // A card is pressed where none of its buttons are.
  const [x, y] = [left + Math.min(width / 2, 40), top + Math.min(height / 2, 30)];
  const isFree = button.contains(document.elementFromPoint(x, y));
  return { kinds, place: isFree ? ([x, y] as [number, number]) : null };
}
