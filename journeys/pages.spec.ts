/*
 * Walks through the gallery's pages, dialogs, sheets and messages and checks what going back,
 * double taps, touches and failures leave standing. The number in a page's title tells which page
 * is on top, and the line that begins with "ফেরত এল" tells what a closed page handed to its
 * opener. Most tests go back with `page.goBack`. The last three use `real`, which joins the
 * gallery's fixtures to a `pressBack`, and they load their first address themselves.
 */
import type { Page } from '@playwright/test';
import { comeIn, stay } from './clock';
import { expect, gallery, test } from './gallery';
import { message } from './kelvano';
import { test as realBack } from './real_back';

/**
 * `exact` matters here: "ডায়ালগ" is also part of "ভাঙা ডায়ালগ", and "বার্তা" of "ভাঙা বার্তা".
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * Loosely matched, "পাতা 1" would be found in "পাতা 11" too.
 */
const title = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test('back closes the menu, then the dialog, then asks the page, then leaves it @core', async ({
  page,
}) => {
  await press(page, 'পাতা খুলুন');
  await page.getByLabel('ফেরার আগে জিজ্ঞেস করে').click();
  await press(page, 'মেনু');
  // The menu has to be open before the step back, or that step would meet the page and its
  // question.
  await expect(page.getByRole('menuitemradio', { name: 'এক' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('menu')).toHaveCount(0);

  await press(page, 'ডায়ালগ');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(title(page, 'পাতা 1')).toBeVisible();

  // The first answer stays on the page, so the next step back must ask again; the second answer
  // leaves.
  for (const answer of ['বাতিল', 'হ্যাঁ']) {
    await page.goBack();
    await expect(page.getByText('বেরিয়ে যাবেন?')).toBeVisible();
    await press(page, answer);
  }
  await expect(page.getByText('ফেরত এল: বেরিয়ে গেছে')).toBeVisible();
});

test('a page replaced under its dialog takes the dialog along and ends the wait', async ({
  page,
}) => {
  await press(page, 'পাতা খুলুন');
  await press(page, 'ডায়ালগ');
  await press(page, 'পাতা বদলান');
  await expect(title(page, 'পাতা 11')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // A single step must reach the opener, so neither the replaced page nor its dialog may keep a
  // place in the history. The opener's wait ends with nothing, as the replaced page gave no
  // answer.
  await page.goBack();
  await expect(page.getByText('ফেরত এল: কিছু না')).toBeVisible();
});

test('a page removed from under others goes with its dialog; who opened it goes on', async ({
  page,
}) => {
  await press(page, 'পাতা খুলুন');
  await press(page, 'ওপরে পাতা');
  await press(page, 'নিচের পাতা সরান');
  // Page 1 is taken out while page 2 covers it, and what is on top must not change. The one step
  // back then passes over the gap to the opener.
  await expect(title(page, 'পাতা 2')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('ফেরত এল: নিচ থেকে সরানো')).toBeVisible();
});

test('a covered page and its dialog come back as they were, focus included', async ({ page }) => {
  await press(page, 'পাতা খুলুন');
  await page.getByLabel('নোট', { exact: true }).fill('পাতায় লেখা');
  await press(page, 'ডায়ালগ');
  const note = page.getByLabel('ডায়ালগের নোট');
  await note.fill('ডায়ালগে লেখা');
  // Page 1 has a button of this name too, hence the search inside the dialog. `press` focuses the
  // button before the key, which makes it the place that the focus must return to.
  await page.getByRole('dialog').getByRole('button', { name: 'ওপরে পাতা' }).press('Enter');
  await expect(title(page, 'পাতা 2')).toBeVisible();
  // Hidden, yet not thrown away: the same field must hold its text after the step back.
  await expect(note).not.toBeVisible();
  await page.goBack();
  await expect(note).toHaveValue('ডায়ালগে লেখা');
  await expect(page.getByRole('dialog').getByText('ওপরে পাতা')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.getByLabel('নোট', { exact: true })).toHaveValue('পাতায় লেখা');
  // Closing the dialog hands the focus one level further down, to the button that opened it.
  await expect(page.getByRole('button', { name: 'ডায়ালগ' })).toBeFocused();
});

test('a message answers the last tap, above a dialog too', async ({ page }) => {
  await press(page, 'ডায়ালগ');
  await page.getByRole('dialog').getByText('বাতিল').click();
  await press(page, 'বার্তা');
  // Opened after the message, so this dialog would cover or clear it if messages belonged to the
  // layer below.
  await press(page, 'ডায়ালগ');
  await expect(message(page)).toHaveText('বার্তা');
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a double tap on a dialog’s answer reaches nothing below it', async ({ page }) => {
  await press(page, 'পাতা খুলুন');
  await press(page, 'ডায়ালগ');
  // Measured beforehand, because the second click has to land where the button was even if the
  // dialog is already going. A locator would look for the button again.
  const button = await page.getByRole('button', { name: 'বন্ধ', exact: true }).boundingBox();
  const [x, y] = [button!.x + button!.width / 2, button!.y + button!.height / 2];
  await stay(page, 500);
  await page.mouse.dblclick(x, y);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(title(page, 'পাতা 1')).toBeVisible();
});

test('a double tap on the arrow goes back one page', async ({ page }) => {
  await press(page, 'পাতা খুলুন');
  await press(page, 'ওপরে পাতা');
  // From page 2, two steps back would end at the gallery, so the title of page 1 shows that one
  // was taken.
  await page.getByRole('button', { name: 'ফিরে যান' }).dblclick();
  await expect(title(page, 'পাতা 1')).toBeVisible();
});

test('a page opened over a page with inner pages gives the focus back', async ({ page }) => {
  await press(page, 'পাতার ভেতরে পাতা');
  await press(page, 'সবার ওপরে');
  await page.goBack();
  await expect(page.getByRole('button', { name: 'সবার ওপরে' })).toBeFocused();
  // After the outer page has gone, the inner pages must still stack by themselves: 22 over 21, and
  // back.
  await press(page, 'ওপরে পাতা');
  await expect(title(page, 'পাতা 22')).toBeVisible();
  await page.goBack();
  await expect(title(page, 'পাতা 21')).toBeVisible();
});

test('a sheet rises above the keyboard, with its field and its button in reach @core', async ({
  page,
}) => {
  await press(page, 'শিট');
  const field = page.getByLabel('কী হয়েছে?');
  await field.click();
  // What a phone's keyboard leaves of the page.
  await page.setViewportSize({ width: 390, height: 420 });
  await expect(field).toBeInViewport({ ratio: 0.9 });
  await field.fill('প্রশ্ন খোলে না');
  await page.getByRole('dialog').getByRole('button', { name: 'পাঠান' }).click();
  // The message repeats the typed text, which shows that the press reached the form with its
  // value.
  await expect(message(page)).toHaveText('প্রশ্ন খোলে না');
});

test('a second finger on a sheet that is dragged lets it go', async ({ page }) => {
  await press(page, 'শিট');
  const sheet = page.getByRole('dialog');
  await comeIn(page);
  const place = (await sheet.boundingBox())!;
  // Just 5 pixels below the upper edge of the sheet, where the drag takes hold.
  const finger = { x: place.x + 100, y: place.y + 5 };
  const browser = await page.context().newCDPSession(page);
  // A `touchStart` lists the fingers that are down, so the second one below names the first finger
  // again, where its last move left it.
  const touch = (type: 'touchStart' | 'touchMove', ...touchPoints: { x: number; y: number }[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', finger);
  for (const way of [20, 40, 60]) await touch('touchMove', { x: finger.x, y: finger.y + way });
  // Without this check the last one would also pass for a sheet that had not moved.
  expect((await sheet.boundingBox())!.y).toBeGreaterThan(place.y);
  await touch('touchStart', { x: finger.x, y: finger.y + 60 }, { x: 200, y: 600 });
  // No finger is lifted before this, so it is the second finger that sends the sheet back to its
  // exact place.
  await expect.poll(async () => (await sheet.boundingBox())!.y).toBe(place.y);
});

test('a dialog that fails shows so, and can be closed', async ({ page }) => {
  await press(page, 'ভাঙা ডায়ালগ');
  await expect(page.getByRole('dialog')).toBeInViewport({ ratio: 0.9 });
  await press(page, 'আবার চেষ্টা করুন');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(title(page, 'Kit')).toBeVisible();
});

test('a message that can’t be drawn takes nothing along', async ({ page }) => {
  await press(page, 'ভাঙা বার্তা');
  // A message that works, sent after the broken one, shows that messages as such have survived.
  await press(page, 'বার্তা');
  await expect(message(page)).toHaveText('বার্তা');
  await expect(title(page, 'Kit')).toBeVisible();
});

test('a press that fails is not kept quiet', async ({ page }) => {
  // Listening starts before the press, or the error could be over before anyone waits for it.
  const failure = page.waitForEvent('pageerror');
  await press(page, 'ব্যর্থ কাজ');
  expect((await failure).message).toBe('Failed press');
});

const real = realBack.extend(gallery);

real(
  'ten quick presses of the real back button never leave a page that asks first',
  async ({ page, pressBack }) => {
    await page.goto('/app/');
    await press(page, 'পাতা খুলুন');
    await page.getByLabel('ফেরার আগে জিজ্ঞেস করে').click();
    // As fast as a finger can, without waiting for what each press does.
    const presses = Array.from({ length: 10 }, async (_, at) => {
      // The presses start at 0, 60, 120 and so on up to 540 milliseconds, whether or not the
      // earlier ones have finished.
      await page.waitForTimeout(at * 60);
      await pressBack();
    });
    await Promise.all(presses);
    // Every press asked or took the question away again; none got past it.
    await page.waitForTimeout(300);
    expect(page.url()).toMatch(/\/app\/$/);
    await expect(title(page, 'পাতা 1')).toBeVisible();
  },
);

real(
  'the real back button leaves the client once there is nothing to go back from',
  async ({ page, pressBack, backend }) => {
    // Puts an entry into the history before the client, so that the last press has somewhere to
    // land.
    await page.goto(`${backend.url}/api/app-version`);
    await page.goto('/app/');
    await press(page, 'পাতা খুলুন');
    await pressBack();
    await expect(page.getByText('ফেরত এল: কিছু না')).toBeVisible();
    await pressBack();
    await expect(page).toHaveURL(/app-version/);
  },
);

real(
  'opened from elsewhere in a tab of its own, the client lets itself be left',
  async ({ page, pressBack, context }) => {
    await page.route('/elsewhere', (route) =>
      route.fulfill({ contentType: 'text/html', body: '<a href="/app/" target="_blank">Kit</a>' }),
    );
    await page.goto('/elsewhere');
    // Waits from before the click, since the new tab may open before the click has returned.
    const opened = context.waitForEvent('page');
    await page.getByRole('link').click();
    await press(await opened, 'বার্তা');
    // A press that resolves was handled by the client; one that rejects was left to the browser.
    // The poll presses anew in each round until the client lets go.
    const taken = () =>
      pressBack().then(
        () => 'by the client',
        () => 'by the browser',
      );
    await expect.poll(taken).toBe('by the browser');
  },
);
