/*
 * Checks that a release is neither deleted nor announced by a press that was not meant for it. The
 * first test stops the page's clock and so decides how much time lies between two presses; both
 * tests read the outcome from `world.releases`.
 */
import { passUntil, rest, stopClock } from '../clock';
import { openDesk } from '../desks';
import { expect, release, test } from '../kelvano';

test('the release that slides up under the finger waits for its own press', async ({
  page,
  backend: { world },
}) => {
  world.releases.push(release(44), release(45), release(46));
  // Nothing scrolls when the list gets shorter.
  await page.setViewportSize({ width: 390, height: 1200 });
  await page.clock.install();
  await openDesk(page, 'অ্যাপ আপডেট');
  const bins = page.getByRole('button', { name: 'মুছে দিন' });
  await expect(bins).toHaveCount(3);
  await stopClock(page);
  await rest(page);
  const box = await bins.first().boundingBox();
  // The place is measured once, so each later press hits whatever row has slid there: 46 goes
  // first, and 45 takes its place.
  const press = () => page.mouse.click(box!.x + 20, box!.y + 20);
  await press();
  await passUntil(page, async () => (await bins.count()) === 2);
  await press();
  // Real time, which runs on while the page's clock stands, so a wrong deletion could still reach
  // `world`.
  await page.waitForTimeout(200);
  expect(world.releases.map(({ versionCode }) => versionCode)).toEqual([44, 45]);
  await rest(page);
  await press();
  await page.clock.resume();
  await expect(bins).toHaveCount(1);
  await expect(page.getByText('v1.44.0')).toBeVisible();
});

test('a release is announced by its button alone, with numbers in whatever digits', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'অ্যাপ আপডেট');
  const code = page.getByLabel('versionCode');
  const name = page.getByLabel('সংস্করণ (যেমন 1.0.5)');
  await code.fill('৪৭');
  await name.fill('১.০.৭');
  await name.press('Enter');
  await expect(page.getByLabel('কী নতুন (ব্যবহারকারী এটাই পড়বে)')).toBeFocused();
  expect(world.releases).toHaveLength(0);
  await page.getByRole('button', { name: 'রিলিজ যোগ করুন' }).click();
  await expect(page.getByText('v1.0.7')).toBeVisible();
  await expect(code).toHaveValue('');
  expect(world.releases).toMatchObject([{ versionCode: 47, versionName: '1.0.7' }]);
});
