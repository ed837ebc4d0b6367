/*
 * Resizes the window between 1280 and 500 pixels while pages, menus and dialogs are open, and
 * checks that they and the words typed into them survive. The first group starts wide, beside a
 * sidebar, the second narrow, with tabs. `turn` does the round trip for one open page: it takes a
 * check from `leaveTraces` before the first resize and runs it after both. The small helpers
 * return locators, which are looked up again at each use and so stay valid across layouts.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, holdBack, home, openAs, test } from './kelvano';

const narrow = (page: Page) => page.setViewportSize({ width: 500, height: 800 });
const wide = (page: Page) => page.setViewportSize({ width: 1280, height: 800 });

/**
 * A string has to match the whole name, so a button whose longer name merely contains it is not
 * taken. A RegExp sets its own bounds.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', typeof name === 'string' ? { name, exact: true } : { name });
const sidebar = (page: Page) => page.locator('.sidebar').getByRole('navigation');
const choose = (page: Page, name: string) =>
  sidebar(page).getByRole('button', { name, exact: true }).click();
const here = (page: Page) => sidebar(page).locator('[aria-current]');
/** The arrow of a page's bar, or the console's own. */
const wayBack = (page: Page) =>
  page.getByLabel(/^(ফিরে যান|আগের পাতা|প্যানেল বন্ধ করুন)$/).filter({ visible: true });

/** The innermost page that is seen. */
const topPage = (page: Page) =>
  page.locator('.k-route:not([data-covered], [data-covered] *)').last();

/** Leaves a mark on what the page holds now, and words in its first field if it has one. */
async function leaveTraces(page: Page): Promise<() => Promise<void>> {
  // A mark set while something still loads could vanish with the elements that the loaded content
  // replaces.
  await expect(page.getByRole('progressbar', { name: 'লোড হচ্ছে' })).toHaveCount(0);
  const top = topPage(page);
  const content = top.locator('.k-scroll:not([data-holds])').filter({ visible: true }).first();
  // The attribute sits on the element itself and not in the app's state, so it is found later only
  // if that same element was kept. A page built anew with equal content fails the check.
  await content.evaluate((box) => box.setAttribute('data-marked', ''));
  // Fields of other types, such as numbers, are passed over. Without a fitting field `words` is
  // null, and the check rests on the mark alone.
  const field = top.locator('input:not([type]), input[type=text], textarea').first();
  const words = (await field.count()) > 0 ? 'আধা লেখা' : null;
  if (words) await field.fill(words);
  return async () => {
    await expect(top.locator('[data-marked]')).toBeVisible();
    if (words) await expect(field).toHaveValue(words);
  };
}

/**
 * An element that is not visible has no box, which gives undefined instead of an error.
 */
const left = async (part: Locator) => (await part.boundingBox())?.x;

/** Turns the page that is open beside the sidebar there and back. */
async function turn(page: Page): Promise<void> {
  const same = await leaveTraces(page);
  const beside = await left(topPage(page));
  await narrow(page);
  // Waiting for the sidebar to go makes sure that the narrow layout is in place before the page is
  // measured, because the width below is read once without a retry.
  await expect(sidebar(page)).toHaveCount(0);
  await same();
  // The full 500 pixels of `narrow` show that nothing is left beside the page.
  expect((await topPage(page).boundingBox())?.width).toBe(500);
  // Two visible arrows, one of the page and one of the console around it, would be as wrong as
  // none.
  await expect(wayBack(page)).toHaveCount(1);
  await wide(page);
  await expect(sidebar(page)).toBeVisible();
  await same();
  expect(await left(topPage(page))).toBe(beside);
}

test.describe('beside the sidebar', () => {
  test.use({ viewport: { width: 1280, height: 800 } });

  test('every place fills a window that gets narrow, as it was left', async ({ page, backend }) => {
    // Done before the sign-in, so that the administrator also gets what a checker sees. Whoever is
    // no administrator stops being a checker.
    for (const person of backend.world.people) person.isChecker = person.isAdmin;
    await openAs(page, 'administrator');
    const places = sidebar(page).getByRole('button');
    await expect(here(page)).toHaveText('অ্যাডমিন প্যানেল');
    // This reads the buttons at once without waiting, so the check on the current place before it
    // has to come first.
    const names = await places.allInnerTexts();
    // With an empty or short list the loop below would pass without having tested much.
    expect(names.length).toBeGreaterThan(19);
    for (const name of names.slice(1)) {
      await test.step(name, async () => {
        await choose(page, name);
        await expect(here(page)).toHaveText(name);
        await turn(page);
        await expect(here(page)).toHaveText(name);
      });
    }

    // From there the way back leads to the phone's home, and all others are as they were.
    await narrow(page);
    await wayBack(page).click();
    await expect(home(page)).toHaveAttribute('aria-current', 'page');
    await wide(page);
    await expect(here(page)).toHaveText('হোম');
    await choose(page, 'প্রোফাইল');
    // These words were typed by `leaveTraces` when the loop came to the profile. They outlast the
    // other places and the turns since.
    await expect(page.getByLabel('নাম', { exact: true })).toHaveValue('আধা লেখা');
  });

  test('so do pages that a place has opened, and dialogs', async ({ page }) => {
    await openAs(page, 'second student');
    await choose(page, 'সব পরীক্ষা');
    await button(page, 'রুটিন').click();
    await turn(page);
    await choose(page, 'সাপোর্ট');
    await page.getByText('পেমেন্ট করেছি, কোর্স খোলেনি').click();
    await turn(page);
    await choose(page, 'সাপোর্ট');

    await button(page, 'নতুন টিকিট').click();
    const words = page.getByRole('dialog').getByRole('textbox').first();
    await words.fill('কোর্স খোলে না');
    // The dialog stays open through both turns, and its locator has to find the same text in
    // either layout.
    await narrow(page);
    await expect(words).toHaveValue('কোর্স খোলে না');
    await wide(page);
    await expect(words).toHaveValue('কোর্স খোলে না');
  });

  test('a sheet over the first page stays, and then the phone’s home is there', async ({
    page,
  }) => {
    await openAs(page, 'student');
    await button(page, 'কিনুন').first().click();
    const sheet = page.getByRole('dialog');
    const number = sheet.getByLabel('যে নম্বর থেকে পাঠিয়েছেন');
    await number.fill('01700000000');
    await narrow(page);
    await expect(number).toHaveValue('01700000000');
    // The sheet takes this step back for itself, and what appears beneath it is the phone's home.
    await page.goBack();
    await expect(sheet).toHaveCount(0);
    await expect(home(page)).toHaveAttribute('aria-current', 'page');
  });

  test('a restart finds in either width what was open in the other', async ({ page }) => {
    await openAs(page, 'student');
    await choose(page, 'সাপোর্ট');
    const newTicket = button(page, 'নতুন টিকিট');
    await expect(newTicket).toBeVisible();
    // Opened wide and restarted narrow. The second half goes the other way: the profile is opened
    // narrow and restarted wide.
    await narrow(page);
    await page.reload();
    await expect(newTicket).toBeVisible();
    await wayBack(page).click();
    await page.getByRole('navigation').getByRole('button', { name: 'প্রোফাইল' }).click();
    await expect(page.getByLabel('নাম', { exact: true })).toBeVisible();
    await wide(page);
    await page.reload();
    await expect(here(page)).toHaveText('প্রোফাইল');
  });
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 500, height: 800 } });

  test('a tab, the menu and an open page stay in a window that gets wide @core', async ({
    page,
  }) => {
    await openAs(page, 'student');
    const tabs = page.getByRole('navigation');
    await tabs.getByRole('button', { name: 'প্রোফাইল' }).click();
    const name = page.getByLabel('নাম', { exact: true });
    await name.fill('তানিয়া র.');
    await wide(page);
    await expect(name).toHaveValue('তানিয়া র.');
    // The menu is opened in the wide window and used in the narrow one, so the open dialog has to
    // survive the turn too.
    await page.getByLabel('মেনু').click();
    await narrow(page);
    await page.getByRole('dialog').getByRole('button', { name: 'সাপোর্ট' }).click();
    await wide(page);
    await expect(button(page, 'নতুন টিকিট')).toBeVisible();
    await wayBack(page).click();
    await expect(name).toHaveValue('তানিয়া র.');
    await home(page).click();
    await expect(here(page)).toHaveText('হোম');

    // What was typed in the other form is still there.
    await narrow(page);
    await tabs.getByRole('button', { name: 'প্রোফাইল' }).click();
    await expect(name).toHaveValue('তানিয়া র.');
  });

  test('the page below may change before the screen is turned @core', async ({ page }) => {
    // The answer to `/me` waits until `answer` is called. The profile is therefore open before the
    // name arrives, and its content changes just ahead of the turn.
    const answer = await holdBack(page, '/me');
    await openAs(page, 'student');
    await page.getByRole('navigation').getByRole('button', { name: 'প্রোফাইল' }).click();
    answer();
    const name = page.getByLabel('নাম', { exact: true });
    await expect(name).toHaveValue('তানিয়া রহমান');
    await wide(page);
    await expect(name).toBeVisible();
  });

  test('a turned window opens no desk, and nothing of the last run', async ({ page }) => {
    await openAs(page, 'administrator');
    await wayBack(page).click();
    await wide(page);
    await expect(here(page)).toHaveText('হোম');
    await choose(page, 'অ্যাডমিন প্যানেল');
    // The panel was opened from the sidebar this time. Leaving it in the narrow window has to
    // count in the wide one too, which must show the home and not the panel.
    await narrow(page);
    await wayBack(page).click();
    await expect(home(page)).toBeVisible();
    await wide(page);
    await expect(here(page)).toHaveText('হোম');
  });
});
