/*
 * Follows a student from the folders to a PDF and back, first with a network and then without. The
 * number of readings joins the two halves: it rises from 58 to 59 with the first reading, and the
 * backend still holds 59 after the second.
 */
import { expect, openAs, test } from './kelvano';

test('a student searches a track’s PDFs, reads one, and finds it again without a network', async ({
  page,
  context,
  backend,
}) => {
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click();
  const drawn = page.getByRole('img', { name: 'পাতা ১', exact: true }).locator('canvas');
  const row = page.locator('.k-press-card', { hasText: '৪৩তম বিসিএস' });
  await openAs(page, 'student');
  await page.getByRole('navigation').getByRole('button', { name: 'ডকুমেন্টস' }).click();
  await press('বিসিএস প্রিলিমিনারি');
  const folders = page.getByRole('button', { name: /^বিসিএস .* থেকে/ });
  await expect(folders).toHaveCount(2);
  // Latin digits are typed here, and one of the two folders stays; the line that counts them still
  // says two.
  await page.getByPlaceholder('ফোল্ডার খুঁজুন…').fill('45');
  await expect(folders).toHaveCount(1);
  await expect(page.getByText('২ টি ফোল্ডার')).toBeVisible();
  await folders.click();

  const search = page.getByPlaceholder('এই ফোল্ডারে খুঁজুন…');
  await search.fill('৪৩');
  await expect(page.getByText('মোট পিডিএফ: ৭').last()).toBeVisible();
  await expect(row).toContainText('৫৮ বার পড়া');
  // Listened for before the click, as a quick reply would otherwise be missed.
  const counted = page.waitForResponse(/\/hit$/);
  await row.click();
  await expect(drawn).toBeVisible();
  await counted;
  await page.goBack();
  await expect(row).toContainText('৫৯ বার পড়া');
  await expect(search).toHaveValue('৪৩');

  await context.setOffline(true);
  await row.click();
  await expect(drawn).toBeVisible();
  await page.goBack();
  await expect(row).toBeVisible();
  expect(backend.world.documents.find(({ id }) => id === 24)!.views).toBe(59);
});
