import { stopClock } from '../clock';
import { expect, openDesk, release, test } from '../kelvano';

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
  const box = await bins.first().boundingBox();
  const press = () => page.mouse.click(box!.x + 20, box!.y + 20);
  await stopClock(page);
  await press();
  await expect(bins).toHaveCount(2);
  await press();
  await page.waitForTimeout(200);
  expect(world.releases.map(({ versionCode }) => versionCode)).toEqual([44, 45]);
  await page.clock.runFor(500);
  await press();
  await expect(bins).toHaveCount(1);
  await expect(page.getByText('v1.44.0')).toBeVisible();
});
