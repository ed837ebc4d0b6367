/*
 * Follows a student who buys course plans from the home and from the catalogue, and then uses what
 * a course holds. The journeys drive the page and change or read the shared `backend.world` beside
 * it, so a state such as an approved purchase or an empty list of seats is set there and not
 * clicked together. Both ways of buying end in `pay`, which needs its dialog to be open already.
 * Some requests are aborted on purpose, to see what the page still knows without a fresh answer.
 */
import type { Page } from '@playwright/test';
import {
  aMoment,
  DEMO_COURSES,
  DEMO_MOBILES,
  decidePurchase,
  expect,
  message,
  openAs,
  test,
} from './kelvano';

/**
 * Without `exact` a name also matches longer ones: 'কোর্স' would be found in 'সব কোর্স দেখুন' as
 * well.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const byKey = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

async function pay(page: Page): Promise<void> {
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await sheet.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await sheet.getByRole('button', { name: 'অনুরোধ পাঠান' }).click();
  // The dialog closes once the request is sent, so callers can go on with the page behind it.
  await expect(sheet).toBeHidden();
}

test('a package is bought from the home, and learnt in from there @core', async ({
  page,
  backend,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await openAs(page, 'student');
  const plan = byKey(page, `home-plan-${DEMO_COURSES.bank}`);
  await plan.getByRole('button', { name: 'কিনুন' }).click();
  // Also where the courses can't be asked for again.
  await page.route('**/api/courses', (route) => route.abort());
  // The list of courses is cut off by now, so the waiting state checked next can't come from
  // asking for it again.
  await pay(page);
  await expect(plan).toContainText('অপেক্ষমাণ');
  await expect(plan.getByRole('button', { name: 'কিনুন' })).toHaveCount(0);

  // The route outlives a reload, so it has to go first, or the home would again get no courses.
  await page.unroute('**/api/courses');
  // The newest purchase is the one `pay` has just made. It is decided in the world behind the
  // page, which is why the page is reloaded afterwards.
  decidePurchase(backend.world, backend.world.coursePurchases.at(-1)!, true);
  await page.reload();
  const own = page.locator('section', { has: page.getByText('আপনার কোর্স') });
  await expect(own.getByText('কম্বাইন্ড')).toBeHidden();
  await button(page, 'সব কোর্স দেখুন').click();
  await own.getByText('ব্যাংক সিনিয়র অফিসার — MCQ').click();
  // A page opened earlier may hold a button of the same name, so the last one in the document is
  // taken.
  await expect(button(page, 'পরীক্ষা দিন').last()).toBeVisible();
});

test('what is paid for in the catalogue is not on sale at the home', async ({ page }) => {
  await openAs(page, 'student');
  const plan = byKey(page, `home-plan-${DEMO_COURSES.bankMcq}`);
  await expect(plan).toContainText('কিনুন');
  await button(page, 'মেনু').click();
  await button(page, 'কোর্স').click();
  await byKey(page, `plan-card-${DEMO_COURSES.bankMcq}`).click();
  await byKey(page, `plan-buy-${DEMO_COURSES.bankMcq}`).click();
  await pay(page);
  // Nothing is reloaded here: the home is reached by going back, and its plan must show the
  // purchase made elsewhere.
  await page.getByLabel('ফিরে যান').last().click();
  await expect(plan).toContainText('অপেক্ষমাণ');
});

test('the catalogue keeps the plan that was picked, and what it knows when the line is gone', async ({
  page,
}) => {
  await openAs(page, 'student', ['courses']);
  const mcq = byKey(page, `plan-card-${DEMO_COURSES.bankMcq}`);
  await mcq.click();
  await byKey(page, `plan-buy-${DEMO_COURSES.bankMcq}`).click();
  await pay(page);
  await expect(page.getByText('অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await expect(mcq.getByRole('button', { pressed: true })).toBeVisible();

  await byKey(page, `plan-open-${DEMO_COURSES.bankMcq}`).click();
  await expect(page.getByText('কোর্সের ফোল্ডার')).toBeVisible();
  await aMoment(page);
  // The wait begins before the click, since the request may fail at once. Awaiting it below makes
  // sure that the checks look at the page after the failure, not before it.
  const asked = page.waitForEvent('requestfailed');
  await page.route('**/api/courses', (route) => route.abort());
  await page.getByLabel('ফিরে যান').last().click();
  await asked;
  await expect(page.getByText('অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await expect(mcq.getByRole('button', { pressed: true })).toBeVisible();
});

test('a course’s tools: files by folder, old papers, and what went wrong', async ({
  page,
  backend,
}) => {
  const { materials } = backend.world;
  await openAs(page, 'student', ['course', { id: DEMO_COURSES.primary }]);
  const sheet = page.getByRole('dialog');
  const tool = (name: string) => page.locator('.course-tools').getByText(name).click();

  await tool('পিডিএফ ও নোট');
  // The titles are taken by position: the world's first four materials must stay in this order.
  const [formulas, week, paper, link] = materials.map(({ title }) => sheet.getByText(title));
  await expect(formulas!).toBeVisible();
  const opened = page.waitForEvent('popup');
  await week!.click();
  // Just the path is compared, so something like `/materials/12/file` fits whatever query follows
  // it.
  expect(new URL((await opened).url()).pathname).toMatch(/\/materials\/\d+\/file$/);
  await sheet.getByRole('button', { name: 'আগের বছরের প্রশ্ন' }).click();
  await expect(formulas!).toBeHidden();
  await expect(paper!).toBeVisible();
  await sheet.getByRole('button', { name: 'অন্যান্য' }).click();
  await expect(paper!).toBeHidden();
  await expect(link!).toBeVisible();
  await sheet.getByLabel('বন্ধ করুন').click();

  await tool('ভুল ও উত্তরহীন প্রশ্ন');
  const missed = sheet.getByRole('article');
  await expect(missed).toHaveCount(2);
  // The name is matched by its beginning, so what follows the word doesn't matter. Neither of the
  // two questions counts as wrong, so this choice leaves none.
  await sheet.getByRole('button', { name: /^ভুল/ }).click();
  await expect(missed).toHaveCount(0);
  await sheet.getByLabel('বন্ধ করুন').click();

  await tool('আর্কাইভ');
  await sheet.getByRole('button', { name: 'প্রশ্ন দেখুন' }).first().click();
  await expect(sheet).toBeHidden();
  // Going back must lead to the course itself, without the sheet from which the questions were
  // opened.
  await page.getByLabel('ফিরে যান').last().click();
  await expect(page.getByText('কোর্সের ফোল্ডার')).toBeVisible();
  await expect(sheet).toBeHidden();
});

test('who has not bought a course sees what files it has, and no more', async ({
  page,
  backend,
}) => {
  const { seats } = backend.world;
  // Empties the very array the world holds; it has to happen before the page opens and asks who
  // has a seat.
  seats.length = 0;
  await openAs(page, 'student', ['course', { id: DEMO_COURSES.primary }]);
  await page.locator('.course-tools').getByText('পিডিএফ ও নোট').click();
  await page.getByRole('dialog').getByText(backend.world.materials[0]!.title).click();
  await expect(message(page)).toHaveText('কোর্সটি কিনলে ফাইলগুলো খুলবে');
});
