/*
 * Presses the keys that scroll and checks that what is on top moves and comes back, on pages
 * beside the sidebar and in dialogs. One helper reads the offset of the box that scrolls, the
 * other waits for such a box and tries the keys in pairs. It ends at offset 0, so it can be called
 * again after each step.
 */
import type { Page } from '@playwright/test';
import { expect, openAs, test } from './kelvano';

/** Presses the keys that scroll, without a click before them, on what is on top. */
async function expectKeysToScroll(page: Page): Promise<void> {
  // Nothing scrolls before there is more than fits.
  await expect.poll(() => scrolled(page)).not.toBeNull();
  await page.keyboard.press('Home');
  await expect.poll(() => scrolled(page)).toBe(0);
  // Each pair leaves from the top and returns to it, so a key that does nothing fails at its own
  // step, named by the message.
  for (const [there, back] of [
    ['PageDown', 'PageUp'],
    ['End', 'Home'],
    ['Space', 'Shift+Space'],
    ['ArrowDown', 'ArrowUp'],
  ]) {
    await page.keyboard.press(there!);
    await expect.poll(() => scrolled(page), { message: there, intervals: [50] }).toBeGreaterThan(0);
    await page.keyboard.press(back!);
    await expect.poll(() => scrolled(page), { message: back, intervals: [50] }).toBe(0);
  }
}

/** How far what is on top is scrolled; null where everything fits. */
const scrolled = (page: Page) =>
  page.evaluate(() => {
    const boxes = [...document.querySelectorAll('[role=main], .k-panel, .k-panel *')];
    // The first box in document order wins. Inert parts are passed over, so what lies beneath a
    // dialog is not measured in its place.
    const long = boxes.find(
      (box) =>
        !box.closest('[inert]') &&
        box.scrollHeight > box.clientHeight &&
        getComputedStyle(box).overflowY === 'auto',
    );
    return long ? long.scrollTop : null;
  });

// A low window makes the content longer than its box; without overflow the first poll would fail.
test.use({ viewport: { width: 1280, height: 500 } });

test('beside the sidebar the keys scroll a page as it opens, and after a return to it', async ({
  page,
}) => {
  await openAs(page, 'student');
  // What comes late makes the home longer.
  await page.waitForLoadState('networkidle');
  await expectKeysToScroll(page);
  await page.getByRole('button', { name: 'রোডম্যাপ' }).first().click();
  await expectKeysToScroll(page);
  await page.getByRole('button', { name: 'কোর্স', exact: true }).click();
  await expectKeysToScroll(page);
  await page.getByRole('main').getByRole('button', { name: 'বিসিএস' }).first().click();
  await expectKeysToScroll(page);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expectKeysToScroll(page);
});

test('the keys scroll a sheet and a long dialog, and then the page again', async ({ page }) => {
  await openAs(page, 'student', ['courses']);
  await page.getByRole('button', { name: 'কোর্সটি কিনুন' }).first().click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectKeysToScroll(page);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expectKeysToScroll(page);

  // Lower still, so that this dialog too has more than fits.
  await page.setViewportSize({ width: 1280, height: 280 });
  await openAs(page, 'student', ['examhome']);
  await page.getByRole('button', { name: 'পরীক্ষা দিন' }).first().click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectKeysToScroll(page);
});
