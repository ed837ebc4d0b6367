import { test as base, expect, type Page } from '@playwright/test';
import { DEMO_MOBILES, DEMO_PASSWORD, type DemoPerson } from '../backend/accounts/people';
import { type Backend, startBackend } from '../backend/backend';

export { expect };

/** Every journey has a backend of its own, with its own world, that also serves the client. */
export const test = base.extend<{ backend: Backend }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads which fixtures are wanted.
  backend: async ({}, use) => {
    const backend = await startBackend({ clientDir: 'dist' });
    await use(backend);
    await backend.stop();
  },
  baseURL: ({ backend }, use) => use(backend.url),
});

/** Opens the client; with a query, as a link would. */
export const open = (page: Page, path = '/app/') => page.goto(path);

/** There while the phone's home is on top. */
export const home = (page: Page) =>
  page.getByRole('navigation').getByRole('button', { name: 'হোম' });

/** The short message on the screen now; a tap sends it away. */
export const message = (page: Page) => page.getByRole('status').locator('> *');

/** Signs in on the sign-in page, which is opened first when nothing is. */
export async function signIn(page: Page, who: DemoPerson): Promise<void> {
  await trySignIn(page, who);
  await expect(page.getByRole('button', { name: 'লগইন করুন', exact: true })).toBeHidden();
}

/** The same, where it may be refused. */
export async function trySignIn(page: Page, who: DemoPerson): Promise<void> {
  if (page.url() === 'about:blank') await open(page);
  await page.getByLabel('মোবাইল নম্বর বা ইমেইল').fill(DEMO_MOBILES[who]);
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill(DEMO_PASSWORD);
  await page.getByRole('button', { name: 'লগইন করুন', exact: true }).click();
}
