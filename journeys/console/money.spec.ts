/*
 * Follows payments and the seats bought with them, from purchase to decision, removal and return,
 * at the administrators' desks and in the student's course. Purchases are made over HTTP by pay,
 * which hands back the record in the backend's world; journeys read its status from there and
 * change it to play a colleague or a late correction. Cut replies stand for work that was done
 * though its answer never arrived. Much of it checks one rule: a decision counts for what the
 * administrator saw, and is refused when the record has changed since.
 */
import type { Browser, Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  type Backend,
  DEMO_COURSES,
  DEMO_MOBILES,
  type DemoPerson,
  decidePurchase,
  expect,
  message,
  openAs,
  personByContact,
  slowLine,
  startSession,
  test,
} from '../kelvano';

/**
 * Takes a page or a part of it, because a row and the dialog above it can have buttons of the same
 * name. With a regular expression exact has no effect.
 */
const button = (where: Page | ReturnType<Page['locator']>, name: string | RegExp) =>
  where.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');
const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

/**
 * Called with a Browser there is no page yet, so the caller has to go on with the one returned.
 * The wait for the list's heading keeps later steps from acting on a desk still loading.
 */
async function openLedger(where: Page | Browser): Promise<Page> {
  const desk = await openDesk(where, 'লেনদেন');
  await expect(desk.getByText('সব লেনদেন')).toBeVisible();
  return desk;
}

/** Two seats of a course, the second one for somebody else's number, paid for as the client does it. */
async function pay({ world, url }: Backend, who: DemoPerson, txn: string, friend: string) {
  // The session is started directly in the world, which spares the journey a sign-in through the
  // pages.
  const { token } = startSession(world, personByContact(world, DEMO_MOBILES[who])!);
  const sent = { sender_number: DEMO_MOBILES[who], txn_id: txn, seats: 2, amount: 2100 };
  const reply = await fetch(`${url}/api/courses/${DEMO_COURSES.bcs}/purchase`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify({ ...sent, method: 'bkash', members: [friend] }),
  });
  // Checked before the last record is taken: after a refusal at(-1) would be somebody else's
  // earlier purchase, or nothing. What is returned is the record itself, so a later change of its
  // status is seen through it.
  expect(reply.status).toBe(200);
  return world.coursePurchases.at(-1)!;
}

test('every payment is seen and decided, and one that was taken out by mistake comes back', async ({
  page,
  browser,
  backend,
}) => {
  const { faults } = backend;
  const first = await pay(backend, 'student', 'LD01', '01711111111');
  const second = await pay(backend, 'second student', 'LD02', '01722222222');
  const desk = await openLedger(page);
  const tile = desk.getByText('অনুমোদিত মোট').locator('..');
  const before = await tile.innerText();

  // The row's button and the dialog's have the same name, so each is sought within its own part:
  // the first asks, the second decides.
  const approve = async ({ id }: typeof first) => {
    await button(at(desk, `purchase-${id}`), 'অনুমোদন').click();
    await button(dialog(desk), 'অনুমোদন').click();
  };
  await approve(first);
  await expect(at(desk, `purchase-${first.id}`)).toContainText('কোর্সটি খুলে গেছে');
  await approve(second);
  // This waits for the second decision to come through. The plain comparison of the two statuses
  // below does not retry and would otherwise be read too early.
  await expect(desk.getByText('যাচাই করার অপেক্ষায়'), 'nobody waits').toBeHidden();
  expect([first.status, second.status]).toEqual(['APPROVED', 'APPROVED']);
  await expect(tile).not.toHaveText(before);

  await desk.getByPlaceholder('নাম, মোবাইল, TrxID বা কোর্সের নাম').fill('LD01');
  await button(desk, 'খুঁজুন').click();
  const row = at(desk, `txn-COURSE-${first.id}`);
  await expect(at(desk, `txn-COURSE-${second.id}`)).toBeHidden();
  await button(row, 'খাতা থেকে সরান').click();
  await expect(dialog(desk)).toContainText('কোর্সটি বন্ধ হয়ে যাবে');
  const sure = button(dialog(desk), 'সরিয়ে দিন');
  // One letter and a space are not enough of a reason, so the button stays disabled.
  await dialog(desk).getByLabel('কেন সরাচ্ছেন?').fill('ক ');
  await expect(sure).toBeDisabled();
  await dialog(desk).getByLabel('কেন সরাচ্ছেন?').fill('ডেমো পেমেন্ট');
  // Meanwhile it has turned out how much has really come: that is another payment.
  first.receivedAmount = 2000;
  await sure.click();
  await expect(row).toContainText('তথ্য বদলে গেছে');
  await expect(row).toContainText('৳ 2000');
  // The refused removal has left nothing on the record. The row has meanwhile taken over the 2000,
  // so the next press is about what is now in view.
  expect(first.removal).toBeUndefined();
  await button(row, 'খাতা থেকে সরান').click();
  // The reason typed for the refused attempt is still there and need not be written again.
  await expect(dialog(desk).getByLabel('কেন সরাচ্ছেন?')).toHaveValue('ডেমো পেমেন্ট');
  // The answer is lost, and the ledger tells that it has worked.
  faults.next(`POST /admin/transactions/COURSE/${first.id}/delete`, { cut: 'reply' });
  await sure.click();
  await expect(message(desk)).toContainText('খাতা থেকে সরানো হয়েছে');
  await expect(row).toContainText('কারণ: ডেমো পেমেন্ট');

  const course = ['course', { id: DEMO_COURSES.bcs }] as const;
  const student = await openAs(browser, 'student', [...course]);
  // The course has to be seen closed first, or finding its folders after the return would prove
  // nothing.
  await expect(student.getByRole('button', { name: /কিনুন/ }).first()).toBeVisible();
  await button(row, 'ফিরিয়ে আনুন').click();
  await expect(message(desk)).toHaveText('লেনদেনটি ফিরিয়ে আনা হয়েছে');
  await expect(row).not.toContainText('কারণ');
  await student.reload();
  await expect(student.getByText('কোর্সের ফোল্ডার')).toBeVisible();
});

test('where the last payment of a page is decided, the page before it stands there', async ({
  page,
  browser,
  backend,
}) => {
  const purchase = await pay(backend, 'student', 'LD01', '01711111111');
  const { subscriptionRequests, contentPurchases, coursePurchases } = backend.world;
  // Counts what waits already, the new purchase included. Content bought with points is left out
  // of the reckoning.
  const waiting = [
    ...subscriptionRequests,
    ...contentPurchases.filter(({ inPoints }) => !inPoints),
    ...coursePurchases,
  ].filter(({ status }) => status === 'PENDING');
  // A page holds 25.
  for (let id = 90_001; id <= 90_026 - waiting.length; id++) {
    // The loop fills up to 26 waiting payments. With 6 there already it runs from 90001 to 90020
    // and adds 20, so the first page has 25 and the second has one. Each copy gets a time of its
    // own, at least 90 seconds after the purchase.
    subscriptionRequests.push({
      ...subscriptionRequests[0]!,
      id,
      status: 'PENDING',
      at: purchase.at + id,
    });
  }
  // The oldest of all that wait stands alone on the second.
  purchase.at -= 400 * 86_400_000;
  // The ledger is opened after the records are arranged, so its first load already has both pages.
  const desk = await openLedger(page);
  await button(desk.getByRole('group', { name: 'কোন অবস্থার' }), 'অপেক্ষমাণ').click();
  // What is typed and not searched for yet changes no page.
  await desk.getByPlaceholder('নাম, মোবাইল, TrxID বা কোর্সের নাম').fill('কেউ না');
  await button(desk, 'পরের পাতা').click();
  await expect(desk.getByText('পাতা 2 / 2')).toBeVisible();
  // A page that somebody turns to begins at its first row.
  await button(desk.locator('.console-desk'), 'আগের পাতা').click();
  await expect(desk.locator('[data-key^="txn-"]').first()).toBeInViewport();
  await button(desk, 'পরের পাতা').click();
  await expect(at(desk, `txn-COURSE-${purchase.id}`)).toBeVisible();
  await button(at(desk, `purchase-${purchase.id}`), 'বাতিল').click();
  await button(dialog(desk), 'বাতিল করুন').click();
  // With the only row of page 2 decided, 25 are left and that page no longer exists. The desk has
  // to fall back to page 1, where 90001 is, and not show an empty list.
  await expect(at(desk, 'txn-PLAN-90001')).toBeVisible();
  await expect(desk.getByText('কোনো লেনদেন পাওয়া যায়নি')).toBeHidden();
  // The other administrator's ledger follows when they come back to it.
  const other = await openLedger(browser);
  await expect(other.getByText('যাচাই করার অপেক্ষায়')).toBeHidden();
});

test('a seat that nobody has finds its owner, by its key or by the right number', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const purchase = await pay(backend, 'second student', 'LD02', '01722222222');
  const ledger = await openLedger(browser);
  await button(at(ledger, `purchase-${purchase.id}`), 'অনুমোদন').click();
  await button(dialog(ledger), 'অনুমোদন').click();
  await expect(at(ledger, `purchase-${purchase.id}`)).toBeHidden();

  const desk = await openDesk(page, 'সেটিংস');
  await desk.getByRole('button', { name: /^গ্রুপ আসন/ }).click();
  // The seat is found by the friend's number given in pay. It is looked up after the approval, as
  // the desk lists it from then on.
  const seat = world.seats.find(({ mobile }) => mobile === '01722222222')!;
  const row = at(desk, `seat-${seat.id}`);
  await expect(row).toContainText('01722222222');
  // The listener is set before the press, or the request could be over by the time one waits for
  // it. It is set on the context, which also hears pages opened beside this one.
  const opened = desk.context().waitForEvent('request', (one) => one.url().includes('wa.me'));
  await button(row, 'WhatsApp-এ কী পাঠান').click();
  const link = decodeURIComponent((await opened).url());
  // The local number 01722222222 has become 8801722222222. The slash before and the question mark
  // after make sure that this is the whole number.
  expect(link).toContain('/8801722222222?');
  expect(link).toContain(seat.code);

  await button(row, 'নম্বর শোধরান').click();
  const number = dialog(desk).getByLabel('মোবাইল নম্বর');
  // Ten digits, one too few. The next try has eleven, and although typed in Bengali digits it is
  // stored in the Latin form that the student's record has.
  await number.fill('০১০০০০০০০০');
  await button(dialog(desk), 'সংরক্ষণ').click();
  await expect(dialog(desk)).toContainText('সঠিক মোবাইল নম্বর দিন।');
  await number.fill('০১০০০০০০০০১');
  await button(dialog(desk), 'সংরক্ষণ').click();
  await expect(row).toBeHidden();
  expect(seat.mobile).toBe(DEMO_MOBILES.student);
  // The corrected number is the student's own, so the seat opens the course without any key being
  // entered.
  const student = await openAs(browser, 'student', ['course', { id: DEMO_COURSES.bcs }]);
  await expect(student.getByText('কোর্সের ফোল্ডার')).toBeVisible();

  // Nobody knows whether seats whose answer was lost are there: who adds them again was told.
  await button(desk, 'পেমেন্টে আসন যোগ').click();
  const add = button(dialog(desk), 'যোগ করুন');
  await add.click();
  await expect(message(desk)).toHaveText('পেমেন্ট নম্বর ও আসনের সংখ্যা দুটোই দিন।');
  // A transaction's number is none: the digits in it belong to somebody else's payment.
  const payment = dialog(desk).getByLabel('পেমেন্ট নম্বর (#)');
  // Kept to show that neither the unreadable number nor the unknown one has added a seat.
  const seats = world.seats.length;
  // Picking out the digits would make payment 5 of this, so the text is refused as a whole.
  await payment.fill('CK5GRP');
  await add.click();
  await expect(dialog(desk)).toContainText('পূর্ণসংখ্যায় লিখুন');
  await payment.fill('৯৯৯');
  await expect(dialog(desk)).toContainText('এই নম্বরে কোনো কোর্স-পেমেন্ট নেই।');
  await add.click();
  await expect(message(desk)).toHaveText('এই নম্বরে কোনো কোর্স-পেমেন্ট নেই।');
  expect(world.seats).toHaveLength(seats);
  await payment.fill(String(purchase.id));
  const buyer = personByContact(world, DEMO_MOBILES['second student'])!;
  await expect(dialog(desk), 'whose it is stands there before').toContainText(buyer.name);
  await dialog(desk).getByLabel('কয়টি আসন যোগ হবে').fill('১');
  faults.next(`POST /admin/course-purchases/${purchase.id}/seats`, { cut: 'reply' });
  await add.click();
  await expect(message(desk)).toBeVisible();
  await button(dialog(desk), 'থাক').click();
  // The reply was cut but the seat exists, without a number so far. The desk shows it after the
  // dialog is dismissed, so nobody has to send the request again to find out.
  const added = world.seats.at(-1)!;
  expect(added).toMatchObject({ purchaseId: purchase.id, status: 'ACTIVE', mobile: null });
  await expect(at(desk, `seat-${added.id}`)).toContainText('নম্বরই বসানো হয়নি');
});

test('a seat changed over a slow line and opened again at once has the new number', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  // Approved directly in the world, as this journey is about the seat that follows from it and not
  // about the decision.
  decidePurchase(world, await pay(backend, 'student', 'LD03', '01722222222'), true);
  await openDesk(page, 'সেটিংস');
  await page.getByRole('button', { name: /^গ্রুপ আসন/ }).click();
  const seat = world.seats.find(({ mobile }) => mobile === '01722222222')!;
  const edit = button(at(page, `seat-${seat.id}`), 'নম্বর শোধরান');
  const number = dialog(page).getByLabel('মোবাইল নম্বর');
  await expect(edit).toBeVisible();
  // The line is slowed just now, after the list has loaded, so that the delay falls on the saving
  // and what comes after it.
  await slowLine(page);
  await edit.click();
  await number.fill('01733333333');
  await button(dialog(page), 'সংরক্ষণ').click();
  await expect(dialog(page)).toBeHidden();
  // Opened again right after the dialog closes. The old number in the field would mean that the
  // desk shows a list from before the change.
  await edit.click();
  await expect(number).toHaveValue('01733333333');

  // A colleague has given it to somebody else meanwhile.
  seat.mobile = '01744444444';
  // The dialog was opened for 01733333333, so emptying the seat is refused and the alert names the
  // number that it has now.
  await button(dialog(page), 'আসন খালি করুন').click();
  await expect(dialog(page).getByRole('alert')).toContainText('01744444444');
  expect(seat.mobile).toBe('01744444444');
  // The number is put back, so that the next refusal can come from the new owner alone.
  seat.mobile = '01733333333';

  // Somebody has taken it since: nobody empties it under them.
  seat.personId = personByContact(world, DEMO_MOBILES['second student'])!.id;
  await button(dialog(page), 'আসন খালি করুন').click();
  await expect(dialog(page).getByRole('alert')).toContainText('আসনটি এখন আর খালি নেই');
  expect(seat).toMatchObject({ mobile: '01733333333', personId: 2 });
});

test('a payment for a plan that is taken out of the ledger waits no more', async ({
  page,
  backend: { world },
}) => {
  const desk = await openLedger(page);
  const waiting = world.subscriptionRequests.filter(({ status }) => status === 'PENDING');
  const badge = at(desk, 'admin-menu-1').locator('.count-dot');
  // Number would give NaN for a text such as 99+, so the demo data has to keep this badge a plain
  // number.
  const before = Number(await badge.innerText());
  await button(at(desk, `txn-PLAN-${waiting[0]!.id}`), 'খাতা থেকে সরান').click();
  await dialog(desk).getByLabel('কেন সরাচ্ছেন?').fill('দুইবার এসেছে');
  await button(dialog(desk), 'সরিয়ে দিন').click();
  // Removing a payment that waits takes it off the count as approving would: with 10 before, the
  // badge has to show 9.
  await expect(badge).toHaveText(String(before - 1));
});
