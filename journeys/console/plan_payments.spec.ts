/*
 * Checks how payments for premium are approved or refused at the administrators' desk, one card
 * each, and what the overview and the buyer see of it. An approval reads the payment once more
 * before the decision is sent, so a card that no longer agrees with the record sends nothing.
 * Journeys change the records in the backend's world, hold answers back, cut them or slow the line
 * to create such moments. Afterwards they compare the card, the message and the stored status.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, holdBack, message, openAs, slowLine, test } from '../kelvano';
import { pull } from '../pull';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** How long, in milliseconds, each answer takes there. */
const LINE = 600;

/**
 * Takes anything with an id, a record of the world as well as a bare object.
 */
const card = (page: Page, { id }: { id: number }) => page.locator(`[data-key="payment-${id}"]`);

test('a student pays for premium, and gets it when an administrator finds and approves that', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openAs(page, 'student');
  await button(page, 'প্রিমিয়াম').click();
  await button(page, 'সাবস্ক্রাইব').last().click();
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill('01000000001');
  await page.getByLabel('ট্রানজেকশন আইডি (TrxID)').fill('DD77');
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(page.getByText('অনুরোধ অপেক্ষমাণ')).toBeVisible();
  // Read after the buyer's page shows the request as waiting, so the new payment is among them.
  const waiting = world.subscriptionRequests.filter(({ status }) => status === 'PENDING');

  const desk = await openAs(browser, 'administrator');
  await desk.setViewportSize({ width: 390, height: 844 });
  const badge = desk.locator('[data-key="admin-menu-1"]');
  // Other work waits there too.
  await expect(badge).toHaveText(/\d/);
  // The badge's text is the group's name and a number in one, so the digits are cut out of it.
  const waits = Number(/\d+/.exec((await badge.textContent())!)![0]);
  await desk.locator('[data-key="work-7"]').click();
  const cards = button(desk, 'অনুমোদন');
  await expect(cards).toHaveCount(waiting.length);
  await expect(desk.getByText('প্রেরক: 01000000001  •  TrxID: DD77')).toBeVisible();

  // While one answer is on its way, neither it nor the other one is sent.
  const sent: (string | null)[] = [];
  desk.on('request', (request) => {
    if (request.url().endsWith('/decide')) sent.push(request.postData());
  });
  // The newest request is the last one, so own is the student's payment and next the one before
  // it. The assertion tells TypeScript that both exist.
  const [next, own] = waiting.slice(-2) as [(typeof waiting)[0], (typeof waiting)[0]];
  const letGo = await holdBack(desk, `/admin/subscription-requests/${own.id}/decide`);
  // A double press and then a press on the refusing button, all before the held answer is let go.
  // Force skips Playwright's check that the button is enabled, so the press is really attempted.
  await cards.last().dblclick();
  await button(desk, 'বাতিল').last().click({ force: true });
  letGo();
  await expect(card(desk, own)).toContainText('অনুমোদিত ✓');
  await expect(cards).toHaveCount(waiting.length - 1);
  // One body in all: neither the second half of the double press nor the refusal has been sent.
  expect(sent).toEqual(['{"approve":true}']);
  await expect(message(desk), 'it would lie over the next card').toBeHidden();

  // An answer that is lost on the way has been heard all the same, as the ledger tells.
  faults.next(`/admin/subscription-requests/${next.id}/decide`, { cut: 'reply' });
  await button(desk, 'বাতিল').last().click();
  await expect(card(desk, next)).toContainText('বাতিল করা হয়েছে');
  expect(next.status).toBe('REJECTED');
  // Two payments are decided by now, so a badge of 10 has to show 8 without the overview being
  // loaded again.
  await expect(badge, 'before the overview is loaded again').toHaveText(`জমা কাজ${waits - 2}`);

  await desk.goBack();
  await expect(badge).toHaveText(`জমা কাজ${waits - 2}`);

  await page.goBack();
  await button(page, 'প্রিমিয়াম').click();
  await expect(page.getByText('আপনি প্রিমিয়াম ✓')).toBeVisible();
  await page.goBack();
  await button(page, 'লেনদেন হিস্ট্রি').click();
  await expect(page.getByText('অনুমোদিত')).toBeVisible();
});

test('only what a card shows is approved, and it says what somebody else has decided', async ({
  page,
  backend: { world },
}) => {
  const [first, second, third] = world.subscriptionRequests.filter(
    ({ status }) => status === 'PENDING',
  );
  await openDesk(page, 'পেমেন্ট অনুমোদন');
  const approve = (request = first!) =>
    card(page, request).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(card(page, first!)).toBeVisible();

  // Its buyer has corrected it since: it is six months by now, for the price of one.
  Object.assign(first!, { planName: 'ছয় মাসের প্রিমিয়াম', durationDays: 180 });
  // The first press is refused but refreshes the card to six months and 180 days. The second then
  // approves what is actually in view.
  await approve();
  await expect(card(page, first!)).toContainText('তথ্য বদলে গেছে');
  await expect(card(page, first!)).toContainText('ছয় মাসের প্রিমিয়াম • 180 দিন');
  expect(first!.status).toBe('PENDING');
  await approve();
  await expect(card(page, first!)).toContainText('অনুমোদিত ✓');
  expect(first!.status).toBe('APPROVED');

  // The place of the third card is kept, to compare it after the one above has changed. A card
  // that shrank or vanished would put another payment under the finger.
  const place = await card(page, third!).boundingBox();
  second!.status = 'REJECTED';
  await approve(second);
  await expect(card(page, second!)).toContainText('বাতিল করা হয়েছে');
  expect(second!.status).toBe('REJECTED');
  expect(await card(page, third!).boundingBox(), 'nothing moves').toEqual(place);

  // Who leaves right after the press has decided too, or reads why not.
  await slowLine(page);
  // Going to the first menu group takes the cards off the screen, so an answer that comes later
  // has no card to appear on.
  const leave = async () => {
    await page.locator('[data-key="admin-menu-0"]').click();
    await expect(card(page, third!)).toBeHidden();
  };
  third!.price += 1;
  await approve(third);
  await leave();
  // The refusal is told in a message, since the price had changed by one and the card that would
  // have said so is gone.
  await expect(message(page)).toContainText('তথ্য বদলে গেছে');
  expect(third!.status).toBe('PENDING');
  await page.locator('[data-key="work-7"]').click();
  await approve(third);
  await leave();
  // Polled, because over the slow line the decision reaches the record some time after the desk
  // was left.
  await expect.poll(() => third!.status).toBe('APPROVED');
});

test('whose answer is lost or comes too late reads what is so, also where the card has gone', async ({
  page,
  backend: { world, faults },
}) => {
  const [last, first, lost, ...others] = world.subscriptionRequests.filter(
    ({ status }) => status === 'PENDING',
  );
  // Settles the rest, so exactly the three named payments are waiting when the desk opens.
  for (const other of others) other.status = 'APPROVED';
  await openDesk(page, 'পেমেন্ট অনুমোদন');
  const yes = (request = first!) => card(page, request).getByRole('button', { name: 'অনুমোদন' });
  faults.next(`/admin/subscription-requests/${lost!.id}/decide`, { cut: 'reply' });
  // Besides the lost answer, the ledger that could tell the outcome can't be read three times in a
  // row. The card has to reach the right state even so, and drop its alert.
  faults.next('GET /admin/transactions', { cut: true, times: 3 });
  await yes(lost).click();
  await expect(card(page, lost!)).toContainText('অনুমোদিত ✓');
  await expect(card(page, lost!).getByRole('alert'), 'that nobody knew is over').toHaveCount(0);

  // The button is awaited first, so the card still shows the payment as waiting when the record is
  // changed beneath it.
  const approve = async (request = first!) => {
    await expect(yes(request)).toBeVisible();
    request.status = 'REJECTED';
    await yes(request).click();
  };
  await slowLine(page);
  await approve();
  await page.locator('[data-key="admin-menu-0"]').click();
  await expect(message(page)).toContainText('তাই কিছু পাঠানো হয়নি');
  // The message is pressed away, so that the same words expected below can only come from the
  // second case.
  await message(page).click();
  await page.locator('[data-key="work-7"]').click();
  await approve(last);
  await expect(card(page, last!)).toBeHidden();
  await expect(message(page)).toContainText('তাই কিছু পাঠানো হয়নি');
});

test('thirty payments, approved at one a second over a slow line, are all approved', async ({
  page,
  backend: { world },
}) => {
  const [one] = world.subscriptionRequests;
  // Thirty-one copies of one payment, numbered 500 to 530. Thirty are approved and the last must
  // stay, which shows that no press landed on a neighbour.
  world.subscriptionRequests = Array.from({ length: 31 }, (_, at) => ({
    ...one!,
    id: 500 + at,
    status: 'PENDING' as const,
    txnId: `TX${at}`,
  }));
  await openDesk(page, 'পেমেন্ট অনুমোদন');
  await expect(card(page, { id: 500 })).toBeVisible();
  // At 600 ms an answer, reading the payment and sending the decision take about 1200 ms. Presses
  // follow each other after a second, so one approval is still under way when the next begins.
  await slowLine(page, LINE);
  for (const { id } of world.subscriptionRequests.slice(0, 30)) {
    // As a hand does it: scrolls the next one to where the last one was, looks, and presses once.
    const yes = card(page, { id }).getByText('অনুমোদন');
    // Scrolls by the button's distance from height 500: at 740 the wheel turns by 240 and the
    // button ends up at 500.
    await page.mouse.wheel(0, (await yes.boundingBox())!.y - 500);
    await page.waitForTimeout(1000);
    // Measured again after the pause, as answers that arrived meanwhile could have moved the
    // cards. The raw click that follows hits whatever lies at that point and does not wait for the
    // button as a locator would.
    const { x, y } = (await yes.boundingBox())!;
    await page.mouse.click(x + 20, y + 10);
  }
  const waiting = () => world.subscriptionRequests.filter(({ status }) => status === 'PENDING');
  // Only 530 may remain. Comparing ids and not just their number also shows which one was left
  // out.
  await expect.poll(() => waiting().map(({ id }) => id)).toEqual([530]);
  await expect(page.getByText('অনুমোদিত ✓')).toHaveCount(30);
});

test('the overview leads on, keeps what was chosen, and tells why it has nothing to show', async ({
  page,
  backend: { faults },
}) => {
  await openAs(page, 'administrator');
  const chart = page.getByText(/^১৪ দিন {2}· {2}মোট/);
  await expect(chart).toContainText('মোট ৳');
  await button(page, 'নতুন').click();
  await expect(chart).not.toContainText('৳');
  const badge = page.locator('[data-key="admin-menu-1"]');
  await expect(badge).toHaveText(/\d/);
  // The made-up reply has a single day with 5 new users, so both total and highest are 5, and the
  // badge shows 3. The list of students fails in the same reload and keeps its earlier content.
  faults.next('/admin/overview', { reply: { pending_requests: 3, growth: [{ users: 5 }] } });
  faults.next('/admin/students', { status: 500 });
  await page
    .locator('.k-scroll')
    .last()
    .evaluate((list) => list.scrollTo(0, 0));
  // The list was scrolled to its top just before, since a pull further down would merely scroll.
  await pull(page);
  await expect(badge).toHaveText('জমা কাজ3');
  // The chart still counts new users: the choice made above has outlasted the reload.
  await expect(chart).toHaveText('১৪ দিন  ·  মোট 5  ·  সর্বোচ্চ 5');
  await expect(page.getByText('সবচেয়ে বেশি পরীক্ষা দিয়েছেন'), 'as it was').toBeVisible();

  await page.locator('[data-key="quick-1"]').click();
  await expect(page.locator('[data-key="admin-sub-1"]')).toHaveAttribute('aria-current', 'page');
  faults.next('/admin/overview', { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await page.goBack();
  await expect(page.getByText('সার্ভার ব্যস্ত।')).toBeVisible();
  await expect(badge, 'the counts stay').toHaveText('জমা কাজ3');
  // A failed reload shows the server's words but offers no retry button here, and the earlier
  // counts stay in view.
  await expect(button(page, 'আবার চেষ্টা')).toHaveCount(0);
});

test('who has said yes can’t say no while the payment is read once more', async ({
  page,
  backend: { world },
}) => {
  const { id } = world.subscriptionRequests.find(({ status }) => status === 'PENDING')!;
  await openDesk(page, 'পেমেন্ট অনুমোদন');
  const sent: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/decide')) sent.push(request.postData());
  });
  const no = card(page, { id }).getByRole('button', { name: 'বাতিল' });
  // Holds the reading that comes before an approval is sent, which keeps open the moment when yes
  // is said but not yet on its way.
  const letGo = await holdBack(page, 'GET /admin/subscription-requests');
  await card(page, { id }).getByRole('button', { name: 'অনুমোদন' }).click();
  await expect(no).toHaveAttribute('aria-disabled', 'true');
  // Force is needed, as Playwright would otherwise wait for a button that is marked as disabled.
  // The press must have no effect, and the single body below proves it.
  await no.click({ force: true });
  letGo();
  await expect(card(page, { id })).toContainText('অনুমোদিত ✓');
  expect(sent).toEqual(['{"approve":true}']);
});
