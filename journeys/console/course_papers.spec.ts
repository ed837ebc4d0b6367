/*
 * Follows two things an administrator adds to a course, parts of its syllabus and posted
 * corrections, from the form to their deletion. Both tests note the number stored beforehand, so
 * that an answer lost on the way must lead to one new entry and the deletion back to the same
 * number. The first test also changes the store directly between steps, as a colleague would do
 * it, to see that the page overwrites only what was touched in it.
 */
import type { Page } from '@playwright/test';
import { DEMO_COURSES, expect, message, openAs, test, upToDate } from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');

const OFFLINE = 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';
const courseId = DEMO_COURSES.primary;

test('a part of the syllabus is added once, hidden, changed and deleted', async ({
  page,
  backend: { world, faults },
}) => {
  await openAs(page, 'administrator', ['admin.course', { id: courseId }]);
  const before = world.syllabusParts.length;
  await button(page, 'সিলেবাসের অংশ যোগ করুন').click();
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(message(page)).toHaveText('অংশের নাম দিন');
  await dialog(page)
    .getByLabel(/^অংশের নাম/)
    .fill('বাংলা ব্যাকরণ');
  await expect(dialog(page).getByLabel('ক্রম')).toHaveValue('1');
  // Bengali digits are taken as a number: '৩' is stored as 3, in place of the 1 offered.
  await dialog(page).getByLabel('ক্রম').fill('৩');
  faults.next(`POST /admin/courses/${courseId}/syllabus-parts`, { cut: 'reply' });
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(dialog(page)).toBeHidden();
  expect(world.syllabusParts).toHaveLength(before + 1);
  const part = world.syllabusParts.at(-1)!;
  expect(part).toMatchObject({ title: 'বাংলা ব্যাকরণ', sortOrder: 3, isVisible: true });

  const row = at(page, `syllabus-part-${part.id}`);
  await expect(row).toContainText('বাংলা ব্যাকরণ');

  // The switch leaves alone what a colleague has written meanwhile, and goes back where it could not be
  // stored.
  Object.assign(part, { title: 'ব্যাকরণ', detailsHtml: '<table><tr><td>সন্ধি</td></tr></table>' });
  const shown = row.getByRole('switch');
  const list = `/admin/courses/${courseId}/syllabus-parts`;
  for (const lost of [`GET ${list}`, `PUT /admin/syllabus-parts/${part.id}`]) {
    // A read is cut three times and a write once. The click after the loop succeeds only if one
    // click uses up all three, so the page tries a read again before it gives up.
    faults.next(lost, { cut: true, times: lost.startsWith('GET') ? 3 : 1 });
    await shown.click();
    await expect(message(page)).toHaveText(OFFLINE);
    await expect(shown).toBeChecked();
    // Clears the message, or the next turn would find this one and prove nothing.
    await message(page).click();
  }
  await shown.click();
  await expect(row).toContainText('লুকানো');
  await expect.poll(() => part.isVisible).toBe(false);
  // The page knew the old title, yet the colleague's title and table are kept: the switch reads
  // the list before it writes, which is why a lost read stops it, too.
  expect(part).toMatchObject({ title: 'ব্যাকরণ', detailsHtml: expect.stringContaining('<table>') });

  // The form leaves alone what a colleague has written meanwhile, too.
  part.title = 'বাংলা ব্যাকরণ';
  await row.getByRole('button', { name: 'সম্পাদনা' }).click();
  await dialog(page).getByLabel('ক্রম').fill('৪');
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(dialog(page)).toBeHidden();
  // Only the order was typed, so 4 goes in and the title stays the colleague's.
  expect(part).toMatchObject({ title: 'বাংলা ব্যাকরণ', sortOrder: 4 });
  await expect(row).toContainText('বাংলা ব্যাকরণ');
  await upToDate(page);

  // An exam that names it is counted at once: whoever deletes the part reads of it.
  faults.next(`GET ${list}`, { cut: true, times: 3 });
  await button(page, 'নতুন পরীক্ষা').click();
  await dialog(page).getByLabel('পরীক্ষার নাম').fill('সন্ধি ঝালাই');
  // The form needs the same list to offer the parts, and gets it here at the fourth try.
  await button(page, 'আবার চেষ্টা').click();
  await dialog(page).getByText('বাংলা ব্যাকরণ').click();
  await button(page, 'তৈরি করুন').click();
  await expect(row).toContainText('১টি পরীক্ষায় ব্যবহৃত');

  await row.getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(dialog(page)).toContainText('১টি পরীক্ষা থেকে');
  await dialog(page).getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(message(page)).toHaveText('অংশ মুছে ফেলা হয়েছে');
  await expect(row).toBeHidden();
  expect(world.syllabusParts).toHaveLength(before);
});

test('a correction is posted once, and read by the students of its course', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openAs(page, 'administrator', ['admin.course', { id: courseId }]);
  const before = world.corrections.length;
  await button(page, 'সংশোধনী পোস্ট যোগ করুন').click();
  const save = button(page, 'সংরক্ষণ করুন');
  await dialog(page).getByRole('textbox', { name: 'শিরোনাম' }).fill('৭ নম্বরের উত্তর “ক”');
  await save.click();
  await expect(dialog(page).getByText('শিরোনাম ও বিবরণ দুটোই লাগবে।')).toBeVisible();
  await dialog(page).getByRole('textbox', { name: 'বিবরণ' }).fill('কারণ $x = 2$।');
  // Unsaved text holds the dialog open: Escape leads to a question, and going back keeps title and
  // body for the save.
  await page.keyboard.press('Escape');
  await button(page, 'লেখায় ফিরুন').click();
  faults.next(`POST /admin/courses/${courseId}/corrections`, { cut: 'reply' });
  await save.click();
  await expect(dialog(page)).toBeHidden();
  expect(world.corrections).toHaveLength(before + 1);
  const post = world.corrections.at(-1)!;
  expect(post).toMatchObject({ examId: null, body: 'কারণ $x = 2$।', isVisible: true });

  const student = await openAs(browser, 'student', ['course', { id: courseId }]);
  await student
    .getByRole('button', { name: /সংশোধনী পোস্ট/ })
    .first()
    .click();
  await expect(student.getByText('৭ নম্বরের উত্তর “ক”')).toBeVisible();

  const row = at(page, `correction-${post.id}`);
  faults.next(`DELETE /admin/courses/${courseId}/corrections/${post.id}`, { cut: true });
  // The first turn loses the request and leaves the post; the second starts at the row again, as
  // the question is gone, and gets through.
  for (const line of [OFFLINE, null]) {
    await row.getByRole('button', { name: 'মুছে দিন' }).click();
    await dialog(page).getByRole('button', { name: 'মুছে দাও' }).click();
    if (line) await expect(message(page)).toHaveText(line);
  }
  await expect(row).toBeHidden();
  expect(world.corrections).toHaveLength(before);
});
