/*
 * Checks where the browser's own back button leads from an entry that the page pushed, with and
 * without a click before it.
 */
import { expect } from './kelvano';
import { test } from './real_back';

const PUSHING = `
  <button onclick="history.pushState(null, '', '/pushed')">Push</button>
  <script>
    if (location.hash === '#alone') {
      setTimeout(() => history.pushState(null, '', '/pushed'), 100);
    }
  </script>`;

// From `/pushed`, back passes over `/page#alone`, where nobody touched anything, and lands on
// `/before`. After a click, `/page` counts as a stop.
for (const [pushed, way, ground] of [
  ['by the page alone', '/page#alone', '/before'],
  ['in a gesture', '/page', '/page'],
] as const) {
  test(`an entry pushed ${pushed}: the real back button leads to ${ground}`, async ({
    page,
    pressBack,
  }) => {
    await page.route(/before|page/, (route) =>
      route.fulfill({ contentType: 'text/html', body: PUSHING }),
    );
    await page.goto('/before');
    await page.goto(way);
    if (way === '/page') await page.getByRole('button').click();
    await expect(page).toHaveURL('/pushed');
    await pressBack();
    await expect(page).toHaveURL(ground);
  });
}
