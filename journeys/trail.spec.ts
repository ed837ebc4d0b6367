/*
 * Follows a signed-in student through reloads and through a page whose script cannot be fetched. A
 * page that was open comes back after a reload with the home still beneath it, while the script
 * that answers 404 leads to an offer to start anew, which ends at the home.
 */
import { expect, signIn, test } from './kelvano';

const back = 'ফিরে যান';
const notifications = { name: 'নোটিফিকেশন' };

test('a client that was closed opens the same page again, over the home @core', async ({
  page,
}) => {
  await signIn(page, 'student');
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByRole('heading', notifications)).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', notifications)).toBeVisible();
  await page.getByLabel(back).click();
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
  await expect(page.getByRole('heading', notifications)).toBeHidden();
});

test('a client that was replaced on the server offers to start anew, and comes back', async ({
  page,
}) => {
  await signIn(page, 'student');
  const code = /notifications_screen-.*\.js$/;
  await page.route(code, (route) => route.fulfill({ status: 404 }));
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByText('নতুন সংস্করণ এসেছে।')).toBeVisible();
  // The 404 has to be lifted before the restart, or the new client could run into it as well.
  await page.unroute(code);
  await page.getByRole('button', { name: 'আবার চালু করুন' }).click();
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});
