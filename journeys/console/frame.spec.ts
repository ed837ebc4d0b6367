/*
 * Walks through the administrators' console as a browser sees it: moving by menu, tabs, finder and
 * back steps, counts and news dots, and which people get its code at all. Journeys begun with
 * inGallery enter from the Kit page, while those begun with test open the app as a given person or
 * go straight to a desk. Elements are found by role and visible name, or by data-key where a menu
 * group or tab is known by its number. Counts such as 4 and 13 cards rest on the demo data and
 * change with it.
 */
import type { Page } from '@playwright/test';
import { DESKS, openDesk } from '../desks';
import { test as inGallery } from '../gallery';
import { expect, home, openAs, test } from '../kelvano';

/**
 * A page that is covered can stay in the document, and a click on two matches fails, so hidden
 * ones are filtered out. The name is exact because one button's name is part of another's: the
 * phone's console button and the one that opens it at the side.
 */
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const menu = (page: Page, group: number) => page.locator(`[data-key="admin-menu-${group}"]`);
const tab = (page: Page, number: number) => page.locator(`[data-key="admin-sub-${number}"]`);
const FIND = 'খুঁজুন · সব পাতা';
/**
 * Matches built files by the start of their name, a hyphen, and .js at the very end, so
 * /plans_tab-x1.js fits and /plans_tab.js does not. It serves both to block these files and to
 * look for them among the loaded addresses. Renaming either module leaves the check on students
 * and teachers passing for nothing.
 */
const CODE = /\/(admin_screen|plans_tab)-.*\.js$/;

inGallery(
  'every page of the console is two taps away, and back leads to where one was',
  async ({ page }) => {
    await button(page, 'কনসোল').click();
    await expect(heading(page, 'সারসংক্ষেপ')).toBeVisible();
    await expect(page.getByLabel('প্যানেল বন্ধ করুন')).toBeVisible();
    await menu(page, 2).click();
    await expect(heading(page, 'কোর্স')).toBeVisible();
    await tab(page, 10).click();
    await expect(heading(page, 'প্রশ্নব্যাংক')).toBeVisible();
    // The typed note is a probe: its text survives as long as the same page is kept, and is empty
    // once the page is built anew.
    await page.getByLabel('নোট', { exact: true }).fill('খুঁজছি');

    // Covered it stays as it was; left it is gone.
    await button(page, 'ওপরে পাতা').click();
    await expect(heading(page, 'ওপরের পাতা')).toBeVisible();
    await page.goBack();
    await expect(page.getByLabel('নোট', { exact: true })).toHaveValue('খুঁজছি');
    await button(page, 'সাপোর্টে যান').click();
    await expect(tab(page, 13)).toHaveAttribute('aria-current', 'page');
    // Group 2 opens at the question bank, where it was left, and not at its courses as on the
    // first visit. The tab is remembered, the typed note is not.
    await menu(page, 2).click();
    await expect(heading(page, 'প্রশ্নব্যাংক')).toBeVisible();
    await expect(page.getByLabel('নোট', { exact: true })).toHaveValue('');

    await page.getByLabel(FIND).click();
    const finder = page.getByRole('dialog');
    await expect(finder.getByRole('button')).toHaveCount(DESKS.length);
    await expect(finder.getByRole('textbox')).toBeFocused();
    // Typed at the keyboard and not into a locator, so it works just because the finder took the
    // focus. A Latin word finds a desk with a Bengali name, in small letters here and with a
    // capital below.
    await page.keyboard.type('bug');
    await expect(finder.getByText('ত্রুটির খাতা')).toBeVisible();
    // With the finder open, one step back closes that and leaves the page beneath where it was.
    await page.goBack();
    await expect(finder).toBeHidden();
    await expect(heading(page, 'প্রশ্নব্যাংক')).toBeVisible();
    await page.getByLabel(FIND).click();
    await finder.getByRole('textbox').fill('Bug');
    await finder.getByRole('textbox').press('Enter');
    await expect(finder).toBeHidden();
    await expect(heading(page, 'ত্রুটির খাতা')).toBeVisible();
    await page.locator('[data-key="admins-door"]').click();
    await expect(tab(page, 23)).toHaveAttribute('aria-current', 'page');

    // The question bank was opened before and after support, yet it stands once in the way back,
    // at its later place: from support the step leads to courses. The page that was covered and
    // left by goBack does not appear again.
    for (const before of ['ত্রুটির খাতা', 'প্রশ্নব্যাংক', 'সাপোর্ট', 'কোর্স', 'সারসংক্ষেপ']) {
      await page.getByLabel('আগের পাতা').click();
      await expect(heading(page, before)).toBeVisible();
    }
    await page.getByLabel('প্যানেল বন্ধ করুন').click();
    await expect(heading(page, 'Kit')).toBeVisible();
  },
);

inGallery(
  'what waits is counted on menu, tabs and finder, and a count goes before news',
  async ({ page }) => {
    const dot = page.locator('[data-key="admin-updates-dot"]');
    for (const width of [390, 1280]) {
      await page.setViewportSize({ width, height: 800 });
      await button(page, width === 390 ? 'কনসোল' : 'পাশে কনসোল').click();
      // A string is compared with the whole text, so the count 10 follows the name without a
      // space. The same comparison shows that group 6 has a bare name, although its tab 22 counts
      // 99+.
      await expect(menu(page, 1)).toHaveText('জমা কাজ10');
      await expect(menu(page, 6)).toHaveText('সেটিংস');
      await expect(menu(page, 7).locator(dot)).toBeVisible();
      await expect(dot).toHaveCount(1);
      await menu(page, 6).click();
      await expect(tab(page, 22)).toHaveText('ত্রুটির খাতা99+');
      // All groups are in sight at once.
      for (const wide of width === 390 ? [390] : [1280, 1024, 900]) {
        await page.setViewportSize({ width: wide, height: 800 });
        for (const strip of ['.console-menu', '.console-pages']) {
          const cut = page.locator(strip).evaluate((it) => it.scrollWidth - it.clientWidth);
          // The overflow is the content's width less the visible width: 420 in a strip of 390
          // would give 30. On a phone the tabs may scroll sideways, so just the menu is held to 0
          // there.
          if (wide > 390 || strip === '.console-menu') expect(await cut, strip).toBe(0);
        }
      }
      // The inner loop ends at 900 in the wide round, so the width is set back before the arrow is
      // looked for.
      await page.setViewportSize({ width, height: 800 });
      // Beside a sidebar no arrow leads back, and the way back is there all the same.
      await expect(page.getByLabel('আগের পাতা')).toHaveCount(width === 390 ? 1 : 0);
      // The first step goes from settings to the overview, the second out of the console. Ending
      // at Kit matters, as the next width starts from there.
      await page.goBack();
      await expect(heading(page, 'সারসংক্ষেপ')).toBeVisible();
      await page.goBack();
      await expect(heading(page, 'Kit')).toBeVisible();
    }
  },
);

test('an administrator starts in the console, and no part of it that was lost stays lost @core', async ({
  page,
}) => {
  // Set before the app opens, since an administrator lands in the console at once and its code
  // would otherwise be loaded already.
  await page.route(CODE, (route) => route.abort());
  await openAs(page, 'administrator');
  await expect(page.getByText(/^অ্যাডমিন প্যানেলের অংশটি নামানো গেল না।/)).toBeVisible();
  await expect(heading(page, 'অ্যাডমিন')).toBeVisible();
  // This retry still meets the block, so the notice has to come back with its button. The retry
  // after unroute is the one that can succeed.
  await button(page, 'আবার চেষ্টা করুন').click();
  await expect(page.getByText(/^অ্যাডমিন প্যানেলের অংশটি নামানো গেল না।/)).toBeVisible();
  await page.unroute(CODE);
  await button(page, 'আবার চেষ্টা করুন').click();
  await page.getByLabel(FIND).click();
  await page.getByRole('dialog').getByRole('button', { name: 'প্ল্যান', exact: true }).click();
  await expect(page.getByText('মাসিক প্রিমিয়াম')).toBeVisible();

  const leave = async () => {
    // isVisible answers at once without waiting, which suits an arrow that is there just when a
    // page lies behind. One step is taken at most, enough after opening plans from the first page.
    const step = page.getByLabel('আগের পাতা');
    if (await step.isVisible()) await step.click();
    await page.getByLabel('প্যানেল বন্ধ করুন').click();
    await expect(home(page)).toBeVisible();
  };
  // Nobody is held there, and it opens again from the bar and the menu.
  await leave();
  await page.getByLabel('অ্যাডমিন প্যানেল').click();
  await expect(page.getByLabel(FIND)).toBeVisible();
  await leave();
  await page.getByLabel('মেনু').click();
  await page.getByRole('dialog').getByRole('button', { name: 'অ্যাডমিন প্যানেল' }).click();
  await expect(page.getByLabel(FIND)).toBeVisible();
});

test('in a wide window the console stands beside the sidebar, also after a restart', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await openAs(page, 'administrator');
  const sidebar = page.getByRole('navigation').filter({ hasText: 'প্রোফাইল' });
  const here = sidebar.locator('[aria-current]');
  const plans = page.getByText('মাসিক প্রিমিয়াম');
  await expect(here).toHaveText('অ্যাডমিন প্যানেল');
  await page.getByLabel(FIND).click();
  await page.getByRole('dialog').getByRole('button', { name: 'প্ল্যান', exact: true }).click();
  await expect(plans).toBeVisible();
  // The reload has to bring back both the console and the page open in it; plans is not where the
  // console starts.
  await page.reload();
  await expect(here).toHaveText('অ্যাডমিন প্যানেল');
  await expect(plans).toBeVisible();

  await sidebar.getByRole('button', { name: 'প্রোফাইল' }).click();
  await expect(here).toHaveText('প্রোফাইল');
  await sidebar.getByRole('button', { name: 'অ্যাডমিন প্যানেল' }).click();
  await expect(plans).toBeVisible();
});

test('students and teachers neither find the console nor load its code', async ({ browser }) => {
  for (const who of ['student', 'teacher'] as const) {
    for (const width of [390, 1280]) {
      const page = await browser.newPage({ viewport: { width, height: 800 } });
      const loaded: string[] = [];
      // Listening begins before the person is opened, so the files of the very first load are
      // recorded too.
      page.on('request', (request) => loaded.push(request.url()));
      await openAs(page, who);
      // Over a teacher's home stands the own desk.
      if (who === 'teacher' && width === 390) await page.getByLabel('ফিরে যান').click();
      await expect(page.getByLabel('নোটিফিকেশন')).toBeVisible();
      if (width === 390) await page.getByLabel('মেনু').click();
      // The support button is awaited first: a count of 0 for the console's button would also be
      // true of a menu that has not appeared yet.
      await expect(button(page, 'সাপোর্ট').first()).toBeVisible();
      await expect(button(page, 'অ্যাডমিন প্যানেল')).toHaveCount(0);
      // Code fetched late, after the page already looks ready, would be missed without this wait.
      await page.waitForLoadState('networkidle');
      expect(loaded.filter((address) => CODE.test(address))).toEqual([]);
      await page.close();
    }
  }
});

test('what came since the last visit is marked, until it has been seen', async ({ page }) => {
  await openAs(page, 'administrator');
  const news = page.locator('[data-key="admin-updates-dot"]');
  // The prefix ends in 1, so neither the dot nor the fresh mark, whose keys begin much alike, is
  // counted as a card.
  const cards = page.locator('[data-key^="admin-update-1"]');
  const fresh = page.locator('[data-key="admin-update-fresh"]');
  await expect(news).toBeVisible();
  await menu(page, 7).click();
  await expect(cards).toHaveCount(4);
  // Opening the page puts out the dot in the menu, while the mark on the new card stays for this
  // visit and is gone after the reload.
  await expect(news).toBeHidden();
  await expect(cards.first().locator(fresh)).toBeVisible();
  await expect(fresh).toHaveCount(1);
  await button(page, 'পুরনো সংস্করণ দেখুন (৯টি)').click();
  await expect(cards).toHaveCount(13);

  await page.reload();
  await expect(cards).toHaveCount(4);
  await expect(fresh).toHaveCount(0);
  await expect(news).toBeHidden();
});

test('on a phone the second menu shows which page is open', async ({ page }) => {
  await openDesk(page, 'ত্রুটির খাতা');
  // Ratio 1 asks for the whole tab. At the edge of a strip that scrolls, a tab that is partly cut
  // off would not do.
  await expect(tab(page, 22)).toBeInViewport({ ratio: 1 });
});
