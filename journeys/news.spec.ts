/*
 * Puts two promotions into the backend's world and loads the client again and again to see which
 * one shows. The world's records are the very objects made here, so the counts can be read from
 * them and a change to one reaches the next load.
 */
import { expect, message, openAs, promo, release, test } from './kelvano';

const name = { name: 'তানিয়া রহমান' };

test('a promotion shows once, and again when it has changed', async ({ page, backend }) => {
  const { promos, releases } = backend.world;
  // It is for the phones' app: a browser has the newest client, and nothing stands before this.
  releases.push(release(99, { isMandatory: true }));
  const offer = promo(7, {
    title: 'নতুন ব্যাচ',
    body: 'ভর্তি চলছে',
    linkUrl: `${backend.url}/app/icon.svg`,
    image: promos[0]?.image,
  });
  // The second has a link that is not a web address: pressing its button gives a message, and the
  // dialog closes all the same.
  promos.push(offer, promo(8, { title: 'দ্বিতীয়', linkUrl: 'javascript:alert(1)' }));
  await openAs(page, 'student');
  const first = page.getByRole('dialog', { name: 'নতুন ব্যাচ' });
  await expect(first.getByText('ভর্তি চলছে')).toBeVisible();
  await expect
    .poll(() => first.locator('img').evaluate((image) => image.clientHeight))
    .toBeGreaterThan(100);
  const opened = page.waitForEvent('popup');
  await first.getByRole('button', { name: 'দেখুন' }).click();
  expect((await opened).url()).toBe(offer.linkUrl);
  await expect(first).toBeHidden();
  // Polled, since the counts may reach the backend after the dialog has gone.
  await expect.poll(() => [offer.viewCount, offer.clickCount]).toEqual([1, 1]);

  await page.reload();
  const second = page.getByRole('dialog', { name: 'দ্বিতীয়' });
  await expect(second).toBeVisible();
  await second.getByRole('button', { name: 'দেখুন' }).click();
  await expect(message(page)).toHaveText('লিংক খোলা যায়নি');
  await expect(second).toBeHidden();

  const asked = page.waitForResponse(/\/promos$/);
  await page.reload();
  await asked;
  await expect(page.getByRole('heading', name)).toBeVisible();
  // That no dialog is there would hold at once, so one that comes late is given time to appear.
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // A higher version makes the promotion that was already seen show again.
  offer.version += 1;
  await page.reload();
  await expect(first).toBeVisible();
});
