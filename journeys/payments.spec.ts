/*
 * Buys courses in the client against a backend that the test holds in its hand: `world` is its
 * data, read and changed directly, and `faults` lose chosen requests or replies. Tests sign in
 * with `openAs`, mostly fill in the purchase sheet, and then delay or cut what the last press
 * sends. They compare what the person reads with what the backend has stored. A fault must be set
 * before the request reaches the backend, and a hold before the press; the function that
 * `holdBack` returns lets the request go on.
 */
import type { Page } from '@playwright/test';
import {
  addExam,
  DEMO_COURSES,
  DEMO_MOBILES,
  decidePurchase,
  expect,
  holdBack,
  message,
  openAs,
  signIn,
  signOut,
  staysOpen,
  test,
  upToDate,
} from './kelvano';

const { bank } = DEMO_COURSES;
/**
 * Faults and holds are matched by path, so the tests of this course build theirs from this one.
 */
const PATH = `/courses/${bank}`;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens the purchase sheet of a course, filled in but for the last press. */
async function fillIn(page: Page, txnId: string): Promise<void> {
  // Two seats, so the sheet asks for one more member. The numbers are typed in Bengali digits and
  // stored in Latin ones: ০১৭০০০০০০০১ becomes 01700000001.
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
  // The purchase is stored and just its answer gets lost, so the client can't know whether it
  // arrived.
  faults.next(`${PATH}/purchase`, { cut: 'reply' });
  // The course as it was before comes, and for a while nothing after it.
  faults.next(PATH, {});
  // Faults for one path are used up in order: one read of the course passes, then six fail. That
  // keeps the client from learning about the first purchase before the corrected one is sent.
  faults.next(PATH, { cut: true, times: 6 });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('জানা যায়নি');
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('আপনার নিজের আসন আগেই আছে');
  // An administrator finds out which of them is a payment.
  const bought = world.coursePurchases.filter(({ courseId }) => courseId === bank);
  // Both were stored, in the order they were sent, so the corrected one comes second.
  const [, second] = bought;
  expect(second).toMatchObject({ txnId: 'CK51HX', senderNumber: DEMO_MOBILES.student });
  for (const purchase of bought) decidePurchase(world, purchase, purchase === second);
  // The approved purchase alone is looked at: the buyer has the first seat, the other member the
  // second.
  const seats = world.seats.filter(({ purchaseId }) => purchaseId === second!.id);
  expect(seats.map(({ mobile }) => mobile)).toEqual([DEMO_MOBILES.student, '01700000001']);
});

test('a payment on its way counts as waiting, also where the sheet was left meanwhile', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  // Has to stand before the press, or the purchase could slip through.
  const goOn = await holdBack(page, `${PATH}/purchase`);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(button(page, 'পাঠানো হচ্ছে…')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  const waits = page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ');
  await expect(waits).toBeVisible();
  // The first step back closed the sheet, and this one leaves the course for the home. Both must
  // show the payment as waiting.
  await page.goBack();
  const plan = page.locator(`[data-key="home-plan-${bank}"]`);
  await expect(plan).toContainText('অপেক্ষমাণ');
  // The backend has no such purchase yet, so what the home shows can come from the client alone.
  expect(world.coursePurchases.at(-1)).not.toMatchObject({ courseId: bank });
  goOn();
  await plan.click();
  await expect(waits).toBeVisible();
});

test('who has left a payment on its way reads that it did not arrive, and may send it again', async ({
  page,
  backend: { world, faults },
}) => {
  const { bcs } = DEMO_COURSES;
  addExam(world, { courseId: bcs });
  await openAs(page, 'student', ['course', { id: bcs }]);
  await fillIn(page, 'CK51HX');
  const goOn = await holdBack(page, `/courses/${bcs}/purchase`);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(button(page, 'পাঠানো হচ্ছে…')).toBeVisible();
  await page.goBack();
  // Pressed while the first payment is still held, which is why the sheet warns against paying
  // twice.
  await button(page, '৳ ১২০০ কিনে অংশ নিন').first().click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('আবার টাকা পাঠাতে হবে না');
  // Set while the request is held, so that it is lost on its way once `goOn` releases it.
  faults.next(`/courses/${bcs}/purchase`, { cut: true });
  goOn();
  await expect(message(page)).toContainText('হয়তো পৌঁছায়নি');
  // The sheet was open all the while and must turn by itself from the warning to the number that
  // takes the money.
  await expect(sheet).toContainText(world.payment.bkash);
});

test('who has paid is asked for money again only once they want to pay again', async ({
  page,
  backend: { world },
}) => {
  const { bcs } = DEMO_COURSES;
  addExam(world, { courseId: bcs });
  // A function, so that the last check reads the purchases as they are by then.
  const sent = () => world.coursePurchases.filter(({ courseId }) => courseId === bcs);
  await openAs(page, 'student', ['course', { id: bcs }]);
  await button(page, '৫ জনে কিনুন').click();
  // The numbers of other members are not filled in, and five seats are sold all the same.
  const pay = async (txnId: string) => {
    await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
    await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill(txnId);
    await button(page, 'অনুরোধ পাঠান').click();
    await expect(page.getByRole('dialog')).toBeHidden();
  };
  await pay('CK51HX');

  await button(page, '৳ ১২০০ কিনে অংশ নিন').click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('আবার টাকা পাঠাতে হবে না');
  // The number to pay to must stay away until the person asks for another payment.
  await expect(sheet).not.toContainText(world.payment.bkash);
  await button(page, 'ঠিক আছে').click();
  await expect(sheet).toBeHidden();
  // Agreeing to the warning doesn't use it up: the same button brings it again.
  await button(page, '৳ ১২০০ কিনে অংশ নিন').click();
  await button(page, 'আরেকটি পেমেন্ট করব').click();
  await expect(sheet).toContainText(world.payment.bkash);
  await pay('CK52HX');
  // Five seats cost 4500, which is 900 each, while the single seat of the second payment costs
  // 1200.
  expect(sent()).toMatchObject([
    { txnId: 'CK51HX', seats: 5, expectedAmount: 4500 },
    { txnId: 'CK52HX', seats: 1, expectedAmount: 1200 },
  ]);
});

test('a page that stood open sells a course at the price of now, and no offer that has ended', async ({
  page,
  backend: { world },
}) => {
  // This is the backend's own object. Changing it below leaves the open page with the old price
  // and the old offer.
  const course = world.courses.find(({ id }) => id === DEMO_COURSES.bcs)!;
  await openAs(page, 'student', ['course', { id: course.id }]);
  await expect(button(page, '৫ জনে কিনুন')).toBeVisible();
  course.price = 1500;
  course.groupTiers[0]!.price = 1500;
  // One tick before the backend's present time, so the offer has just ended while its button still
  // stands on the page.
  course.groupOfferEndsAt = world.now() - 1;
  await button(page, '৫ জনে কিনুন').click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toContainText('৫ জনের অফারটি শেষ হয়ে গেছে');
  // With the offer gone, the sheet falls back to the price of a single seat as it is now, not the
  // one the page was loaded with.
  await expect(sheet).toContainText('পাঠানোর পরিমাণ ৳ ১৫০০');
  // Somebody comes back to the open form, and money is to go to another number by now.
  world.payment.bkash = '01000000088';
  // The two events stand for leaving the page and coming back, without loading it again. The open
  // form has to fetch the new number by itself.
  await page.evaluate(() => {
    for (const event of ['pagehide', 'pageshow']) dispatchEvent(new Event(event));
  });
  await expect(sheet).toContainText(world.payment.bkash);
  await page.goBack();
  // The course below the sheet must have taken over the new price as well.
  await expect(button(page, '৳ ১৫০০ — কিনুন')).toBeVisible();
});

test('on a slow line one form opens, for what was pressed last', async ({ page }) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  // Waits for the course to be there, so that the hold below catches a later read and not the one
  // that draws the page.
  await expect(button(page, '২ জনে কিনুন')).toBeVisible();
  const goOn = await holdBack(page, `GET ${PATH}`);
  await button(page, '২ জনে কিনুন').click();
  await button(page, '৩ জনে কিনুন').click();
  const sheet = page.getByRole('dialog');
  // Three seats were pressed last, and their price shows before the held answer is let go.
  await expect(sheet).toContainText('কোর্স কিনুন — ৳ ৩০০০');
  goOn();
  await page.goBack();
  await expect(sheet).toBeHidden();
  await page.waitForLoadState('networkidle');
  // Checked once more when the network is quiet, because a late answer to either press could open
  // the form again after it was closed.
  await expect(sheet).toBeHidden();
});

test('a wrong number among the members is marked, and the form leads there', async ({ page }) => {
  await openAs(page, 'student', ['course', { id: DEMO_COURSES.bcs }]);
  await button(page, '৫ জনে কিনুন').click();
  await page.getByLabel('২ নং সদস্যের মোবাইল').fill('০১৭০০০০০০০১');
  const wrong = page.getByLabel('৪ নং সদস্যের মোবাইল');
  // Seven digits instead of eleven. Members ৩ and ৫ as well as the sender are left unfilled, yet
  // the focus must go to this field: a wrong number counts before an empty one.
  await wrong.fill('0170000');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toHaveText('সঠিক মোবাইল নম্বর দিন।');
  await expect(wrong).toBeFocused();
  await expect(wrong).toHaveAttribute('aria-invalid', 'true');
});

test('a package is not sold to who has one of its courses', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student');
  const plan = page.locator(`[data-key="home-plan-${bank}"]`);
  // The plan must be drawn before the data changes, or the home might load the new state and offer
  // no purchase at all.
  await expect(plan).toBeVisible();
  // What they have paid for opens one of its courses by now.
  world.coursePurchases[0]!.courseId = DEMO_COURSES.bankMcq;
  // The button still stands from before, so the refusal has to come from a fresh look at what the
  // person owns.
  await plan.getByRole('button', { name: 'কিনুন' }).click();
  await expect(message(page)).toContainText('আলাদা কিনুন');
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('the next person on the same phone hears nothing of a payment on its way', async ({
  page,
  backend: { faults },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  const goOn = await holdBack(page, `${PATH}/purchase`);
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(button(page, 'পাঠানো হচ্ছে…')).toBeVisible();
  // Twice back: out of the sheet, then from the course to the home.
  await page.goBack();
  await page.goBack();
  const plan = page.locator(`[data-key="home-plan-${bank}"]`);
  await expect(plan).toContainText('অপেক্ষমাণ');
  await signOut(page);
  await signIn(page, 'second student');
  // The same plan on the same phone: what waits belongs to the person who paid, not to the device.
  await expect(plan.getByRole('button', { name: 'কিনুন' })).toBeVisible();
  faults.next(`${PATH}/purchase`, { cut: true });
  // Listens before the request is let go, or its failure could pass unnoticed.
  const failed = page.waitForEvent('requestfailed', (one) => one.url().endsWith('/purchase'));
  goOn();
  await failed;
  await upToDate(page);
  // A hidden message proves something just because the payment has failed by now and the client
  // has had its chance to speak.
  await expect(message(page)).toBeHidden();
});

test('what has just been paid for is not sold again while the course cannot be read', async ({
  page,
  backend: { faults },
}) => {
  const { bcs } = DEMO_COURSES;
  await openAs(page, 'student', ['course', { id: bcs }]);
  await fillIn(page, 'CK51H');
  faults.next(`/courses/${bcs}`, {});
  // The first read after this passes and the next three fail, so the page shows a retry beside a
  // payment that it must still count as waiting.
  faults.next(`/courses/${bcs}`, { cut: true, times: 3 });
  await button(page, 'অনুরোধ পাঠান').click();
  const again = button(page, 'আবার চেষ্টা');
  await expect(again).toBeVisible();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  await button(page, '৳ ১২০০ কিনে অংশ নিন').first().click();
  await expect(page.getByRole('dialog')).toContainText('আবার টাকা পাঠাতে হবে না');
  await button(page, 'ঠিক আছে').click();
  await expect(page.getByText('আপনার কেনার অনুরোধ অপেক্ষমাণ')).toBeVisible();
  // The retry button goes once the course has been read again, which needs the cuts to be used up.
  await expect(again).toBeHidden();
});

test('whose session ends on the payment signs in over it, and sends it then', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['course', { id: bank }]);
  await fillIn(page, 'CK51HX');
  // Lets earlier requests finish, so that the purchase is the one to meet the ended session.
  await page.waitForLoadState('networkidle');
  // Empties the list in place: whoever holds this same array finds no session in it.
  world.sessions.length = 0;
  await button(page, 'অনুরোধ পাঠান').click();
  await signIn(page, 'student');
  const sent = () => world.coursePurchases.filter(({ courseId }) => courseId === bank);
  // Signing in must not send the payment by itself. It goes out with the next press, and the sheet
  // has to have kept what was typed.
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
  // The second member's number stays empty, which leaves a seat that can be taken with a key.
  await openAs(page, 'student', ['course', { id: bank }]);
  await button(page, '২ জনে কিনুন').click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill(DEMO_MOBILES.student);
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('CK51HX');
  await button(page, 'অনুরোধ পাঠান').click();
  // It counts as waiting while it is still on its way.
  await expect(message(page)).toBeVisible();
  // Approving creates the seats, so it must come before a code is read from them.
  decidePurchase(world, world.coursePurchases.at(-1)!, true);

  // Given `browser` instead of `page`, this yields a page of its own for the friend, beside the
  // buyer's.
  const friend = await openAs(browser, 'second student', ['course', { id: bank }]);
  await button(friend, 'গ্রুপের কী আছে? এখানে দিন').click();
  await friend.getByLabel('কী', { exact: true }).fill(world.seats.at(-1)!.code);
  // The key is redeemed and the reply lost, so the client has to find out by itself that the
  // course is open.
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
  // It counts as waiting while it is still on its way.
  await expect(message(page)).toBeVisible();
  decidePurchase(world, world.coursePurchases.at(-1)!, true);
  // Opens the course anew, now that the purchase is approved and there is a group to show.
  await openAs(page, 'student', ['course', { id: bank }]);
  await page.getByRole('button', { name: 'আমার গ্রুপ' }).click();
  await button(page, 'নম্বর বদলান').click();
  await page.getByLabel('মোবাইল নম্বর').fill('01700000002');
  // Keeps the backend's own seat, so the last check sees the number that was written to it.
  const seat = world.seats.at(-1)!;
  const goOn = await holdBack(page, `${PATH}/seats/${seat.id}`);
  await button(page, 'বসান').click();
  // While the change is held the dialog must not let itself be closed, as it could no longer be
  // called off.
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
  // Cut on the way there, not on the way back, so no purchase is stored.
  faults.next(`${PATH}/purchase`, { cut: true });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toHaveText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  // Seeing the buy button first makes sure the plan is drawn before the absence of the waiting
  // mark is checked.
  await expect(plan.getByRole('button', { name: 'কিনুন' })).toBeVisible();
  await expect(plan).not.toContainText('অপেক্ষমাণ');
});
