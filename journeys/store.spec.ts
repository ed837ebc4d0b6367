/*
 * Buys e-books, orders printed books and asks for premium in the browser, then checks what the
 * page shows and, where something was bought, what the backend's `world` holds. A price or state
 * changed in `world` is what the backend answers from then on, while a page that is already open
 * still shows the old one. `faults.next` lines up what shall happen to coming requests, so it
 * stands before the tap that sends them. With `cut: 'reply'` the request arrives and its answer is
 * lost; with `cut: true` the line is dead.
 */
import type { Page } from '@playwright/test';
import {
  DEMO_MOBILES,
  decideContent,
  expect,
  home,
  message,
  openAs,
  personByContact,
  test,
  upToDate,
} from './kelvano';

/**
 * Without `exact` Playwright also finds a name inside a longer one, and a tap could fail because
 * two buttons match.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');

/** From the phone's home, by its menu. */
async function visit(page: Page, place: string): Promise<void> {
  await page.getByLabel('মেনু').click();
  await dialog(page).getByRole('button', { name: place, exact: true }).click();
}

test('an e-book is paid once, though the line breaks, and read once it is approved @core', async ({
  page,
  backend: { world, faults },
}) => {
  const title = 'ব্যাংক গণিত: শূন্য থেকে শেষ পর্যন্ত';
  await openAs(page, 'student', ['storehub']);
  await page.getByRole('tab', { name: 'ইবুক' }).click();
  await button(page, '৳150').click();
  await expect(dialog(page)).toContainText(`${title} — ৳150`);
  await expect(dialog(page)).toContainText(`📱 ${world.payment.bkash}`);
  // The spaces are part of the test: the purchase must hold the number without them.
  await page.getByLabel('প্রেরক নম্বর').fill(' 01000000001 ');
  await page.getByLabel('TrxID').fill('CK51HX');

  // The request arrives, its answer does not, and the line stays dead for a moment.
  faults.next('/content/3/purchase', { cut: 'reply' });
  // The empty entry lets one request for the list through; the six after it are cut, so the page
  // can't learn at once what became of the purchase.
  faults.next('/store/ebook', {});
  faults.next('/store/ebook', { cut: true, times: 6 });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toContainText('জানা যায়নি');
  await expect(page.getByLabel('TrxID')).toHaveValue('CK51HX');
  let again = 0;
  // Counting starts after the first request, so 0 means that the second tap found the purchase and
  // sent none.
  await page.route('**/api/content/3/purchase', (route) => {
    again += 1;
    return route.continue();
  });
  await button(page, 'অনুরোধ পাঠান').click();
  await expect(message(page)).toHaveText('পাঠানো হয়েছে');
  expect(again, 'it has arrived already').toBe(0);
  await expect(page.getByText('অপেক্ষমাণ')).toBeVisible();
  await expect(button(page, '৳150')).toBeHidden();
  // Taking the first apart from `more` proves that there is exactly one, though the button was
  // tapped twice.
  const [purchase, ...more] = world.contentPurchases.filter(({ personId }) => personId === 1);
  expect(purchase).toMatchObject({ itemId: 3, senderNumber: '01000000001', txnId: 'CK51HX' });
  expect(more).toEqual([]);

  await page.goBack();
  await visit(page, 'আমার লাইব্রেরি');
  await expect(page.getByText('কেনা কোনো কনটেন্ট নেই')).toBeVisible();
  // Approved in `world`, behind the page's back; the library has to be opened anew to show it.
  decideContent(purchase!, true);
  await page.goBack();
  await visit(page, 'আমার লাইব্রেরি');
  await expect(page.getByText(title)).toBeVisible();
  // Listening begins before the tap, or a quick answer could be missed. It is the context that
  // listens, so a file opened in another tab counts too.
  const [file] = await Promise.all([
    page.context().waitForEvent('response', (reply) => reply.url().includes('/store-files/3/')),
    button(page, 'পড়ুন').click(),
  ]);
  expect(file.status()).toBe(200);
});

test('the store and premium ask for the price of now, also on a page that stood open', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  const ebook = world.storeItems.find(({ id }) => id === 3)!;
  await expect(button(page, '৳150')).toBeVisible();
  ebook.price = 199;
  await button(page, '৳150').click();
  await expect(dialog(page)).toContainText(`${ebook.title} — ৳199`);
  await button(page, 'বাতিল').click();
  await expect(button(page, '৳199')).toBeVisible();
  ebook.isActive = false;
  await button(page, '৳199').click();
  await expect(message(page)).toHaveText('এটি এখন আর বিক্রি হচ্ছে না।');
  await expect(button(page, '৳199')).toBeHidden();

  await page.goBack();
  await visit(page, 'প্রিমিয়াম');
  await expect(page.getByText('৳149')).toBeVisible();
  world.plans[0]!.price = 249;
  await button(page, 'সাবস্ক্রাইব').last().click();
  await expect(dialog(page)).toContainText('মাসিক প্রিমিয়াম — ৳249');
});

test('what costs nothing any more is not sold, and a printed book as often as somebody wants it', async ({
  page,
  backend: { world },
}) => {
  const [ebook, book] = [3, 5].map((number) => world.storeItems.find(({ id }) => id === number)!);
  const { id: personId } = personByContact(world, DEMO_MOBILES.student)!;
  // An approved purchase of this very book, copied from another under an id of its own; the order
  // button must stay all the same.
  const bought = { ...world.contentPurchases[0]!, id: 900, personId, itemId: book!.id };
  world.contentPurchases.push({ ...bought, status: 'APPROVED' });
  await openAs(page, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  await button(page, 'হার্ডকপি অর্ডার (৳420)').click();
  await expect(dialog(page)).toContainText(book!.title);
  await button(page, 'বাতিল').click();
  ebook!.isFree = true;
  await button(page, '৳150').click();
  await expect(message(page)).toHaveText('এটি এখন ফ্রি — টাকা লাগবে না।');
  await expect(button(page, 'পড়ুন')).toBeVisible();
  await expect(dialog(page)).toBeHidden();
});

test('a printed copy is ordered, and stands among the payments', async ({
  page,
  backend: { world, faults },
}) => {
  await openAs(page, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  await button(page, 'হার্ডকপি অর্ডার (৳420)').click();
  await page.getByLabel('নাম').fill('তানিয়া');
  await page.getByLabel('মোবাইল').fill('01000000001');
  // A Bengali digit: it has to arrive as the number 2, and 2 × ৳420 gives the ৳840 among the
  // payments.
  await page.getByLabel('সংখ্যা').fill('২');
  await button(page, 'অর্ডার করুন').click();
  await expect(message(page), 'the form stays to be put right').toContainText('ঠিকানা');
  await page.getByLabel('ঠিকানা').fill('ঢাকা');
  await upToDate(page);
  // The order gets through, only the list after it does not; so the page confirms the order and
  // offers to try the list again.
  faults.next('/store/ebook', { cut: true, times: 3 });
  await button(page, 'অর্ডার করুন').click();
  await expect(message(page)).toContainText('অর্ডার পেয়েছি');
  expect(world.bookOrders.at(-1)).toMatchObject({ itemId: 5, qty: 2, address: 'ঢাকা' });
  await button(page, 'আবার চেষ্টা').click();
  await expect(button(page, 'হার্ডকপি অর্ডার (৳420)')).toBeVisible();

  await page.goBack();
  await expect(home(page)).toBeVisible();
  await visit(page, 'লেনদেন হিস্ট্রি');
  await expect(page.getByText('৳840')).toBeVisible();
});

test('the same book is ordered once more, though nobody had heard of the first order', async ({
  page,
  backend: { world, faults },
}) => {
  await openAs(page, 'student', ['store', { type: 'ebook', title: 'ইবুক' }]);
  const before = world.bookOrders.length;
  const order = async () => {
    await button(page, 'হার্ডকপি অর্ডার (৳420)').click();
    await page.getByLabel('নাম').fill('তানিয়া');
    await page.getByLabel('মোবাইল').fill('01000000001');
    await page.getByLabel('ঠিকানা').fill('ঢাকা');
    await button(page, 'অর্ডার করুন').click();
  };
  // The method belongs to the pattern here, since sending an order and reading one's own orders
  // must fail in different ways.
  faults.next('POST /book-orders', { cut: 'reply' });
  // The list before the order comes, the one after it does not.
  faults.next('GET /book-orders/mine', {});
  faults.next('GET /book-orders/mine', { cut: true, times: 3 });
  await order();
  await expect(message(page)).toContainText('জানা যায়নি');
  await button(page, 'বাতিল').click();

  // The form opens, finds the order, and says so instead of taking another one for it.
  await button(page, 'হার্ডকপি অর্ডার (৳420)').click();
  await expect(message(page)).toHaveText('অর্ডার হয়েছে');
  await expect(dialog(page)).toBeHidden();
  await order();
  await expect(message(page)).toContainText('অর্ডার পেয়েছি');
  // The two are the order whose answer was lost and the one made on purpose; the tap in between,
  // which only found the first, adds none.
  expect(world.bookOrders).toHaveLength(before + 2);
});
