/**
 * How to add a journey. One for each road through several screens, opened with `openAs` at the page
 * it is about, or with `openDesk` at a page of the console. What a request says is a row of its
 * family's table in `src/api/…_calls.test.ts`, and what is decided without a view is a unit test of
 * a plain module. The console's journeys stand in `console/`, a file for each desk.
 *
 * A journey marked `@core` runs in the oldest browser too. Mark a feature's main road, and the one
 * that would show what old browsers break (CSS, `content-visibility`, dialogs, fonts, history),
 * unless a marked one does already: about 30 in all.
 */

import {
  type Browser,
  test as base,
  expect,
  type Page,
  type Request,
  type Route,
} from '@playwright/test';
import {
  DEMO_MOBILES,
  DEMO_PASSWORD,
  type DemoPerson,
  personByContact,
  startSession,
} from '../backend/accounts/people';
import { type Backend, startBackend } from '../backend/backend';
import { stay } from './clock';
import { pressPatiently } from './patience';

// All that journeys use of the backend comes through here.
export { addChecking } from '../backend/checking/checkings';
export { DEMO_COURSES } from '../backend/courses/demo_courses';
export { decidePurchase } from '../backend/courses/purchases';
export { storedPdf } from '../backend/documents/pdf_file';
export { handIn, startAttempt } from '../backend/exams/attempts';
export { addExam, type Exam } from '../backend/exams/exams';
export { addFormulaExam } from '../backend/exams/formula_exam';
export { attach } from '../backend/exams/paper';
export { promo } from '../backend/home/promos';
export { release } from '../backend/home/releases';
export { addReply } from '../backend/messages/replies';
export { addOffer } from '../backend/offers/offers';
export { signUp } from '../backend/offers/signups';
export { addManyQuestions } from '../backend/questions/many_questions';
export { decideContent } from '../backend/store/items';
export { addManyReports } from '../backend/support/reports/many_reports';
export { openTicket, say } from '../backend/support/tickets';
export {
  addPages,
  addPaperFile,
  addScript,
  addWrittenExam,
  addWrittenPart,
} from '../backend/written/add_written';
export { printedPage } from '../backend/written/drawings';
export {
  type Backend,
  DEMO_MOBILES,
  DEMO_PASSWORD,
  type DemoPerson,
  expect,
  personByContact,
  startBackend,
  startSession,
};

/** Of the journey that runs now: a process runs one at a time. */
let running: { backend: Backend; others: Page[] };

/** Where the app on a phone has its client. */
const APP_ORIGIN = 'https://localhost';

let port = 0;

/**
 * A new backend where the last one of this process was, if that place is still free: the browser has
 * compiled the client for this address, and starts it in half the time.
 */
export async function serve(clientDir: string): Promise<Backend> {
  const backend = await startBackend({ clientDir, port }).catch(() => startBackend({ clientDir }));
  port = Number(new URL(backend.url).port);
  return backend;
}

/**
 * Every journey has a backend of its own, with its own world, that also serves the client. The browser's
 * window is that of the journey before, emptied by the driver, and here of what the driver leaves there.
 */
export const test = base.extend<{ backend: Backend }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads which fixtures are wanted.
  backend: async ({}, use) => {
    const backend = await serve('dist');
    running = { backend, others: [] };
    await use(backend);
    for (const page of running.others) await page.close();
    await backend.stop();
  },
  baseURL: ({ backend }, use) => use(backend.url),
  page: async ({ page, context, backend }, use) => {
    const driver = await context.newCDPSession(page);
    await driver.send('Page.resetNavigationHistory');
    for (const origin of [backend.url, APP_ORIGIN]) {
      await driver.send('Storage.clearDataForOrigin', { origin, storageTypes: 'all' });
    }
    await driver.detach();
    await pressPatiently(page);
    await use(page);
    await context.clearPermissions();
    await context.setOffline(false);
    // Nothing of this journey may ask the next one's backend.
    for (const other of context.pages()) {
      await (other === page ? page.goto('about:blank') : other.close());
    }
  },
});

/** Opens the client; with a query, as a link would. */
export async function open(page: Page, path = '/app/'): Promise<void> {
  await pressPatiently(page);
  countRequests(page);
  await page.goto(path);
}

/**
 * A page by its name in `src/pages.ts`, with what its screen's `resumeFrom` reads; a function finds it in
 * the world, where a record's number is nobody's choice.
 */
export type Spot = [name: string, args?: object | ((world: Backend['world']) => object)];

/**
 * Opens the client as somebody who is signed in finds it again after a restart: at the home, or with
 * these pages above it, the last one on top. In place of a page, the browser gives one to a second
 * person, on a device of their own.
 */
export async function openAs(
  where: Page | Browser,
  who: DemoPerson,
  ...spots: Spot[]
): Promise<Page> {
  const page = await comeBack(where, who, { spots });
  if (spots.length > 0) await page.locator('[data-covered]').first().waitFor({ state: 'attached' });
  return page;
}

/** What the client remembers of the last run: the pages above the home, and which tabs were open. */
interface Left {
  spots?: Spot[];
  tabs?: Record<string, number>;
}

/** Opens the client as it comes back to somebody after a restart. */
export async function comeBack(
  where: Page | Browser,
  who: DemoPerson,
  { spots = [], tabs = {} }: Left,
): Promise<Page> {
  const { backend, others } = running;
  const page = 'newPage' in where ? await where.newPage() : where;
  if (page !== where) others.push(page);
  const person = personByContact(backend.world, DEMO_MOBILES[who])!;
  const { token } = startSession(backend.world, person);
  const trail = spots.map(([k, a = {}]) => ({
    k,
    a: typeof a === 'function' ? a(backend.world) : a,
  }));
  const kept = await page.addInitScript(
    ([token, uid, trail, tabs]) => {
      localStorage.setItem('secure:token', token);
      const record = { at: Date.now(), uid, trail, tabs };
      localStorage.setItem('resume_trail_v2', JSON.stringify(record));
    },
    [token, person.id, trail, tabs] as const,
  );
  await open(page);
  // From here on the client keeps both itself.
  await kept.dispose();
  return page;
}

/**
 * Holds back the next request to each of these addresses ("/me"), or to "METHOD /me", until the function
 * that it gives is called: what stands there meanwhile can be looked at, however slow the machine is.
 */
export async function holdBack(page: Page, ...paths: string[]): Promise<() => void> {
  let letGo = () => {};
  const free = new Promise<void>((done) => {
    letGo = done;
  });
  for (const path of paths) {
    const [address, method] = path.split(' ').toReversed();
    const asked = ({ pathname }: URL) => pathname === `/api${address}`;
    let isNext = true;
    const wait = async (route: Route) => {
      if (!isNext || (method && route.request().method() !== method)) return route.fallback();
      isNext = false;
      await free;
      await route.continue();
    };
    await page.route(asked, wait);
  }
  return letGo;
}

/** Nothing takes the open dialog away while its work is under way, so nobody thinks that it was called off. */
export async function staysOpen(page: Page): Promise<void> {
  const dialog = page.getByRole('dialog').last();
  const cancel = dialog.getByRole('button', { name: 'বাতিল' });
  await expect(cancel).toBeDisabled();
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await page.goBack();
  await aMoment(page);
  await expect(cancel).toBeDisabled();
}

/**
 * Saves a form by `save`, which sends `change` ("PUT /…"), and holds back the record (`path`) that is loaded anew
 * after that, and not the one that the form reads before.
 */
export async function holdBackAfter(
  page: Page,
  change: string,
  path: string,
  save: () => Promise<void>,
): Promise<() => void> {
  const send = await holdBack(page, change);
  const isSent = page.waitForRequest((request) => request.method() !== 'GET');
  const saved = save();
  const sent = await isSent;
  const letGo = await holdBack(page, path);
  send();
  await sent.response();
  await saved;
  return letGo;
}

/** What each page has asked the backend, and waits for. */
const asked = new WeakMap<Page, Set<Request>>();

function countRequests(page: Page): void {
  if (asked.has(page)) return;
  const waiting = new Set<Request>();
  asked.set(page, waiting);
  page.on('request', (request) => {
    if (request.url().includes('/api/')) waiting.add(request);
  });
  const ended = (request: Request) => void waiting.delete(request);
  page.on('requestfinished', ended);
  page.on('requestfailed', ended);
}

/** What was loaded before the last change has been loaded anew, and drawn. Covered pages do so later. */
export async function upToDate(page: Page): Promise<void> {
  const isQuiet = async () => {
    // One request may lead to the next.
    await page.waitForTimeout(50);
    return asked.get(page)!.size === 0;
  };
  await expect.poll(async () => (await isQuiet()) && (await isQuiet())).toBe(true);
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))));
}

/** From now on whatever the page asks the backend takes a second: what it does meanwhile can be seen. */
export const slowLine = (page: Page, milliseconds = 1000) =>
  page.route('**/api/**', async (route) => {
    await new Promise((done) => setTimeout(done, milliseconds));
    await route.continue().catch(() => {});
  });

/**
 * Stays on the page as long as somebody who reads it: who is back sooner finds the list as it was, and costs
 * no line.
 */
export const aMoment = (page: Page) => stay(page, 1100);

/** There while the phone's home is on top. */
export const home = (page: Page) =>
  page.getByRole('navigation').getByRole('button', { name: 'হোম' });

/** The short message on the screen now; a tap sends it away. */
export const message = (page: Page) => page.getByRole('status').locator('> *');

/** Signs in on the sign-in page, which is opened first when nothing is. */
export async function signIn(page: Page, who: DemoPerson): Promise<void> {
  await trySignIn(page, who);
  await expect(page.getByRole('button', { name: 'লগইন করুন', exact: true })).toBeHidden();
}

/** Signs in on the sign-in page, where that may be refused. */
export async function trySignIn(page: Page, who: DemoPerson): Promise<void> {
  if (page.url() === 'about:blank') await open(page);
  await page.getByLabel('মোবাইল নম্বর বা ইমেইল').fill(DEMO_MOBILES[who]);
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill(DEMO_PASSWORD);
  await page.getByRole('button', { name: 'লগইন করুন', exact: true }).click();
}

/** Signs out on all devices, from the phone's home. */
export async function signOut(page: Page): Promise<void> {
  for (const name of ['প্রোফাইল', 'সব ডিভাইস থেকে লগআউট', 'লগআউট']) {
    await page.getByRole('button', { name, exact: true }).click();
  }
}
