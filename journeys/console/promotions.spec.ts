/*
 * What an administrator publishes is followed from the console into the backend's records and on
 * to a student's page. The tests put faults between the two, mostly a reply that is cut after the
 * work is done, and then count the records to see that nothing was made twice. Promotions and
 * notices are read straight from the shared world, so page and record can be compared after a
 * step. A second page, opened as a student, shows what reaches the reader.
 */
import type { Locator, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, openAs, slowLine, test, upToDate } from '../kelvano';

/**
 * A row is found by its key and not by its text, so the locator still holds when the title or the
 * placement changes.
 */
const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

/** The smallest picture there is. */
const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
);

test('a promotion made in the console stands on the student’s home until it is switched off', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openDesk(page, 'বিজ্ঞাপন');
  const dialog = page.getByRole('dialog');
  const field = (label: string) => dialog.getByLabel(label, { exact: true });
  const save = dialog.getByRole('button', { name: 'সংরক্ষণ' });
  const before = world.promos.length;

  await page.getByRole('button', { name: 'নতুন বিজ্ঞাপন' }).click();
  await dialog.getByRole('radio', { name: 'পণ্য' }).click();
  await field('শিরোনাম (ঐচ্ছিক)').fill('ব্যাংক জব সহায়িকা');
  // The title is filled in but no picture is chosen, and a product without one is refused.
  await save.click();
  await expect(message(page)).toHaveText('হিরো ব্যানার ও পণ্যে ছবি দিতেই হবে');
  // The wait begins before the click and is awaited after it; begun later, it could miss the
  // event.
  const chooser = page.waitForEvent('filechooser');
  await dialog.getByRole('button', { name: 'বাছুন' }).click();
  const file = { name: 'বই.png', mimeType: 'image/png', buffer: PICTURE };
  await (await chooser).setFiles(file);
  await expect(dialog.getByText('বই.png')).toBeVisible();
  await field('দাম ৳').fill('12.50');
  await save.click();
  await expect(dialog.getByRole('alert')).toHaveText('পূর্ণসংখ্যায় লিখুন, যেমন ২৫০');
  await field('দাম ৳').fill('৫০০');
  // The order may be negative, and Bengali digits work behind the minus sign too: '-১' is stored
  // as -1.
  await field('ক্রম').fill('-১');
  // It is there once, though nobody heard the answer.
  faults.next('POST /admin/promos', { cut: 'reply' });
  await save.click();
  await expect(dialog).toBeHidden();
  // This is the record itself, not a copy. The checks further down read it again after later
  // saves, and the test also writes to it.
  const made = world.promos.at(-1)!;
  expect(world.promos).toHaveLength(before + 1);
  expect(made).toMatchObject({ placement: 'product', price: 500, sortOrder: -1 });
  // A result of 0 means that the stored picture has the same bytes as the chosen file.
  expect(Buffer.compare(made.image!.bytes, PICTURE)).toBe(0);

  const student = await openAs(browser, 'student');
  const product = student.getByText('ব্যাংক জব সহায়িকা');
  /** Where the exams come much sooner, the home leaves the promotions for the next time. */
  const onHome = (thing: Locator) =>
    expect(async () => {
      // Each round loads the page anew and gives the thing five seconds; waiting longer on one
      // load would not bring promotions that this load left out.
      await student.reload();
      await expect(thing).toBeAttached({ timeout: 5000 });
    }).toPass();
  await onHome(product);
  await expect(student.getByText('৳ ৫০০')).toBeVisible();

  // The rows stand while the change is on its way, and the switch tells what the record has.
  const card = at(page, `promo-${made.id}`);
  // The refusal is used up by the first click. The switch must still be on after it, and only the
  // second click turns it off.
  faults.next(`POST /admin/promos/${made.id}`, { status: 500, reply: { message: 'এখন নয়।' } });
  await card.getByRole('switch').click();
  await expect(message(page)).toHaveText('এখন নয়।');
  await expect(card.getByRole('switch')).toBeChecked();
  await card.getByRole('switch').click();
  await expect(card.getByRole('switch')).not.toBeChecked();
  // Switching off changes one property; a request that dropped the others would show here as a
  // lost price or title.
  expect(made).toMatchObject({ isActive: false, price: 500, title: 'ব্যাংক জব সহায়িকা' });
  // Another promotion is awaited first. Without it the count of 0 below would also pass on a home
  // that shows no promotions at all.
  await onHome(student.getByText('মানসিক দক্ষতার অনুশীলন খাতা'));
  await expect(product).toHaveCount(0);

  // Another administrator has written more since; and what a hidden field holds stops nothing.
  made.body = 'ডাকে পাঠানো হয়';
  await card.getByRole('button', { name: 'সম্পাদনা' }).click();
  // The text was written straight into the record, so the form shows it only if it has fresh data
  // and not what the page held before.
  await expect(field('বিস্তারিত লেখা (ঐচ্ছিক)')).toHaveValue(made.body);
  // These letters are no number and would be refused in a visible field. Choosing the hero
  // placement takes the field out of play: the save succeeds, oldPrice is null and the price stays
  // 500.
  await field('কাটা দাম ৳').fill('অনেক');
  await dialog.getByRole('radio', { name: 'হিরো' }).click();
  await dialog.getByRole('switch', { name: 'চালু' }).click();
  await save.click();
  await expect(dialog).toBeHidden();
  expect(made).toMatchObject({ placement: 'hero', isActive: true, price: 500, oldPrice: null });
  await expect(card).toContainText('হিরো ব্যানার');
  await expect(card).toContainText('ডাকে পাঠানো হয়');
  await onHome(product);

  await card.getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(dialog).toContainText('"ব্যাংক জব সহায়িকা" আর কেউ দেখবে না।');
  await dialog.getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(card).toHaveCount(0);
  expect(world.promos).toHaveLength(before);
});

test('a promotion that is opened again at once, over a slow line, is the new one', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'বিজ্ঞাপন');
  const [promo] = world.promos;
  const dialog = page.getByRole('dialog');
  const field = (label: string) => dialog.getByLabel(label, { exact: true });
  // The id finds the same promotion after its title has changed.
  const open = () => at(page, `promo-${promo!.id}`).getByRole('button', { name: 'সম্পাদনা' }).click();
  const change = async (label: string, value: string) => {
    await field(label).fill(value);
    await dialog.getByRole('button', { name: 'সংরক্ষণ' }).click();
    await expect(dialog).toBeHidden();
  };
  await slowLine(page);
  await open();
  await change('শিরোনাম (ঐচ্ছিক)', 'নতুন নাম');
  await open();
  // The form is opened right after the save. An older copy would show the former title here, and
  // the next save could write it back.
  await expect(field('শিরোনাম (ঐচ্ছিক)')).toHaveValue('নতুন নাম');
  await change('ক্রম', '7');
  expect(promo).toMatchObject({ title: 'নতুন নাম', sortOrder: 7 });
});

test('everybody is told once, however the answer is lost', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openDesk(page, 'নোটিশ পাঠান');
  const title = page.getByLabel('শিরোনাম', { exact: true });
  const send = page.getByRole('button', { name: 'পাঠান', exact: true });
  // The world is read anew at each call, so the same function serves before and after a send.
  const told = () => world.notices.filter((notice) => notice.title === 'কাল পরীক্ষা');

  // Two spaces count as no title.
  await title.fill('  ');
  await send.click();
  await expect(message(page)).toHaveText('শিরোনাম দিন');
  await title.fill('কাল পরীক্ষা');
  await title.press('Enter');
  const body = page.getByLabel('বিবরণ (ঐচ্ছিক)');
  await expect(body).toBeFocused();
  await body.fill('সকাল ৯টায়');
  // Here the request itself is cut: no notice exists afterwards, and the words stay in the form
  // for another try.
  faults.next('POST /admin/notifications', { cut: true });
  await send.click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  await expect(title).toHaveValue('কাল পরীক্ষা');
  expect(told()).toHaveLength(0);

  // Now only the reply is lost. The page must find out that the notice exists, report success and
  // leave a single one.
  faults.next('POST /admin/notifications', { cut: 'reply' });
  await send.click();
  await expect(message(page)).toHaveText('সব ইউজারকে নোটিফিকেশন পাঠানো হয়েছে ✓');
  await expect(title).toHaveValue('');
  await expect(page.getByText('কাল পরীক্ষা')).toHaveCount(1);
  expect(told()).toHaveLength(1);

  // The same words another day are another notice, also where the page finds the last one only later.
  const sent = 'সব ইউজারকে নোটিফিকেশন পাঠানো হয়েছে ✓';
  await message(page).click();
  await title.fill('কাল পরীক্ষা');
  await body.fill('সকাল ৯টায়');
  await upToDate(page);
  // The first read of the list is merely delayed by a millisecond, and the six after it are cut.
  // As the reply to the send is lost too, the page can't tell whether the notice went out and says
  // so.
  faults.next('GET /admin/notifications', { stallMs: 1 });
  faults.next('GET /admin/notifications', { cut: true, times: 6 });
  faults.next('POST /admin/notifications', { cut: 'reply' });
  await send.click();
  await expect(message(page)).toContainText('জানা যায়নি');
  await page.goBack();
  await page.getByRole('button', { name: 'পাতায় থাকুন' }).click();
  // Send is not pressed again before this. The page learns by itself that the notice is there, and
  // only then empties the form.
  await expect(message(page)).toHaveText(sent);
  await expect(title).toHaveValue('');
  await title.fill('কাল পরীক্ষা');
  await body.fill('সকাল ৯টায়');
  await send.click();
  await expect(page.getByText('কাল পরীক্ষা')).toHaveCount(3);
  // Three sends with equal words make three notices; telling them apart by their text alone would
  // give fewer.
  expect(told()).toHaveLength(3);

  const student = await openAs(browser, 'student', ['notifications']);
  await expect(student.getByText('কাল পরীক্ষা')).toHaveCount(3);
});
