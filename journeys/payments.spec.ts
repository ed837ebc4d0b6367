import type { Page } from '@playwright/test';
import {
  DEMO_COURSES,
  DEMO_MOBILES,
  decidePurchase,
  expect,
  holdBack,
  message,
  openAs,
  signIn,
  staysOpen,
  test,
} from './kelvano';

const { bank } = DEMO_COURSES;
const PATH = `/courses/${bank}`;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens the purchase sheet of a course, filled in but for the last press. */
async function fillIn(page: Page, txnId: string): Promise<void> {
  await button(page, '২ জনে কিনুন').click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill('০১০০০০০০০০১');
  await page.getByLabel('২ নং সদস্যের মোবাইল').fill('০১৭০০০০০০০১');
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill(txnId);
}

test('a corrected transaction is sent though the first one has arrived unheard', async ({
  page,
  backend: { world, faults },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51H');
  faults.next(`${PATH}/purchase`, { cut: 'reply' });
  faults.next(PATH, { cut: true });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('জানা যায়নি');
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('আপনার অপেক্ষমাণ অনুরোধটি এখন এভাবেই আছে');
  const bought = world.coursePurchases.filter(({ courseId }) => courseId === bank);
  expect(bought).toMatchObject([{ txnId: 'CK51HX', senderNumber: DEMO_MOBILES.student }]);
  const seats = world.seats.filter(({ purchaseId }) => purchaseId === bought[0]!.id);
  expect(seats.map(({ mobile }) => mobile)).toEqual([DEMO_MOBILES.student, '01700000001']);
});

test('a dead line lets go of the sheet, and the course tells later what became of it', async ({
  page,
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  const goOn = await holdBack(page, `${PATH}/purchase`);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(button(page, 'পাঠানো হচ্ছে…')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(button(page, '২ জনে কিনুন')).toBeVisible();
  goOn();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
});

test('what has just been paid for is not sold again while the course cannot be read', async ({
  page,
  backend: { faults },
}) => {
  const { bcs } = DEMO_COURSES;
  await openAs(page, 'student', ['course', { id: bcs }]);
  await fillIn(page, 'CK51H');
  faults.next(`/courses/${bcs}`, { cut: true });
  await button(page, 'অনুরোধ পাঠান').click();
  const again = button(page, 'আবার চেষ্টা');
  await expect(again).toBeVisible();
  for (const name of ['২ জনে কিনুন', '৳ ১২০০ কিনে অংশ নিন']) {
    await button(page, name).first().click({ force: true });
  }
  await expect(page.getByRole('dialog')).toBeHidden();
  await again.click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await expect(again).toBeHidden();
});

test('whose session ends on the payment signs in over it, and sends it then', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  await page.waitForLoadState('networkidle');
  world.sessions.length = 0;
  await button(page, 'অনুরোধ পাঠান').click();
  await signIn(page, 'student');
  const sent = () => world.coursePurchases.filter(({ courseId }) => courseId === bank);
  expect(sent()).toEqual([]);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  expect(sent()).toMatchObject([{ txnId: 'CK51HX' }]);
});

test('a key has opened the course though its answer was lost', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await button(page, '২ জনে কিনুন').click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  decidePurchase(world, world.coursePurchases.at(-1)!, true);

  const friend = await openAs(browser, 'second student', ['course', { id: bank }]);
  await button(friend, 'গ্রুপের কী আছে? এখানে দিন').click();
  await friend.getByLabel('কী', { exact: true }).fill(world.seats.at(-1)!.code);
  faults.next('/seats/redeem', { cut: 'reply' });
  await button(friend, 'চালু করুন').click();
  await expect(message(friend)).toHaveText('চালু হয়েছে');
  await expect(friend.getByText('আপনার কোর্সগুলো')).toBeVisible();
});

test('a seat’s number is not called off once it is on its way', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  decidePurchase(world, world.coursePurchases.at(-1)!, true);
  await openAs(page, 'student', ['course', { id: bank }]);
  await page.getByRole('button', { name: 'আমার গ্রুপ' }).click();
  await button(page, 'নম্বর বদলান').click();
  await page.getByLabel('মোবাইল নম্বর').fill('01700000002');
  const seat = world.seats.at(-1)!;
  const goOn = await holdBack(page, `${PATH}/seats/${seat.id}`);
  await button(page, 'বসান').click();
  await staysOpen(page);
  goOn();
  await expect(page.getByLabel('মোবাইল নম্বর')).toHaveCount(0);
  expect(seat.mobile).toBe('01700000002');
});

test('the home calls no payment waiting that did not go out', async ({
  page,
  backend: { faults },
}) => {
  await openAs(page, 'student');
  const plan = page.locator(`[data-key="home-plan-${bank}"]`);
  await plan.getByRole('button', { name: 'কিনুন' }).click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  faults.next(`${PATH}/purchase`, { cut: true });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toHaveText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(plan.getByRole('button', { name: 'কিনুন' })).toBeVisible();
  await expect(plan).not.toContainText('অপেক্ষমাণ');
});
