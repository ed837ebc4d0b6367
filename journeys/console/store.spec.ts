/*
 * Walks the store desk of the admin console in a real browser and compares what the page shows
 * with the backend's in-memory world. The first test takes one item through creation, editing and
 * deletion while a second session watches the same shelf as a student; the other edits an existing
 * item twice over a slow line. The tests also write to the world directly, to stand in for another
 * administrator, so the order of such writes and clicks matters.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, openAs, slowLine, test } from '../kelvano';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('an item is put into the store once, at the price that was typed, and leaves it again', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  const { storeItems } = world;
  // Taken before anything is added, because both later length checks are relative to it: count + 1
  // after the save, count again after the deletion.
  const count = storeItems.length;
  await openDesk(page, 'স্টোর');
  const dialog = page.getByRole('dialog');
  const field = (label: string) => dialog.getByLabel(label, { exact: true });
  const choose = async (label: string, value: string) => {
    await dialog.getByRole('button', { name: label }).click();
    await page.getByRole('menuitemradio', { name: value }).click();
  };

  await button(page, 'নতুন আইটেম').click();
  await choose('ধরন', 'বই (ফিজিক্যাল)');
  // A word is no number, yet it must not get in the way: once the type is an e-book the field is
  // hidden and the item is stored with stock null.
  await field('স্টক').fill('বারো');
  await choose('ধরন', 'ইবুক');
  await expect(field('স্টক')).toBeHidden();
  await field('শিরোনাম').fill('ইংরেজি শব্দভান্ডার');
  await field('ফাইল লিংক (PDF/read URL)').fill('https://example.com/words.pdf');
  await field('দাম (৳)').fill('12.50');
  await button(page, 'সেভ').click();
  await expect(dialog.getByRole('alert')).toHaveText('পূর্ণসংখ্যায় লিখুন, যেমন ২৫০');
  await field('দাম (৳)').fill('৫০০');
  await choose('সম্পর্কিত আইটেম', 'BOOK: ব্যাংক গণিত (ছাপা বই)');
  // The item is stored but the page gets no answer. The dialog must close all the same, and the
  // length check below would catch a second copy.
  faults.next('POST /admin/content', { cut: 'reply' });
  await button(page, 'সেভ').click();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('EBOOK • ৳500')).toBeVisible();
  expect(storeItems).toHaveLength(count + 1);
  expect(storeItems.at(-1)).toMatchObject({ price: 500, stock: null, linkedId: 5 });

  const student = await openAs(browser, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  await expect(button(student, '৳500')).toBeVisible();

  // Another administrator has changed the price since the page was loaded.
  storeItems.at(-1)!.price = 450;
  await button(page, 'সম্পাদনা').last().click();
  await expect(field('দাম (৳)')).toHaveValue('450');
  await expect(dialog.getByRole('button', { name: 'সম্পর্কিত আইটেম' })).toContainText('ছাপা বই');
  await dialog.getByRole('switch', { name: 'সক্রিয়' }).click();
  await button(page, 'সেভ').click();
  await expect(page.getByText('EBOOK • ৳450 • নিষ্ক্রিয়')).toBeVisible();
  await student.reload();
  // Waiting for another item's price first shows that the list has loaded; on a page still empty
  // the hidden check would pass at once.
  await expect(button(student, '৳120')).toBeVisible();
  await expect(button(student, '৳500')).toBeHidden();

  // What somebody has bought stays.
  await button(page, 'মুছুন').nth(3).click();
  await button(page, 'মুছুন').last().click();
  await expect(message(page)).toContainText('মোছা যাবে না');
  await button(page, 'মুছুন').last().click();
  await expect(dialog).toContainText('"ইংরেজি শব্দভান্ডার"');
  await dialog.getByRole('button', { name: 'মুছুন' }).click();
  await expect(page.getByText('ইংরেজি শব্দভান্ডার')).toBeHidden();
  expect(storeItems).toHaveLength(count);
});

test('an item changed over a slow line and opened again at once is the new one', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'স্টোর');
  const [item] = world.storeItems;
  const dialog = page.getByRole('dialog');
  const edit = page.locator(`[data-key="item-${item!.id}"]`).getByRole('button', { name: 'সম্পাদনা' });
  const change = async (label: string, value: string) => {
    await dialog.getByLabel(label, { exact: true }).fill(value);
    await button(page, 'সেভ').click();
    await expect(dialog).toBeHidden();
  };
  await slowLine(page);
  await edit.click();
  await change('দাম (৳)', '999');
  await edit.click();
  // Opened straight after the save, the form must not be filled from the list as it was before.
  await expect(dialog.getByLabel('দাম (৳)')).toHaveValue('999');
  // The second save must carry the new price along, or 999 would be overwritten by the old one.
  await change('লেখক', 'রহিমা খাতুন');
  expect(item).toMatchObject({ price: 999, author: 'রহিমা খাতুন' });
});
