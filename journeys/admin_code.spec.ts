/*
 * Takes an administrator through the second step of signing in, where a code is asked for on a
 * device that is not known. The first test holds replies back, spoils one and ends the sessions,
 * to see what the page keeps, empties or asks for again. The second meets the same step over an
 * exam that is still running.
 */
import { choose, sitExam } from './exam';
import { addExam, expect, holdBack, message, signIn, test, trySignIn } from './kelvano';

test('an administrator gives a code on a new device, and lands in the console', async ({
  page,
  backend,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const code = page.getByRole('textbox', { name: 'কোড', exact: true });
  const inConsole = page.getByLabel('খুঁজুন · সব পাতা');

  // The code is here, and typed, before the reply to asking for it is.
  const letGo = await holdBack(page, '/auth/admin/otp/send');
  await trySignIn(page, 'administrator with code');
  await code.fill('০০০০০০');
  // Nothing has been sent yet, so this key press must neither check the code nor bring a message.
  // The code typed in Bengali digits stays, as 000000, for the next press.
  await page.keyboard.press('Enter');
  letGo();
  await expect(page.getByText('কোড পাঠানো হয়েছে SMS-এ: 01••••0006')).toBeVisible();
  await expect(message(page)).toBeHidden();
  await expect(code).toHaveValue('000000');
  await page.keyboard.press('Enter');
  await expect(message(page)).toHaveText('কোডটি ঠিক নয় — মিলিয়ে আবার লিখুন।');

  // On another way it is sent at once; on the same one after a while.
  await expect(page.getByRole('button', { name: /^আবার পাঠান/ })).toBeDisabled();
  await button('ইমেইলে নিন').click();
  await expect(page.getByText(/^কোড পাঠানো হয়েছে ইমেইলে: na/)).toBeVisible();
  await expect(button('SMS-এ নিন')).toBeVisible();
  // A code typed for the first way is of no use for the second, so the field is emptied.
  await expect(code).toHaveValue('');

  // Some write the য় as one character, others as two.
  backend.faults.next('/auth/admin/otp/verify', {
    status: 422,
    reply: { message: 'যাচাইয়ের সম\u09df শেষ' },
  });
  await code.fill(backend.world.oneTimeCode);
  await page.keyboard.press('Enter');
  await expect(message(page)).toHaveText('যাচাইয়ের সময় শেষ — আবার লগইন করুন।');
  await button('লগইন করুন').click();
  await expect(page.getByText(/^কোড পাঠানো হয়েছে/)).toBeVisible();
  await code.fill(backend.world.oneTimeCode);
  await button('যাচাই করে ঢুকুন').click();
  await expect(inConsole).toBeVisible();

  // The device is known from now on.
  backend.world.sessions.length = 0;
  await page.reload();
  // Without a session the password is needed again, but no code is.
  await signIn(page, 'administrator with code');
  await expect(inConsole).toBeVisible();
});

test('over an exam whose session expired the code leads back to it', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world).id, 'administrator with code');
  await choose(page, 1, 1);
  // The count in the name is one answer out of ten; finding this button again at the end shows
  // that the answer was kept.
  const handIn = page.getByRole('button', { name: 'জমা দিন (1/10)' });
  backend.world.sessions.length = 0;
  await handIn.click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন' }).click();
  await trySignIn(page, 'administrator with code');
  await expect(page.getByText(/^কোড পাঠানো হয়েছে/)).toBeVisible();
  await page.getByLabel('কোড', { exact: true }).fill(backend.world.oneTimeCode);
  await page.keyboard.press('Enter');
  await expect(handIn).toBeVisible();
});
