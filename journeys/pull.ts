import type { Page } from '@playwright/test';

/** A finger pulls the page down, as one does to have it asked for again. */
export async function pull(page: Page): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  // A page that comes back in sight takes no touch at first.
  await page.waitForTimeout(250);
  for (const y of [200, 260, 320, 380, 440]) {
    const type = y === 200 ? 'touchStart' : 'touchMove';
    await browser.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
  }
  await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
