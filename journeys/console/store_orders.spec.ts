/*
 * Checks the desk where e-book purchases are approved and orders of printed books are moved from
 * state to state. Requests come from a student's own session or lie ready in the world, the
 * administrator acts on them in the page, and the outcome is read from both. Between clicks the
 * tests change records in the world as a second administrator would, so that the page holds
 * something outdated and has to notice it before it sends anything.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, openAs, slowLine, test } from '../kelvano';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('an e-book opens when its payment is approved, and nobody decides twice', async ({
  page,
  browser,
  backend: { world },
}) => {
  // Emptied in place, so the array that the backend works with stays the same one and the two
  // requests made below are the whole list.
  world.contentPurchases.length = 0;
  const student = await openAs(browser, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  for (const [price, txn] of [
    ['৳150', 'CK51HX'],
    ['৳120', 'CK52HX'],
  ] as const) {
    await button(student, price).click();
    await student.getByLabel('প্রেরক নম্বর').fill('01000000001');
    await student.getByLabel('TrxID').fill(txn);
    await button(student, 'অনুরোধ পাঠান').click();
    await expect(student.getByRole('dialog')).toBeHidden();
  }

  const asked: string[] = [];
  // Listens before the desk is opened; attached later, it would miss the first request, which the
  // check below wants to be the only one.
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (/content-purchases|book-orders/.test(pathname)) asked.push(pathname);
  });
  await openDesk(page, 'স্টোর অর্ডার');
  await expect(page.getByText('প্রেরক: 01000000001  •  TrxID: CK51HX')).toBeVisible();
  expect(asked, 'the other tab asks when it is opened').toEqual(['/api/admin/content-purchases']);

  // Searches again at each call, so it gives the state of that moment and not one remembered from
  // before the click.
  const status = (itemId: number) =>
    world.contentPurchases.find((one) => one.itemId === itemId && one.personId === 1)!.status;
  await button(page, 'অনুমোদন').first().click();
  await expect(page.getByText('অনুমোদিত ✓')).toBeVisible();
  await expect(message(page)).toBeHidden();
  expect(status(3)).toBe('APPROVED');

  // Somebody else was faster: nothing is sent any more.
  world.contentPurchases.at(-1)!.status = 'REJECTED';
  // No first() is needed here: one button is left after the first approval, and Playwright would
  // refuse to click if there were two.
  await button(page, 'অনুমোদন').click();
  await expect(page.getByText('কোনো অপেক্ষমাণ কেনা নেই')).toBeVisible();
  expect(status(4)).toBe('REJECTED');

  await student.reload();
  await expect(button(student, 'পড়ুন')).toBeVisible();
});

test('a book’s order moves on, and each tab shows what there is now', async ({
  page,
  backend: { world, faults },
}) => {
  const [order] = world.bookOrders;
  Object.assign(order!, { status: 'RETURNED' });
  await openDesk(page, 'স্টোর অর্ডার');
  await page.getByRole('tab', { name: 'বইয়ের অর্ডার' }).click();
  await expect(page.getByText(`${order!.title} × 1`)).toBeVisible();
  // Matched by its beginning, because the rest of the name is the current state, which changes
  // during the test.
  const field = page.getByRole('button', { name: /^স্ট্যাটাস/ });
  await expect(field).toContainText('RETURNED');
  // The change reaches the backend but its answer is lost, so the page can learn of DELIVERED only
  // by reading the list again.
  faults.next('/admin/book-orders/1/status', { cut: 'reply' });
  await field.click();
  await page.getByRole('menuitemradio', { name: 'DELIVERED' }).click();
  await expect(field, 'the list tells that it has worked').toContainText('DELIVERED');
  await expect(message(page)).toBeHidden();

  await page.getByRole('tab', { name: 'ডিজিটাল কেনা' }).click();
  await expect(field).toBeHidden();
  // Changed while the other tab is open. A tab that showed its old list again would still say
  // DELIVERED.
  Object.assign(order!, { status: 'CANCELLED' });
  await page.getByRole('tab', { name: 'বইয়ের অর্ডার' }).click();
  await expect(field).toContainText('CANCELLED');
  // Where nobody can tell what the order is by now, nothing is sent.
  const choose = async (status: string) => {
    await field.click();
    await page.getByRole('menuitemradio', { name: status }).click();
  };
  faults.next('GET /admin/book-orders', { status: 500 });
  await choose('SHIPPED');
  await expect(message(page)).toContainText('500');
  expect(order!.status).toBe('CANCELLED');
  // Nor where it has another address.
  order!.address = 'নতুন ঠিকানা';
  await choose('SHIPPED');
  await expect(page.getByText('তথ্য বদলে গেছে')).toBeVisible();
  expect(order!.status).toBe('CANCELLED');
  // The refusal before has brought in the new address, so the same choice now goes through.
  await choose('SHIPPED');
  await expect(field).toContainText('SHIPPED');

  // Over a slow line, at once after another change, it is opened at the new state.
  await slowLine(page);
  for (const [before, next] of [
    ['SHIPPED', 'CONFIRMED'],
    ['CONFIRMED', 'PENDING'],
  ] as const) {
    await field.click();
    // The ticked entry tells which state the menu was opened with: SHIPPED in the first round,
    // CONFIRMED in the second, though that change has just been sent.
    await expect(page.getByRole('menuitemradio', { checked: true })).toHaveText(before);
    await page.getByRole('menuitemradio', { name: next }).click();
  }
  // Polled, since the last change may still be on its way when the loop ends.
  await expect.poll(() => order!.status).toBe('PENDING');
});
