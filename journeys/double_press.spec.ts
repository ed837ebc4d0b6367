import type { Page, Request } from '@playwright/test';
import { allLoaded, PAGES } from './all_pages';
import { type DemoPerson, expect, openAs, test } from './kelvano';

/**
 * Presses every button of every page twice at its spot, the second time right after the answer to the
 * first, when things have just moved: nothing more may be sent then, and nothing more may open.
 */

/** So long, in milliseconds, what has just come takes no press. */
const REST = 400;

/** They lead out of the page or the account, or begin what has journeys of its own. */
const ELSEWHERE = /^(ফিরে যান|লগআউট|সব ডিভাইস থেকে|আগের পাতা|প্যানেল বন্ধ করুন)/;

/** A report of what went wrong, and questions that are drawn by lot. */
const CHANGES_NOTHING = /\/(client-errors|mistakes\/quiz)$/;

/** So many pages in one journey. */
const FEW = 4;

const groups = Object.entries(PAGES).flatMap(([who, spots]) =>
  Array.from({ length: Math.ceil(spots.length / FEW) }, (_, at) => ({
    who: who as DemoPerson,
    spots: spots.slice(at * FEW, (at + 1) * FEW),
  })),
);

for (const { who, spots } of groups) {
  test(`the ${who}’s ${spots.map(([name]) => name).join(', ')}`, async ({ page }) => {
    const places = spots.map((spot) => ({ name: spot[0], open: () => openAs(page, who, spot) }));
    await pressAll(page, places);
  });
}

for (const part of [0, 1, 2, 3]) {
  test(`the console’s desks, part ${part + 1}`, async ({ page }) => {
    const find = page.getByLabel('খুঁজুন · সব পাতা');
    const desks = page.getByRole('dialog').getByRole('button');
    await openAs(page, 'administrator');
    await find.click();
    await expect(desks.first()).toBeVisible();
    const names = await desks.allTextContents();
    const places = names.map((name, at) => ({
      name,
      open: async () => {
        await openAs(page, 'administrator');
        await find.click();
        await desks.nth(at).click();
        await expect(desks).toHaveCount(0);
      },
    }));
    await pressAll(
      page,
      places.filter((_, at) => at % 4 === part),
    );
  });
}

test('the payment that slides up under the finger waits for its own press', async ({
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
  const box = await approve.first().boundingBox();
  const press = () => page.mouse.click(box!.x + 20, box!.y + 20);
  // The clock stands, so that the second press is in time on any machine.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
  await press();
  await expect(approve).toHaveCount(waiting.length - 1);
  await press();
  await page.waitForTimeout(200);
  expect(waiting.filter(isOpen)).toHaveLength(waiting.length - 1);
  await page.clock.runFor(500);
  await press();
  await expect(approve).toHaveCount(waiting.length - 2);
});

/** What goes over the line, and how long each answer takes. */
async function watchLine(page: Page) {
  const line = { delay: 0, sent: [] as string[], waiting: new Set<Request>(), answered: 0 };
  await page.route('**/api/**', async (route) => {
    await new Promise((done) => setTimeout(done, line.delay));
    await route.continue().catch(() => {});
  });
  page.on('request', (request) => {
    line.waiting.add(request);
    const { pathname } = new URL(request.url());
    const isChange = request.method() !== 'GET' && !CHANGES_NOTHING.test(pathname);
    if (isChange) line.sent.push(`${request.method()} ${pathname.replace(/\d+/g, '…')}`);
  });
  const end = (request: Request) => {
    if (line.waiting.delete(request)) line.answered = Date.now();
  };
  page.on('requestfinished', end);
  page.on('requestfailed', end);
  return line;
}

type Line = Awaited<ReturnType<typeof watchLine>>;

interface Place {
  name: string;
  open: () => Promise<unknown>;
}

async function pressAll(page: Page, places: Place[]): Promise<void> {
  const line = await watchLine(page);
  const known = new Set<string>();
  const faults: string[] = [];
  let presses = 0;
  for (const { name, open } of places) {
    const start = async () => {
      line.delay = 0;
      await open();
      await allLoaded(page);
      return opened(page);
    };
    const home = await start();
    const { kinds } = await page.evaluate(buttons, null);
    for (const kind of kinds.filter((kind) => !known.has(kind))) {
      known.add(kind);
      if (ELSEWHERE.test(kind)) continue;
      // The first press waits until all has stood there for a while.
      await page.waitForTimeout(REST + 50);
      const { place } = await page.evaluate(buttons, kind);
      if (!place) continue;
      line.delay = known.size % 2 ? 300 : 0;
      presses += 1;
      const more = await pressTwice(page, line, place);
      if (more) faults.push(`${name}: ${kind} (${line.delay} ms): ${more}`);
      if ((await opened(page)) === home) continue;
      await page.goBack();
      if ((await opened(page)) !== home) await start();
    }
  }
  expect(faults).toEqual([]);
  expect(presses).toBeGreaterThan(0);
}

/** What happened more than once, or more than the first press led to. */
async function pressTwice(page: Page, line: Line, spot: [number, number]) {
  const start = await opened(page);
  const [before, pressed] = [line.sent.length, Date.now()];
  await page.evaluate(watchSpot, spot);
  await page.mouse.click(...spot);
  await page.waitForTimeout(50);
  // While it is on its way; then as soon as something else lies there, or else once all is answered.
  await page.mouse.click(...spot);
  let isSoon = Date.now() - pressed < REST - 50;
  while (!(await page.evaluate(sinceCame)) && line.waiting.size > 0) await page.waitForTimeout(10);
  const [first, open] = [line.sent.length, await opened(page)];
  await page.mouse.click(...spot);
  const came = await page.evaluate(sinceCame);
  const since = came ?? Date.now() - Math.max(pressed, line.answered);
  isSoon &&= since < REST - 50;
  await page.waitForTimeout(100);
  const [sent, now] = [line.sent.slice(before), await opened(page)];
  // That a document was opened is counted when it is there.
  const isSent = line.sent.slice(first).some((request) => !request.endsWith('/hit'));
  // A busy machine may draw so late that the first press was none yet.
  const isFirst = first === before && open === start && came === null;
  const isMore = new Set(sent).size < sent.length || (!isFirst && (isSent || now !== open));
  // A busy machine presses too late to tell.
  return isSoon && isMore ? `${sent.join(', ')}; ${open} → ${now}` : null;
}

type Watching = typeof globalThis & { came?: { thing?: Element; at: number | null } };

/** Runs in the browser: notes when another button comes to lie there, also one that takes no press yet. */
function watchSpot([x, y]: [number, number]): void {
  const watching = globalThis as Watching;
  const find = () =>
    [...document.querySelectorAll('button, a[href], [role=button]')].findLast((one) => {
      const { left, right, top, bottom } = one.getBoundingClientRect();
      const isThere = left <= x && x <= right && top <= y && y <= bottom;
      return isThere && !one.closest('[inert]');
    });
  const own = { thing: find(), at: null as number | null };
  watching.came = own;
  const look = () => {
    const thing = find();
    if (thing !== own.thing) Object.assign(own, { thing, at: thing ? performance.now() : null });
    if (watching.came === own) requestAnimationFrame(look);
  };
  look();
}

const sinceCame = () => {
  const at = (globalThis as Watching).came?.at;
  return at ? performance.now() - at : null;
};

/** How many pages there are, what stands over them, and which place of the sidebar or the console. */
const opened = (page: Page) =>
  page.evaluate(() => {
    const count = (what: string) => document.querySelectorAll(what).length;
    const at = [...document.querySelectorAll('[aria-current=page]')].map((one) =>
      one.textContent?.replace(/\d+/g, ''),
    );
    return `${count('.k-route')} + ${count('.k-layer:not([data-leaving])')} ${at}`;
  });

/**
 * Runs in the browser: the kinds of buttons, told apart by few words or, on cards, by what is in them;
 * and where the first one of a kind is to be pressed.
 */
function buttons(wanted: string | null) {
  const kindOf = (one: HTMLElement) => {
    if (one.matches('.option-button, .k-chip, .k-fold-title')) return one.className;
    const words = (one.ariaLabel ?? one.textContent ?? '').replace(/[\d০-৯]+/g, '');
    return words.length < 25 ? words : one.innerHTML.replace(/>[^<]+|="[^"]*"/g, '');
  };
  const all = [...document.querySelectorAll<HTMLElement>('button, a[href], [role=button]')]
    .filter((one) => !one.closest('[inert]') && one.checkVisibility({ visibilityProperty: true }))
    .filter((one) => !one.matches(':disabled, [aria-disabled=true]'));
  const kinds = [...new Set(all.map(kindOf))];
  const button = all.find((one) => kindOf(one) === wanted);
  if (!button) return { kinds, place: null };
  button.scrollIntoView({ block: 'center', behavior: 'instant' });
  const { left, top, width, height } = button.getBoundingClientRect();
  // A card is pressed where none of its buttons are.
  const [x, y] = [left + Math.min(width / 2, 40), top + Math.min(height / 2, 30)];
  const isFree = button.contains(document.elementFromPoint(x, y));
  return { kinds, place: isFree ? ([x, y] as [number, number]) : null };
}
