/*
 * Covers finding students in the console: by search, by filter and page, and from the phone number
 * on a payment. The first two tests start from the student desk with its first thirty rows loaded;
 * the last runs in the gallery fixture and begins at a payment. People are renamed or renumbered
 * in the world beforehand or midway, and the page has to find them by asking the backend anew.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { test as inGallery } from '../gallery';
import { expect, holdBack, message, test, upToDate } from '../kelvano';

/**
 * Counts visible rows alone, because a list that is hidden behind another page may still be in the
 * document.
 */
const rows = (page: Page) => page.locator('[data-key^="student-"]').filter({ visible: true });
const search = (page: Page) => page.getByPlaceholder('নাম, মোবাইল, ইমেইল বা আইডি লিখে খুঁজুন');

async function openStudents(page: Page): Promise<void> {
  await openDesk(page, 'শিক্ষার্থী');
  // Thirty rows mean that the first page has arrived, so a test that goes on from here does not
  // race with the first load.
  await expect(rows(page)).toHaveCount(30);
}

test('one student among thousands is found by name, number and ID, and the ID is copied', async ({
  page,
  backend,
  context,
}) => {
  // Without these permissions the browser would refuse the clipboard read at the end of the test.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const { people, crowd } = backend.world;
  // Somebody this far into the crowd is not among the first thirty, which the hidden check
  // confirms before the search begins.
  const student = people.find(({ id }) => id === crowd.first + 2000)!;
  student.name = 'শর্মিষ্ঠা বড়ুয়া';
  await openStudents(page);
  const found = page.locator(`[data-key="student-${student.id}"]`);
  await expect(found).toBeHidden();
  for (const typed of ['শর্মিষ্ঠা', student.mobile, String(student.id)]) {
    await search(page).fill(typed);
    await search(page).press('Enter');
    await expect(found).toBeVisible();
    await page.getByRole('button', { name: 'মুছুন', exact: true }).click();
    await expect(found).toBeHidden();
    // The full list has to be back before the next round, or the row found by name could pass for
    // a hit by number.
    await expect(rows(page)).toHaveCount(30);
  }

  await search(page).fill(student.mobile);
  await page.getByRole('button', { name: 'খুঁজুন', exact: true }).click();
  await expect(rows(page)).toHaveCount(1);
  // A copied number opens nothing.
  await found.getByRole('button', { name: student.mobile }).click();
  await expect(message(page)).toHaveText('মোবাইল কপি হয়েছে');
  await found.getByRole('button', { name: 'শিক্ষার্থীর প্রোফাইল' }).press('Enter');
  const identity = page.locator('[data-key="student-identity"]');
  await identity.getByRole('button', { name: `ID ${student.id}` }).click();
  await expect(message(page)).toContainText('শিক্ষার্থীর আইডি কপি হয়েছে');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(String(student.id));

  // The page opens again after a restart, and below it the desk is as it was left.
  await page.reload();
  await expect(identity).toContainText(student.name);
  await page.goBack();
  await expect(rows(page)).toHaveCount(30);
});

test('an answer that comes late never stands under another page', async ({ page }) => {
  await openStudents(page);
  const next = page.getByRole('button', { name: 'পরের ৩০ জন' });
  const letGo = await holdBack(page, '/admin/students');
  await next.click();
  await expect(rows(page)).toHaveCount(0);
  // Nobody waits for it any more.
  const dropped = page.waitForEvent('requestfailed', (request) => request.url().includes('page=2'));
  await page.getByRole('button', { name: 'ব্লক করা', exact: true }).click();
  // The failed request for page 2 is the sign that the page itself gave it up when the filter was
  // chosen.
  await dropped;
  const blocked = await rows(page).first().getAttribute('data-key');
  letGo();
  // Gives the released answer time to do harm: had it been taken in, the first row would no longer
  // be that of the blocked list.
  await upToDate(page);
  await expect(rows(page).first()).toHaveAttribute('data-key', blocked!);
});

inGallery(
  'a payment leads to whoever has the number that it came from',
  async ({ page, backend }) => {
    // Signs the administrator in.
    await page.getByRole('button', { name: 'প্ল্যান', exact: true }).click();
    await expect(page.getByText('মাসিক প্রিমিয়াম')).toBeVisible();
    await page.goBack();
    const find = page.getByRole('button', { name: 'শিক্ষার্থীর প্রোফাইল' });
    await find.click();
    await expect(message(page)).toContainText('01000000077 — এই নম্বরে কোনো অ্যাকাউন্ট পাওয়া যায়নি।');

    // Two people get the number that nobody had a moment ago, so the same button now has to offer
    // a choice. Nothing is reloaded in between, which shows that the lookup is made at each press.
    const [one, other] = backend.world.people.slice(-2);
    one!.mobile = '01000000077';
    other!.mobile = '01000000077';
    await find.click();
    const chooser = page.getByRole('dialog', { name: '01000000077 — ২টি অ্যাকাউন্ট' });
    await expect(chooser).toBeVisible();
    // Going back closes the chooser alone; the payment must still be there for the next press.
    await page.goBack();
    await expect(chooser).toBeHidden();
    await find.click();
    await chooser.getByRole('button', { name: `আইডি ${other!.id}` }).click();
    const identity = page.locator('[data-key="student-identity"]');
    await expect(identity).toContainText(`ID ${other!.id}`);
    await page.goBack();

    // With one owner left there is nothing to choose, and the profile opens directly.
    one!.mobile = '';
    await find.click();
    await expect(identity).toContainText(`ID ${other!.id}`);
  },
);
