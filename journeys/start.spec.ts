/*
 * Signs the demo student in from the bare address and out again through the profile. The reload
 * after each step makes the screen come from what has been kept, not from what the page still
 * remembered.
 */
import { expect, open, signIn, test } from './kelvano';

test('one address leads in, and the sign-in lasts until signed out @core', async ({ page }) => {
  await open(page, '/');
  await signIn(page, 'student');
  const name = page.getByRole('heading', { name: 'তানিয়া রহমান' });
  await expect(name).toBeVisible();
  await page.reload();
  await expect(name).toBeVisible();

  await page.getByRole('button', { name: 'প্রোফাইল' }).click();
  await page.getByRole('button', { name: 'সব ডিভাইস থেকে লগআউট' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'লগআউট' }).click();
  const signInButton = page.getByRole('button', { name: 'লগইন করুন' });
  await expect(signInButton).toBeVisible();
  await page.reload();
  await expect(signInButton).toBeVisible();
});
