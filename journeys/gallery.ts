import { type Backend, test as base, expect, serve } from './kelvano';

export { expect };

/** In place of the client, the page that shows the kit. */
export const gallery = {
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads which fixtures are wanted.
  backend: async ({}, use: (backend: Backend) => Promise<void>) => {
    const backend = await serve('.cache/gallery');
    await use(backend);
    await backend.stop();
  },
};

export const test = base.extend(gallery).extend({
  page: async ({ page }, use) => {
    await page.goto('/app/');
    await use(page);
  },
});
