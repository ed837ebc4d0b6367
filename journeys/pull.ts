import type { Page } from '@playwright/test';
import { stay } from './clock';
import { expect } from './kelvano';

type Watched = typeof globalThis & { isPulled?: boolean };

/** A finger pulls the page down, as one does to have it asked for again. */
export async function pull(page: Page): Promise<void> {
  // Who pulls while it is being asked for already asks for nothing more.
  await stay(page, 250);
  await expect(page.locator('.k-pull > *')).toHaveCount(0);
  const browser = await page.context().newCDPSession(page);
  await page.evaluate(() => {
    const watched = globalThis as Watched;
    watched.isPulled = false;
    addEventListener('touchmove', ({ defaultPrevented }) => {
      watched.isPulled ||= defaultPrevented;
    });
  });
  // A page that comes back in sight takes no touch at first.
  while (!(await page.evaluate(() => (globalThis as Watched).isPulled))) {
    for (const y of [200, 260, 320, 380, 440]) {
      const type = y === 200 ? 'touchStart' : 'touchMove';
      await browser.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
    }
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
}
