/*
 * Buys a course and shares its key on the purchase sheets alone, without the pages that lead to
 * them. `openFor` gives each person a signed-in page, `fillIn` opens the sheet and fills it, and
 * `send` presses the button, so they are called in that order. Broken lines are made with
 * Playwright's routes in the browser, while the backend keeps working and its world shows what
 * really arrived.
 */
import type { Browser, Page } from '@playwright/test';
import { expect, gallery } from './gallery';
import {
  type Backend,
  DEMO_COURSES,
  DEMO_MOBILES,
  type DemoPerson,
  decidePurchase,
  test as journey,
  message,
  personByContact,
  startSession,
} from './kelvano';

// The sheets by themselves: what opens them is another road.
const test = journey.extend(gallery);

/**
 * A page from browser.newPage has a context of its own, so buyer and friend share no session. The
 * token travels as a header, which spares the login form. The tests close these pages themselves.
 */
async function openFor(who: DemoPerson, browser: Browser, { world, url }: Backend): Promise<Page> {
  const { token } = startSession(world, personByContact(world, DEMO_MOBILES[who])!);
  const page = await browser.newPage({
    extraHTTPHeaders: { Authorization: `Bearer ${token}` },
    viewport: { width: 390, height: 844 },
  });
  await page.goto(`${url}/app/`);
  return page;
}

const purchasePath = `**/api/courses/${DEMO_COURSES.bank}/purchase`;

/**
 * Opens the sheet but does not send it. It presses the button that opens the sheet, so a sheet
 * that is already open has to be closed first.
 */
async function fillIn(page: Page): Promise<void> {
  await page.getByRole('button', { name: '২ জনে কিনুন' }).click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill(' CK51HX ');
}

const send = (page: Page) => page.getByRole('button', { name: 'অনুরোধ পাঠান' }).click();

test('two seats are bought, and a friend’s key opens the course', async ({ browser, backend }) => {
  const { world } = backend;
  const buyer = await openFor('student', browser, backend);
  await buyer.getByRole('button', { name: '২ জনে কিনুন' }).click();
  await send(buyer);
  await expect(message(buyer)).toContainText('স্ক্রিনশট দিন');
  // Closes the sheet of the empty attempt, because `fillIn` opens it anew.
  await buyer.keyboard.press('Escape');
  await fillIn(buyer);
  await send(buyer);
  await expect(buyer.getByRole('dialog')).toBeHidden();
  const purchase = world.coursePurchases.at(-1)!;
  expect(purchase).toMatchObject({ status: 'PENDING', amount: 2200, seats: 2, txnId: 'CK51HX' });

  decidePurchase(world, purchase, true);
  await buyer.getByRole('button', { name: 'আমার গ্রুপ' }).click();
  await expect(buyer.getByRole('dialog')).toContainText('২টি আসনের মধ্যে ১টি ব্যবহার হচ্ছে');
  const key = await buyer.getByText(/^KV-/).innerText();

  const friend = await openFor('second student', browser, backend);
  await friend.getByRole('button', { name: 'কী দিন' }).click();
  const field = friend.getByLabel('কী', { exact: true });
  await field.fill('KV-0000-0000');
  await field.press('Enter');
  await expect(friend.getByRole('alert')).toContainText('কী মেলেনি');
  await field.fill(` ${key} `);
  await field.press('Enter');
  await expect(message(friend)).toContainText('চালু হয়েছে');
  // Asked with the friend's own header, as page.request shares the context's settings. It shows
  // that the backend itself has opened the course, and through a group seat.
  const course = await friend.request.get(`${backend.url}/api/courses/${DEMO_COURSES.bank}`);
  expect(await course.json()).toMatchObject({ unlocked: true, on_group_seat: true });
  await Promise.all([buyer.close(), friend.close()]);
});

test('a line that breaks after the request makes nobody pay twice', async ({
  browser,
  backend,
}) => {
  const page = await openFor('student', browser, backend);
  const bought = () =>
    backend.world.coursePurchases.filter(({ courseId }) => courseId === DEMO_COURSES.bank);
  // Fails once; the retry then reaches the backend.
  await page.route('**/api/payment-info', (route) => route.abort(), { times: 1 });
  await fillIn(page);
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText(backend.world.paymentInfo.bkash_number)).toBeVisible();
  // The request arrives, its answer does not, and the line stays dead for a moment.
  await page.route(purchasePath, async (route) => {
    // Sends the request for real, so the purchase is stored; the abort afterwards hides the answer
    // from the page. With the abort alone nothing would have been bought, and a second request
    // would be right.
    await route.fetch();
    await route.abort();
  });
  // Without a wildcard at its end this matches the course but not its /purchase, so the two routes
  // stay apart.
  const pagePath = `**/api/courses/${DEMO_COURSES.bank}`;
  await page.route(pagePath, (route) => route.abort());
  await send(page);
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // The field keeps the text exactly as typed, spaces included.
  await expect(page.getByLabel('ট্রানজেকশন আইডি (TrxID)')).toHaveValue(' CK51HX ');
  expect(bought()).toHaveLength(1);

  // The line is back before the second press. Both routes go before the counting one is added,
  // since unroute without a handler drops every route for that pattern.
  await page.unroute(pagePath);
  await page.unroute(purchasePath);
  let again = 0;
  await page.route(purchasePath, (route) => {
    again += 1;
    return route.continue();
  });
  await send(page);
  await expect(message(page)).toHaveText('অনুরোধ পাঠানো হয়েছে');
  await expect(page.getByRole('dialog')).toBeHidden();
  // The second press succeeds without another purchase request, because the page can now read that
  // the first one arrived.
  expect(again, 'it has arrived already').toBe(0);
  await page.close();
});
