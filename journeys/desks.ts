import type { Browser, Page } from '@playwright/test';
import { GROUPS } from '../src/admin/pages';
import { comeBack } from './kelvano';

/**
 * The pages of the console. They stand apart from `kelvano.ts`, which the measures in `bench/` import too:
 * without a bundler nobody reads the stylesheets behind these pages.
 */
export const DESKS = GROUPS.flatMap(({ pages }) => pages);

/** Opens the console at one of its pages, named by its label in `src/admin/pages.ts`. */
export async function openDesk(where: Page | Browser, label: string): Promise<Page> {
  const desk = DESKS.find((one) => one.label === label);
  if (!desk) throw new Error(`The console has no page "${label}".`);
  const page = await comeBack(where, 'administrator', { tabs: { admin: desk.number } });
  await page.locator('.console-desk').waitFor();
  return page;
}
