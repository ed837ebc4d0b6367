import { expect, openAs, test } from './kelvano';
import type { Page } from '@playwright/test';

test.use({ viewport: { width: 1280, height: 600 } });

/** How far the content on top is scrolled, in any box. */
const scrolled = (page: Page) =>
  page.evaluate(() => {
    const main = [...document.querySelectorAll('[role=main], .k-panel *')].filter(
      (box) => !box.closest('[inert]'),
    );
    return Math.max(...main.map((box) => box.scrollTop));
  });

async function expectKeysToScroll(page: Page): Promise<void> {
  for (const [there, back] of [['PageDown', 'PageUp'], ['End', 'Home'], [' ', 'Shift+Space'], ['ArrowDown', 'Home']] as const) {
    await page.keyboard.press(there);
    await expect.poll(() => scrolled(page), `${there} scrolls`).toBeGreaterThan(20);
    await page.keyboard.press(back);
    await expect.poll(() => scrolled(page), `${back} scrolls back`).toBe(0);
  }
}

test('the keys scroll a page as soon as it opens, beside the sidebar too, and after a return', async ({ page }) => {
  await openAs(page, 'student');
  await expectKeysToScroll(page);
  await page.getByRole('button', { name: 'রোডম্যাপ' }).first().click();
  await expectKeysToScroll(page);
  console.log(await page.evaluate(() => document.activeElement?.className));
});
