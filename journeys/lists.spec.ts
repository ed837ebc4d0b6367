/*
 * Tries lists and their dialog on the gallery's pages: late replies, a save under way, a low
 * screen and a list of thousands. Where something has to be seen before a reply changes it, the
 * journey stops the page's clock, looks, and lets it run again. That needs the clock to be
 * installed first, and the page loaded anew with it.
 */
import { stopClock } from './clock';
import { expect, test } from './gallery';
import { message } from './kelvano';

test('a list asks anew for each filter, and a dialog that is saving stays until it knows', async ({
  page,
}) => {
  await page.clock.install();
  await page.reload();
  await page.getByRole('button', { name: 'তালিকার পাতা' }).click();
  const [book, note] = [page.getByText('গীতাঞ্জলি'), page.getByText('ব্যাকরণ নোট')];
  await expect(book).toBeVisible();
  await page.getByRole('radio', { name: 'নোট' }).click();
  await expect(note).toBeVisible();
  await expect(book).toBeHidden();
  // The slow reply for the books comes after that for the notes, and changes nothing.
  await page.getByRole('radio', { name: 'বই' }).click();
  // Pressed without waiting for the books, so that two requests are under way at once.
  await page.getByRole('radio', { name: 'নোট' }).click();
  await expect(note).toBeVisible();
  // The note may be there before the late reply is, so one look proves little; the second comes
  // after that reply has had its time.
  await page.waitForTimeout(700);
  await expect(note).toBeVisible();

  // What hovers over the frame makes room for the page's own button.
  const add = page.getByRole('button', { name: 'নতুন' });
  const own = (await add.boundingBox())!;
  const help = (await page.getByRole('button', { name: 'সাহায্য' }).boundingBox())!;
  expect(help.y + help.height).toBeLessThan(own.y);

  await add.click();
  const dialog = page.getByRole('dialog');
  const send = dialog.getByRole('button', { name: 'যোগ করুন' });
  // An empty name is refused with a message and the dialog stays, so the same form can be filled
  // in next.
  await send.click();
  await expect(message(page)).toHaveText('নাম লিখুন।');
  await dialog.getByLabel('নাম').fill('অভিধান');
  // Stopped before the form is sent: the click outside and Escape then surely fall within the
  // save, and not after it.
  await stopClock(page);
  await send.click();
  await page.mouse.click(20, 20);
  await page.keyboard.press('Escape');
  await expect(dialog).toBeVisible();
  await page.clock.resume();
  await expect(message(page)).toHaveText('অভিধান যোগ হলো');
  await expect(dialog).toBeHidden();
  await expect(page.getByText('অভিধান', { exact: true })).toBeVisible();
  // The counterpart: with no save under way, Escape does close the dialog.
  await add.click();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
});

test('the buttons of a form stay in reach above the keyboard of a low screen', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 520 });
  await page.getByRole('button', { name: 'তালিকার পাতা' }).click();
  await page.getByRole('button', { name: 'নতুন' }).click();
  // No real keyboard opens here, so its height is set by hand: 330 of the 520 pixels, which leaves
  // 190 for the dialog.
  await page.evaluate(() => document.documentElement.style.setProperty('--keyboard', '330px'));
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByRole('button', { name: 'যোগ করুন' })).toBeInViewport({ ratio: 0.99 });
  await expect(dialog.getByLabel('নাম')).toBeInViewport({ ratio: 0.5 });
});

test('a list of thousands lets go of what is far away, and keeps one’s place @core', async ({
  page,
}) => {
  await page.clock.install();
  await page.reload();
  await page.getByRole('button', { name: 'বিশ হাজার প্রশ্ন' }).click();
  const card = (id: number) => page.getByText(`#${id}`, { exact: true });
  const more = page.getByRole('button', { name: 'আরও লোড করুন' });
  // The press marks this card, and the row is found by its pressed state later on.
  await card(1).click();
  // Nine presses, for 40, 60 and so on up to 200. Waiting for each new size keeps a press from
  // coming while the last one is still loading.
  for (let last = 40; last <= 200; last += 20) {
    await more.click();
    await expect(page.locator(`[aria-setsize="${last}"]`).first()).toBeAttached();
  }
  await expect(card(200)).toBeVisible();
  await expect(card(1)).not.toBeAttached();

  const list = page.getByRole('list');
  const top = () => list.evaluate((list) => list.closest('.k-scroll')!.scrollTop);
  const jump = (to: number) =>
    list.evaluate((list, to) => list.closest('.k-scroll')!.scrollTo(0, to), to);
  const before = await top();
  await jump(0);
  await expect(card(1)).toBeInViewport();
  const first = page.getByRole('button', { pressed: true }).filter({ has: card(1) });
  // Focus is what holds this row in the document after the jump; card 9, which has none, is let
  // go.
  await first.focus();
  await jump(before);
  await expect(card(200)).toBeVisible();
  await expect(card(9)).not.toBeAttached();
  await expect(first, 'whoever stands in a row keeps it').toBeFocused();
  // Formulas are fitted right before they are painted. The jump may come sooner, with a row still higher.
  expect(Math.abs((await top()) - before)).toBeLessThan(20);

  // Other rows take the place of these once they are there.
  await jump(0);
  // The first row is drawn for its place again, not for the focus that the filter takes from it.
  await first.blur();
  await expect(card(1)).toBeVisible();
  // With the clock stopped the old rows can be seen still standing after the filter is pressed;
  // they go once it runs again.
  await stopClock(page);
  await page.getByRole('button', { name: 'বিজ্ঞান', exact: true }).click();
  await expect(card(1)).toBeVisible();
  await page.clock.resume();
  await expect(card(1)).not.toBeAttached();
  await expect(card(2)).toBeVisible();
  await expect(page.getByText('মোট 10000')).toBeVisible();
});
