import type { Route } from '@playwright/test';
import { expect, holdBack, openAs, promo, release, test } from './kelvano';

const name = { name: 'তানিয়া রহমান' };
const later = { name: 'পরে' };
const update = { name: 'এখনই আপডেট করুন' };

test('a promotion shows once, and again when it has changed', async ({ page, backend }) => {
  const { promos } = backend.world;
  const offer = promo(7, {
    title: 'নতুন ব্যাচ',
    body: 'ভর্তি চলছে',
    linkUrl: `${backend.url}/app/icon.svg`,
    image: promos[0]?.image,
  });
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
  await expect.poll(() => [offer.viewCount, offer.clickCount]).toEqual([1, 1]);

  await page.reload();
  const second = page.getByRole('dialog', { name: 'দ্বিতীয়' });
  await expect(second).toBeVisible();
  await second.getByText('বন্ধ করুন').click();
  await expect(second).toBeHidden();

  const asked = page.waitForResponse(/\/promos$/);
  await page.reload();
  await asked;
  await expect(page.getByRole('heading', name)).toBeVisible();
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  offer.version += 1;
  await page.reload();
  await expect(first).toBeVisible();
});

test('a new version is told of, and can be put off until the next one', async ({
  page,
  backend,
}) => {
  backend.world.releases.push(release(2, { notes: 'দ্রুততর' }));
  await openAs(page, 'student');
  const dialog = page.getByRole('dialog', { name: 'নতুন সংস্করণ এসেছে' });
  await expect(dialog.getByText('সংস্করণ 1.2.0')).toBeVisible();
  const opened = page.waitForEvent('popup');
  await dialog.getByRole('button', update).click();
  await opened;
  await dialog.getByRole('button', later).click();
  await expect(dialog).toBeHidden();

  const asked = page.waitForResponse(/\/app-version/);
  await page.reload();
  await asked;
  await expect(page.getByRole('heading', name)).toBeVisible();
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  backend.world.releases.push(release(3));
  await page.reload();
  await expect(dialog.getByText('সংস্করণ 1.3.0')).toBeVisible();
});

test('a mandatory version stands above all, whatever opens or ends beneath it @core', async ({
  page,
  backend,
}) => {
  await openAs(page, 'student');
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeVisible();

  backend.world.releases.push(release(2, { isMandatory: true, requiresReinstall: true }));
  const answer = await holdBack(page, '/me');
  await page.reload();
  const dialog = page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' });
  await expect(dialog).toBeVisible();
  answer();
  // The page that was open comes back beneath it.
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeAttached();
  await expect(dialog.getByRole('button', update)).toBeEnabled();
  await expect(dialog.getByRole('button', later)).toHaveCount(0);
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await page.goBack();
  await expect(dialog).toBeVisible();

  const refuse = await holdBack(page, '/me');
  await page.reload();
  await expect(dialog).toBeVisible();
  backend.world.sessions.length = 0;
  refuse();
  await expect(page.getByText('আপনার লগইনের মেয়াদ শেষ')).toBeVisible();
  await expect(dialog).toBeVisible();
});

test('a session that ends first does not open a way around a mandatory version', async ({
  page,
  backend,
}) => {
  await Promise.all([page.waitForResponse(/\/app-version/), openAs(page, 'student')]);
  backend.world.releases.push(release(2, { isMandatory: true }));
  const held: Route[] = [];
  await page.route(/\/api\/(me|app-version)/, (route) => void held.push(route));
  await page.reload();
  await expect.poll(() => held.length).toBe(2);
  backend.world.sessions.length = 0;
  await held[0]?.continue();
  await expect(page.getByText('আপনার লগইনের মেয়াদ শেষ')).toBeVisible();
  await held[1]?.continue();
  await expect(page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' })).toBeVisible();
});

test('nobody is kept out of a running exam by a mandatory version', async ({ page, backend }) => {
  backend.world.releases.push(release(2, { isMandatory: true }));
  await page.addInitScript(() => {
    const ends_at = new Date(Date.now() + 60_000).toISOString();
    localStorage.setItem('exam_clock:l:5', JSON.stringify({ session_id: 1, ends_at }));
  });
  await openAs(page, 'student');
  await page.getByRole('button', later).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
