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

test('a locked exam leads to its course, which is bought and learned in @core', async ({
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
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await button('অনুরোধ পাঠান').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await expect(button('২ জনে কিনুন')).toBeHidden();

  decidePurchase(world, world.coursePurchases.at(-1)!, true);
  // The page below loads again when this one closes.
  await button('ফিরে যান').click();
  await expect(button('পরীক্ষা দিন')).toBeVisible();
  await page.goBack();
  await button(/MCQ মডেল টেস্ট ৪/).click();
  await expect(page.getByRole('dialog')).toContainText('পরীক্ষার নিয়ম');

  const key = world.seats.at(-1)!.code;
  const friend = await openAs(browser, 'second student', ['course', { id: DEMO_COURSES.bank }]);
  await friend.getByRole('button', { name: 'গ্রুপের কী আছে? এখানে দিন' }).click();
  await friend.getByLabel('কী', { exact: true }).fill(key);
  await friend.keyboard.press('Enter');
  await expect(friend.getByText('আপনার কোর্সগুলো')).toBeVisible();
});

galleryTest(
  'an administrator sees a course before and after it is bought',
  async ({ page, backend }) => {
    const { world } = backend;
    const { token } = startSession(world, personByContact(world, DEMO_MOBILES.administrator)!);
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
    expect(asked).toEqual(['?as_guest=1', '', '?as_guest=1']);
  },
);
