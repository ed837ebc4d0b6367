import type { Browser, BrowserContextOptions } from '@playwright/test';

/** How much slower than this machine a cheap phone is. */
export const SLOWER = 4;

/** As many phones have it: what one request waits, in milliseconds, and what arrives in a second. */
export const THIN_LINE = { latency: 300, bytes: 125_000 };

interface Visit {
  /** From the start of the navigation until the element has been painted. */
  time: number;
  /** How much of that the page's main thread was at work. */
  work: number;
  /** What the page fetched until then, as it came over the line; without the backend's replies. */
  bytes: number;
}

/** Opens an address on a slow processor, with nothing in a cache, until an element is painted. */
export async function firstVisit(
  browser: Browser,
  address: string,
  selector: string,
  { line, ...options }: BrowserContextOptions & { line?: typeof THIN_LINE } = {},
): Promise<Visit> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, ...options });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await devtools.send('Performance.enable');
  if (line) {
    await devtools.send('Network.enable');
    await devtools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: line.latency,
      downloadThroughput: line.bytes,
      uploadThroughput: line.bytes,
    });
  }
  // What a frame's callback finds is painted when the next task runs.
  await page.addInitScript(`
    window.painted = new Promise((resolve) => {
      requestAnimationFrame(function look() {
        if (!document.querySelector('${selector}')) requestAnimationFrame(look);
        else setTimeout(() => resolve(performance.now()));
      });
    });
  `);
  // What follows the first painting is no part of it.
  await page.goto(address, { waitUntil: 'commit' });
  await page.evaluate('painted');
  const { metrics } = await devtools.send('Performance.getMetrics');
  const work = 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN);
  const seen = await page.evaluate<Omit<Visit, 'work'>>(`painted.then((time) => ({
    time,
    bytes: performance
      .getEntriesByType('resource')
      .filter(({ name, responseEnd }) => !name.includes('/api/') && responseEnd < time)
      // What came out of a cache was not transferred.
      .reduce((sum, file) => sum + (file.transferSize && file.encodedBodySize), 0),
  }))`);
  await context.close();
  return { ...seen, work };
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
