/*
 * Takes a student from a locked exam through buying its course to sharing it with a friend, then
 * repeats the purchase over a line that breaks, and last switches an administrator between the
 * views of a course. The purchase is made in the page but approved directly in the backend's
 * world, where the tests also check what was stored. The gallery test signs in by a header instead
 * of `openAs` and judges the views by the requests they send.
 */
import { test as galleryTest } from './gallery';
import {
  DEMO_COURSES,
  DEMO_MOBILES,
  decidePurchase,
  expect,
  message,
  openAs,
  personByContact,
  startSession,
  test,
} from './kelvano';

test('a locked exam leads to its course, which is bought and learned in', async ({
  page,
  browser,
  backend: { world },
}) => {
  await openAs(page, 'student', ['examlist', { track: 2, name: 'ব্যাংক' }]);
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await button(/MCQ মডেল টেস্ট ৪/).click();
  await expect(page.getByText('এই কোর্সের পরীক্ষা দিতে হলে কোর্সটি কিনতে হবে।')).toBeVisible();
  await button('MCQ + লিখিত একসাথে — ৳১২০০').click();

  await button('২ জনে কিনুন').click();
  // Sent with nothing filled in, to see that the form asks for proof of payment first.
  await button('অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('স্ক্রিনশট দিন');
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  // The spaces belong to the test: the stored id must come out as 'CK51HX'.
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill(' CK51HX ');
  await button('অনুরোধ পাঠান').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await expect(button('২ জনে কিনুন')).toBeHidden();
  // It counts as waiting while it is still on its way.
  await expect.poll(() => world.coursePurchases.at(-1)!.txnId).toBe('CK51HX');
  const purchase = world.coursePurchases.at(-1)!;
  // Two seats cost 2200 together, not twice the 1200 of a single one.
  expect(purchase).toMatchObject({ status: 'PENDING', amount: 2200, seats: 2, txnId: 'CK51HX' });

  decidePurchase(world, purchase, true);
  // The page below loads again when this one closes.
  await button('ফিরে যান').click();
  await expect(button('পরীক্ষা দিন')).toBeVisible();
  await page.goBack();
  // A count of 0 would also hold if the exam itself were not there; the click that follows makes
  // sure that it is.
  await expect(button(/MCQ মডেল টেস্ট ৪/).locator('.lucide-lock')).toHaveCount(0);
  await button(/MCQ মডেল টেস্ট ৪/).click();
  await expect(page.getByRole('dialog')).toContainText('পরীক্ষার নিয়ম');

  // The cast is needed because TypeScript would otherwise infer an array of mixed elements rather
  // than a pair.
  const course = ['course', { id: DEMO_COURSES.bank }] as [string, object];
  await openAs(page, 'student', course);
  await button('আমার গ্রুপ').click();
  // One of the two seats is the buyer's own, which leaves one for the friend.
  await expect(page.getByRole('dialog')).toContainText('২টি আসনের মধ্যে ১টি ব্যবহার হচ্ছে');
  const key = await page.getByText(/^KV-/).innerText();
  const friend = await openAs(browser, 'second student', course);
  await friend.getByRole('button', { name: 'গ্রুপের কী আছে? এখানে দিন' }).click();
  const field = friend.getByLabel('কী', { exact: true });
  // Has the look of a key but belongs to no group, so it must be refused; the real one is then
  // accepted even with spaces around it.
  await field.fill('KV-0000-0000');
  await field.press('Enter');
  await expect(friend.getByRole('alert')).toContainText('কী মেলেনি');
  await field.fill(` ${key} `);
  await field.press('Enter');
  await expect(message(friend)).toContainText('চালু হয়েছে');
  await expect(friend.getByText('আপনার কোর্সগুলো')).toBeVisible();
});

test('a line that breaks after the request makes nobody pay twice', async ({
  page,
  backend: { world, faults },
}) => {
  const path = `/courses/${DEMO_COURSES.bank}`;
  const bought = () =>
    world.coursePurchases.filter(({ courseId }) => courseId === DEMO_COURSES.bank);
  const send = () => page.getByRole('button', { name: 'অনুরোধ পাঠান' }).click();
  await openAs(page, 'student', ['course', { id: DEMO_COURSES.bank }]);
  // Three failures bring up the retry button, and the request after it gets through.
  faults.next('/payment-info', { cut: true, times: 3 });
  await page.getByRole('button', { name: '২ জনে কিনুন' }).click();
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText(world.payment.bkash)).toBeVisible();
  const txnId = page.getByLabel('ট্রানজেকশন আইডি (TrxID)');
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await txnId.fill('CK51HX');
  // The course as it was comes, and the request arrives. Its answer does not, and the line stays dead for a moment.
  faults.next(`${path}/purchase`, { cut: 'reply' });
  // Used up in order: one read of the course passes, the next six fail. So the page cannot learn
  // whether its request arrived, and says so.
  faults.next(path, {});
  faults.next(path, { cut: true, times: 6 });
  await send();
  await expect(message(page)).toContainText('জানা যায়নি');
  // The dialog keeps the input, so that the same purchase can be sent again.
  await expect(txnId).toHaveValue('CK51HX');
  expect(bought()).toHaveLength(1);

  // Counting starts after the first request, so the 0 at the end speaks of the second press alone:
  // it finds the purchase by reading the course.
  let again = 0;
  page.on('request', (request) => {
    if (request.url().endsWith('/purchase')) again += 1;
  });
  await send();
  await expect(message(page)).toHaveText('অনুরোধ পাঠানো হয়েছে');
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(again, 'it has arrived already').toBe(0);
});

galleryTest(
  'an administrator sees a course before and after it is bought',
  async ({ page, backend }) => {
    const { world } = backend;
    const { token } = startSession(world, personByContact(world, DEMO_MOBILES.administrator)!);
    // Goes along with the page's requests from here on, so it has to be set before the first view
    // is opened.
    await page.setExtraHTTPHeaders({ Authorization: `Bearer ${token}` });
    const asked: string[] = [];
    page.on('request', (request) => {
      const { pathname, search } = new URL(request.url());
      if (pathname.startsWith('/api/courses')) asked.push(search);
    });
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await button('শিক্ষার্থীর দৃশ্য').click();
    await button('গ্রুপের কী আছে? এখানে দিন').click();
    await expect(message(page)).toContainText('কী রিডিম করা যাবে না');
    await button('কেনা অবস্থা').click();
    await expect(page.getByText('আপনার কোর্সগুলো')).toBeVisible();
    await button('না-কেনা অবস্থা').click();
    await expect(page.getByText('এই প্যাকেজে যা আছে')).toBeVisible();
    // One request for each view, in the order of the presses; a fourth one would fail here too.
    expect(asked).toEqual(['?as_guest=1', '', '?as_guest=1']);
  },
);
