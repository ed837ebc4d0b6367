import type { Page } from '@playwright/test';
import { SLOWER } from './first_visit';

/**
 * Slows a page's processor to a cheap phone's. From then on it notes the longest task that held it up,
 * in milliseconds; the browser tells of those above 50.
 */
export async function noteLongTasks(page: Page): Promise<() => Promise<number>> {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.waitForTimeout(1000);
  await page.evaluate(`
    window.longest = 0;
    new PerformanceObserver((tasks) => {
      for (const { duration } of tasks.getEntries()) longest = Math.max(longest, duration);
    }).observe({ type: 'longtask' });
  `);
  return () => page.evaluate<number>('longest');
}
