/*
 * Follows a course over the desk and the student's page: it is created, filled, paid for, approved
 * or refused, changed and deleted. Administrator and student work in separate pages over one
 * `world`, so what one does shows on the other's side once that page reads again. Much of it is
 * done over a bad line: lost answers, failing lists and delayed requests must neither double an
 * entry nor lose what was typed. Some cards of the desk are picked by position, with a course's id
 * less one, and this holds only while ids run in the order of the list.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  DEMO_COURSES,
  DEMO_MOBILES,
  expect,
  message,
  openAs,
  storedPdf,
  test,
  upToDate,
} from '../kelvano';

const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const OFFLINE = 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');

/** A payment for a course, sent as the student's own page does. */
async function pay(page: Page, txnId: string): Promise<void> {
  // Needs the buying dialog to be open. That it closes again tells that the request was taken, so
  // callers may then read the purchase from `world`.
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill(txnId);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(dialog(page)).toBeHidden();
}

test('a course is put on sale and filled, paid for with a screenshot, and read when that is approved', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  const desk = await openDesk(browser, 'কোর্স');
  await desk.setViewportSize({ width: 390, height: 844 });
  const create = button(desk, 'কোর্স তৈরি করুন');
  const price = desk.getByLabel('দাম (৳)');
  await create.click();
  await expect(message(desk)).toHaveText('কোর্সের নাম দিন');
  await desk.getByLabel('কোর্সের নাম').fill('নিবন্ধন মডেল টেস্ট');
  await price.fill('1,500');
  await create.click();
  // A comma is not accepted in the price: nothing is created and the cursor goes to the field.
  // Bengali digits are, so '৫০০' becomes 500.
  await expect(price).toBeFocused();
  await price.fill('৫০০');
  const before = world.courses.length;
  faults.next('POST /admin/courses', { cut: 'reply' });
  await create.click();
  await expect(message(desk)).toHaveText('কোর্স তৈরি হয়েছে');
  await expect(price).toHaveValue('0');
  expect(world.courses).toHaveLength(before + 1);
  const course = world.courses.at(-1)!;
  expect(course).toMatchObject({ price: 500, isActive: true });
  await expect(desk.getByText(course.title)).toBeVisible();

  await button(desk, 'পরীক্ষা ও প্রশ্ন ব্যবস্থাপনা').last().click();
  await button(desk, 'পিডিএফ / ফাইল / লিংক').click();
  // Listened for before the click, since the chooser may open at once and its event would be
  // missed.
  const wanted = desk.waitForEvent('filechooser');
  await button(desk, 'ফাইল বাছাই করুন').click();
  const bytes = Buffer.from(storedPdf(['নিবন্ধন', 'ব্যাকরণ']).bytes);
  await (await wanted).setFiles({ name: 'সেট ৪.pdf', mimeType: 'application/pdf', buffer: bytes });
  // The name is offered from the file's own, without the ending: 'সেট ৪.pdf' gives 'সেট ৪'.
  await expect(desk.getByLabel(/^নাম/)).toHaveValue('সেট ৪');
  faults.next(`POST /admin/courses/${course.id}/materials`, { cut: 'reply' });
  await button(desk, 'যোগ করুন').click();
  await expect(dialog(desk)).toBeHidden();
  await expect(button(desk, 'সেট ৪')).toBeVisible();
  expect(world.materials.filter(({ courseId }) => courseId === course.id)).toHaveLength(1);
  await desk.goBack();

  await openAs(page, 'student', ['courses']);
  await button(page, 'নিবন্ধন মডেল টেস্ট').click();
  await page.getByRole('button', { name: /কিনুন/ }).click();
  const asked = page.waitForEvent('filechooser');
  await button(page, 'বাছুন').click();
  await (await asked).setFiles({ name: 'bkash.png', mimeType: 'image/png', buffer: PICTURE });
  // A screenshot is enough: neither number nor transaction id is filled in here.
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(dialog(page)).toBeHidden();

  // The desk was opened before the payment. Leaving the section and coming back makes it read the
  // new request.
  await at(desk, 'admin-menu-0').click();
  await at(desk, 'admin-menu-2').click();
  const { id } = world.coursePurchases.at(-1)!;
  const request = at(desk, `purchase-${id}`);
  await expect(request).toContainText('৳ 500');
  await request.getByRole('button', { name: 'পেমেন্টের স্ক্রিনশট' }).click();
  const whole = dialog(desk).getByAltText('পেমেন্টের স্ক্রিনশট');
  // The width is 0 until the picture has been loaded and decoded, so it is asked for until it is
  // 1.
  await expect.poll(() => whole.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(1);
  await button(desk, 'বন্ধ করুন').click();
  await request.getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(dialog(desk)).toContainText('তানিয়া রহমান • নিবন্ধন মডেল টেস্ট');
  // Less than the 500 asked for: the course opens all the same, and the sum received is stored as
  // 495.
  await dialog(desk).getByLabel('প্রাপ্ত টাকা (৳)').fill('৪৯৫');
  await dialog(desk).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(message(desk)).toHaveText('অনুমোদন হয়েছে — কোর্সটি খুলে গেছে');
  await expect(request).toBeHidden();
  expect(world.coursePurchases.at(-1)).toMatchObject({ status: 'APPROVED', receivedAmount: 495 });

  await openAs(page, 'student', ['course', { id: course.id }]);
  await expect(page.getByText('কোর্সের ফোল্ডার')).toBeVisible();
  await expect(page.getByRole('button', { name: /কিনুন/ })).toHaveCount(0);
  await page.getByRole('button', { name: /পিডিএফ ও নোট/ }).click();
  // Heard on the whole context, so that it is caught in whichever tab the file opens.
  const opened = page.context().waitForEvent('request', (one) => one.url().includes('/file?key='));
  await page.getByRole('button', { name: /সেট ৪/ }).click();
  const read = await page.request.get((await opened).url());
  expect((await read.body()).equals(bytes)).toBe(true);

  await button(desk, 'নিবন্ধন মডেল টেস্ট').last().click();
  await button(desk, 'শিক্ষার্থীর চোখে দেখুন').click();
  await expect(desk.getByText('শিক্ষার্থীর দৃশ্য')).toBeVisible();
});

test('one payment gets one answer, however the line is and whoever else decides', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  const { bcs, bankMcq, bankWritten } = DEMO_COURSES;
  for (const [id, txnId] of [
    [bcs, 'A1'],
    [bankMcq, 'A2'],
    [bankWritten, 'A3'],
  ] as const) {
    await openAs(page, 'student', ['course', { id }]);
    await page.getByRole('button', { name: /কিনুন/ }).first().click();
    await pay(page, txnId);
  }
  // In the order they were paid: `bcs`, `bankMcq`, `bankWritten`. The student paid without a
  // screenshot, so the second gets one in the store before the desk reads it.
  const [first, second, third] = world.coursePurchases.slice(-3);
  Object.assign(second!, { screenshot: PICTURE.toString('base64'), screenshotMime: 'image/png' });
  const path = (purchase = first!) => `/admin/course-purchases/${purchase.id}/decide`;
  const desk = await openDesk(browser, 'কোর্স');
  const card = (purchase = first!) => at(desk, `purchase-${purchase.id}`);

  // The reason that could not be sent is there again, also in another dialog.
  const refuse = card().getByRole('button', { name: 'বাতিল' });
  const reason = dialog(desk).getByLabel('কারণ (শিক্ষার্থী দেখতে পাবে)');
  const sure = dialog(desk).getByRole('button', { name: 'বাতিল করুন' });
  faults.next(path(), { cut: true });
  await refuse.click();
  await reason.fill('টাকা পাইনি');
  await sure.click();
  await expect(message(desk)).toHaveText(OFFLINE);
  await button(desk, 'না').click();
  await refuse.click();
  await expect(reason).toHaveValue('টাকা পাইনি');

  // An answer that is lost is looked for.
  faults.next(path(), { cut: 'reply' });
  await sure.click();
  await expect(card()).toContainText('অনুরোধ বাতিল করা হয়েছে');
  expect(first!.status).toBe('REJECTED');

  // Where nobody can look, the card says what has come of it as soon as somebody can.
  faults.next(path(third), { cut: 'reply' });
  faults.next('GET /admin/transactions', { cut: true, times: 3 });
  // The approval is stored, but its answer is lost and the transactions can't be read to look for
  // it, so the page can only say that it is offline.
  await card(third).getByRole('button', { name: 'অনুমোদন' }).click();
  await dialog(desk).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(message(desk)).toHaveText(OFFLINE);
  await button(desk, 'না').click();
  await expect(card(third)).toContainText('কোর্সটি খুলে গেছে');
  expect(third!.status).toBe('APPROVED');

  // While the question stands there its buyer corrects it: five seats are no single one.
  const approve = card(second).getByRole('button', { name: 'অনুমোদন' });
  await approve.click();
  await expect(card(second).locator('img')).toBeAttached();
  // With the picture already in the card, the request waited for here is a second one, made
  // because the purchase has changed.
  const picture = desk.waitForRequest((request) => request.url().includes('screenshot'));
  Object.assign(second!, { seats: 5, expectedAmount: 4000 });
  // The approval was given for the purchase as the dialog showed it, so it is refused, and the
  // purchase stays pending to be decided anew.
  await dialog(desk).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(dialog(desk)).toBeHidden();
  await expect(card(second)).toContainText('তথ্য বদলে গেছে');
  await expect(card(second)).toContainText('5 জনের প্যাকেজ • প্রাপ্য ৳ 4000');
  await picture;
  expect(second!.status).toBe('PENDING');

  // Somebody else was quicker.
  await approve.click();
  const other = await openDesk(browser, 'কোর্স');
  await at(other, `purchase-${second!.id}`).getByRole('button', { name: 'বাতিল' }).click();
  await dialog(other).getByRole('button', { name: 'বাতিল করুন' }).click();
  await expect(message(other), 'with the last one all cards go').toHaveText('অনুরোধ বাতিল করা হয়েছে');
  // The refusal was first, so this late approval changes nothing: the status stays REJECTED and
  // the section goes.
  await dialog(desk).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(desk.getByText('কেনার অনুরোধ')).toBeHidden();
  expect(second!.status).toBe('REJECTED');

  await openAs(page, 'student', ['notifications']);
  await expect(page.getByText(/টাকা পাইনি$/)).toBeVisible();
});

test('a course is changed with all that it is sold by, and nothing typed is lost by a slip', async ({
  page,
  backend: { world, faults },
}) => {
  // Without the list of tracks a course stays in its own.
  faults.next('GET /admin/tracks', { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await openDesk(page, 'কোর্স');
  await expect(page.getByText('সার্ভার ব্যস্ত।')).toBeVisible();
  const course = world.courses[0]!;
  const field = (name: string) => dialog(page).getByLabel(name, { exact: true });
  const edit = page.getByRole('button', { name: 'সম্পাদনা', exact: true }).first();
  await edit.click();
  await field('দাম (৳)').fill('');
  await button(page, 'নমুনা ১·২·৩').click();
  await expect(message(page)).toHaveText('আগে দাম দিন');
  await field('দাম (৳)').fill('১০০০');
  await button(page, 'নমুনা ১·২·৩').click();
  // The sample reckons its rows from the price: 1000 for one person gives 1600 for two.
  await expect(field('মোট দাম (৳)').nth(1)).toHaveValue('1600');
  await field('কয় জন').nth(2).fill('তিন');
  await button(page, 'সংরক্ষণ').click();
  // A number written as a word stops the save and puts the cursor in that field; '৪' is then
  // stored as 4 seats.
  await expect(field('কয় জন').nth(2)).toBeFocused();
  await field('কয় জন').nth(2).fill('৪');

  // A tap beside it.
  await page.mouse.click(5, 400);
  await button(page, 'সম্পাদনায় ফিরুন').click();
  await at(page, `bundle-pick-${DEMO_COURSES.primary}`).click();
  await expect(at(page, 'plan-part-none')).toBeHidden();

  // The day is picked, the clock is not: the offer ends in the evening.
  await page.getByRole('button', { name: /অফার শেষ/ }).click();
  await button(page, 'ঠিক আছে').click();
  // The last button of that name is the clock's; the form beneath has one, too. The day is kept
  // and 20:00 is filled in.
  await button(page, 'বাতিল').last().click();
  await expect(page.getByText(/\d 20:00$/)).toBeVisible();

  faults.next(`PUT /admin/courses/${course.id}`, { cut: 'reply' });
  await button(page, 'সংরক্ষণ').click();
  await expect(message(page)).toHaveText(OFFLINE);
  // The dialog has stayed open with its entries, so the same save can simply be sent a second
  // time.
  await button(page, 'সংরক্ষণ').click();
  await expect(dialog(page)).toBeHidden();
  expect(course).toMatchObject({
    trackId: 3,
    price: 1000,
    comparePrice: 1600,
    groupTiers: [
      { seats: 1, price: 1000 },
      { seats: 2, price: 1600 },
      { seats: 4, price: 2000 },
    ],
    bundleOf: [DEMO_COURSES.primary],
  });
  // Read in the time zone of the test process, which has to agree with the one the page stored the
  // day in.
  expect(new Date(course.groupOfferEndsAt!).getHours()).toBe(20);

  const remove = page.getByRole('button', { name: 'মুছে দিন' });
  await remove.nth(DEMO_COURSES.primary - 1).click();
  await dialog(page).getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(message(page)).toContainText('মোছা যাবে না');
  // The fault below is for the list read after the next deletion, so no earlier read may still be
  // under way.
  await upToDate(page);

  // Where the new list doesn't come the old one stands, with the reason above it.
  faults.next('GET /admin/courses', { status: 503, reply: { message: 'পরে আসুন।' } });
  await remove.last().click();
  await dialog(page).getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(page.getByText('পরে আসুন।')).toBeVisible();
  await expect(edit).toBeVisible();
  await button(page, 'আবার চেষ্টা').last().click();
  await expect(page.getByText('পরে আসুন।')).toBeHidden();
});

test('a course, changed over a slow line and opened again at once, is the new one', async ({
  page,
  backend: { world },
}) => {
  const { primary } = DEMO_COURSES;
  const course = world.courses.find(({ id }) => id === primary)!;
  await openDesk(page, 'কোর্স');
  const exams = at(page, `course-exams-toggle-${course.id}`);
  await exams.click();
  await expect(exams).toContainText('লুকান');
  // Set only after the list has loaded; from here on requests to the API take a second longer,
  // which leaves the old price in the page's hands for a while.
  await page.route('**/api/**', async (route) => {
    await new Promise((done) => setTimeout(done, 1000));
    await route.continue();
  });

  const edit = button(page, 'সম্পাদনা').nth(primary - 1);
  const field = (name: string) => dialog(page).getByLabel(name, { exact: true });
  await button(page, 'পরীক্ষা ও প্রশ্ন ব্যবস্থাপনা')
    .nth(primary - 1)
    .click();
  await button(page, 'কোর্স সম্পাদনা').click();
  await field('দাম (৳)').fill('900');
  await button(page, 'সংরক্ষণ').click();
  await expect(dialog(page)).toBeHidden();
  await page.goBack();
  await edit.click();
  // The form is opened without waiting for the list, and must show 900 even so.
  await expect(field('দাম (৳)')).toHaveValue('900');

  // A colleague changes it meanwhile, on a page that stands there for long.
  await button(page, 'বাতিল').click();
  Object.assign(course, { price: 950 });
  await edit.click();
  await field('কার্ডের রিবন').fill('নতুন');
  await button(page, 'সংরক্ষণ').click();
  await expect(dialog(page)).toBeHidden();
  // The page had 900, but only the ribbon was typed, so the colleague's 950 survives the save.
  expect(course).toMatchObject({ price: 950, badge: 'নতুন' });
  // The exams were unfolded before the course's own page was visited, and are still so after
  // coming back and saving twice.
  await expect(exams, 'as it was left').toContainText('লুকান');
});
