/*
 * Moves through the client by its navigation and checks what survives a change of place, a step
 * back and a reload. Students use it in the narrow window and beside a sidebar, an administrator
 * looks in through the student view. Where a test needs a wide window, the size is set before the
 * client opens. What is expected rests on the demo world, which some tests change directly.
 */
import type { Locator } from '@playwright/test';
import { expect, home, message, openAs, signIn, test } from './kelvano';

/**
 * Names must match whole, as পরীক্ষা is also the beginning of পরীক্ষার ধরন.
 */
const place = (name: string) => ({ name, exact: true });

test('a thumb reaches every page, and a tab stays as it was left @core', async ({
  page,
  backend,
}) => {
  // Locks one entry of the menu; pressing it further down must give a message instead of a page.
  backend.world.featureLocks.exam_types = true;
  await openAs(page, 'student');
  const bar = page.getByRole('navigation');
  await bar.getByRole('button', place('প্রোফাইল')).click();
  await page.getByLabel('নাম', { exact: true }).fill('তানিয়া র.');
  await bar.getByRole('button', place('পরীক্ষা')).click();
  await expect(page.getByRole('heading', place('পরীক্ষা সেকশন'))).toBeVisible();
  await bar.getByRole('button', place('প্রোফাইল')).click();
  // The name was never saved, so it can only have been kept by the tab itself. After the reload
  // the saved name is back, but the place is still the profile.
  await expect(page.getByLabel('নাম', { exact: true })).toHaveValue('তানিয়া র.');

  await page.reload();
  await expect(page.getByLabel('নাম', { exact: true })).toHaveValue('তানিয়া রহমান');
  await page.goBack();
  // The visits to other tabs do not pile up: after a reload one step back from the profile leads
  // home.
  await expect(home(page)).toHaveAttribute('aria-current', 'page');

  await page.getByLabel('মেনু').click();
  await page.getByRole('dialog').getByRole('button', place('পরীক্ষার ধরন')).click();
  await expect(message(page)).toHaveText('পরীক্ষার ধরন — গোছানোর কাজ চলছে, শীঘ্রই খুলে দেওয়া হবে');
  await page.getByLabel('মেনু').click();
  await page.getByRole('dialog').getByRole('button', place('সাপোর্ট')).click();
  await expect(page.getByRole('heading', place('সাপোর্ট'))).toBeVisible();
  await page.goBack();
  await expect(home(page)).toBeVisible();
});

test('a wide window has them beside a sidebar, each as it was left', async ({ page }) => {
  const kept = () =>
    page.evaluate(() => JSON.parse(localStorage.getItem('resume_trail_v2') ?? '{}').tabs);
  await page.setViewportSize({ width: 900, height: 700 });
  await openAs(page, 'second student');
  const sidebar = page.getByRole('navigation');
  const here = sidebar.locator('[aria-current]');
  const open = (name: string) => sidebar.getByRole('button', place(name)).click();
  const name = page.getByLabel('নাম', { exact: true });
  const ticket = page.getByRole('heading', place('পেমেন্ট করেছি, কোর্স খোলেনি'));
  const newTicket = page.getByRole('button', place('নতুন টিকিট'));

  await expect(here).toHaveText('হোম');
  await open('প্রোফাইল');
  await name.fill('রাকিব');
  await open('সাপোর্ট');
  await page.getByText('পেমেন্ট করেছি, কোর্স খোলেনি').click();
  await expect(ticket).toBeVisible();
  await expect(here).toHaveText('সাপোর্ট');
  await open('প্রোফাইল');
  await expect(name).toHaveValue('রাকিব');
  await open('সাপোর্ট');
  await expect(ticket).toBeVisible();
  // Pressing the entry of the tab one is in leads back to its first page, here from the ticket to
  // the list. Coming from another tab, as just before, keeps the ticket open.
  await open('সাপোর্ট');
  await expect(newTicket).toBeVisible();
  await open('পরীক্ষার ধরন');
  await expect(here).toHaveText('পরীক্ষার ধরন');
  // A second press on the same entry must not add a step to the history, or going back would stay
  // on this page.
  await open('পরীক্ষার ধরন');
  await page.goBack();
  await expect(here).toHaveText('সাপোর্ট');
  expect(await kept()).toMatchObject({ shell: 16 });
  await page.reload();
  await expect(newTicket).toBeVisible();
  await page.goBack();
  await expect(here).toHaveText('হোম');
});

test('beside the sidebar each page has its name, and all begin at one edge', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await signIn(page, 'student');
  const places = page.getByRole('navigation').getByRole('button');
  // `all()` does not wait, and a loop over no entries would pass without checking anything.
  await expect(places).not.toHaveCount(0);
  const edges = new Set<number | undefined>();
  const edgeOf = async (part: Locator) => edges.add((await part.boundingBox())?.x);
  for (const entry of await places.all()) {
    await entry.click();
    // Each entry's own text is the heading expected on its page.
    const heading = page.getByRole('heading', { name: await entry.innerText(), exact: true });
    await expect(heading).toHaveCount(1);
    await edgeOf(heading);
    // Pages visited earlier stay in the document, so only visible buttons count. Pages of the
    // sidebar have none; the routine, one level deeper, has exactly one.
    await expect(page.getByLabel('ফিরে যান').filter({ visible: true })).toHaveCount(0);
  }
  await places.filter({ hasText: 'সব পরীক্ষা' }).click();
  await edgeOf(page.getByRole('heading', { name: 'চলমান পরীক্ষা' }));
  await page.getByRole('button', { name: 'রুটিন' }).click();
  await expect(page.getByLabel('ফিরে যান').filter({ visible: true })).toHaveCount(1);
  await edgeOf(page.locator('.routine-row').first());
  // A set keeps one value for equal edges, so a single page out of line, or one without a box,
  // would add a second.
  expect([...edges]).toEqual([288]);
});

test('an administrator looks at the client as a student, and starts over each time', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await openAs(page, 'administrator');
  const sidebar = page.getByRole('navigation').first();
  const here = sidebar.locator('[aria-current]');
  const studentView = page.getByLabel('শিক্ষার্থীর দৃশ্য');
  await sidebar.getByRole('button', place('সাপোর্ট')).click();
  await studentView.click();
  await expect(here).toHaveText('হোম');
  await sidebar.getByRole('button', place('সাপোর্ট')).click();
  await page.getByRole('button', place('প্রিভিউ বন্ধ')).click();
  // Support was open both before the preview and inside it, yet leaving leads to the admin panel:
  // neither place is taken up again.
  await expect(here).toHaveText('অ্যাডমিন প্যানেল');
  await expect(studentView).not.toBeChecked();
});

test('what is new among the notifications is marked until it was read, also over a restart', async ({
  page,
  backend,
}) => {
  await openAs(page, 'student');
  const bell = page.getByLabel('নোটিফিকেশন');
  const fresh = page.getByText('নতুন', { exact: true });
  // The number sits beside the bell in their common parent, hence the step up.
  await expect(bell.locator('..')).toHaveText('2');
  await bell.click();
  await expect(fresh).toHaveCount(2);
  await page.getByLabel('ফিরে যান').click();
  await expect(bell.locator('..')).toHaveText('');
  // The wait is set up before the press, since a quick reply could otherwise pass unnoticed. It is
  // awaited further down so that this reading is settled before the world is changed.
  const read = page.waitForResponse('**/notifications/read');
  await bell.click();
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeVisible();
  await expect(fresh).toHaveCount(0);
  await read;

  // The same where a restart of the client has opened them.
  backend.world.notices[3]!.readBy = [];
  await page.reload();
  // One notice has lost its readers, so one mark is back, even though the page opens from the
  // reload and not from the bell.
  await expect(fresh).toHaveCount(1);
  await page.getByLabel('ফিরে যান').click();
  await expect(bell.locator('..')).toHaveText('');
  await page.reload();
  await expect(page.getByRole('heading', place('তানিয়া রহমান'))).toBeVisible();
  // Having gone back before the reload, the client must start at home and not on the notifications
  // again.
  await expect(page.getByRole('heading', place('নোটিফিকেশন'))).toBeHidden();
});
