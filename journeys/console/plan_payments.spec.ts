import type { Page } from '@playwright/test';
import { expect, holdBack, message, openAs, test, upToDate } from '../kelvano';
import { pull } from '../pull';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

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
  const waiting = world.subscriptionRequests.filter(({ status }) => status === 'PENDING');

  const desk = await openAs(browser, 'administrator');
  await desk.setViewportSize({ width: 390, height: 844 });
  const badge = desk.locator('[data-key="admin-menu-1"]');
  // Other work waits there too.
  await expect(badge).toHaveText(/\d/);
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
  const own = `/admin/subscription-requests/${waiting.at(-1)!.id}/decide`;
  const letGo = await holdBack(desk, own);
  await cards.last().dblclick();
  await button(desk, 'বাতিল').last().click({ force: true });
  letGo();
  await expect(message(desk)).toHaveText('অনুমোদিত ✓');
  await expect(cards).toHaveCount(waiting.length - 1);
  expect(sent).toEqual(['{"approve":true}']);
  await upToDate(desk);

  // An answer that is lost on the way has been heard all the same. Where the new list is lost as well,
  // no old card takes the decision back.
  const next = waiting.at(-2)!;
  faults.next(`/admin/subscription-requests/${next.id}/decide`, { cut: 'reply' });
  faults.next('GET /admin/subscription-requests', { cut: true, times: 3 });
  await button(desk, 'বাতিল').last().click();
  await expect(message(desk)).toContainText('সংযোগ করা যায়নি');
  await expect(cards).toHaveCount(0);
  await pull(desk);
  await expect(cards).toHaveCount(waiting.length - 2);
  expect(next.status).toBe('REJECTED');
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
  faults.next('/admin/overview', { reply: { pending_requests: 3, growth: [{ users: 5 }] } });
  faults.next('/admin/students', { status: 500 });
  await page
    .locator('.k-scroll')
    .last()
    .evaluate((list) => list.scrollTo(0, 0));
  await pull(page);
  await expect(badge).toHaveText('জমা কাজ3');
  await expect(chart).toHaveText('১৪ দিন  ·  মোট 5  ·  সর্বোচ্চ 5');
  await expect(page.getByText('সবচেয়ে বেশি পরীক্ষা দিয়েছেন'), 'as it was').toBeVisible();

  await page.locator('[data-key="quick-1"]').click();
  await expect(page.locator('[data-key="admin-sub-1"]')).toHaveAttribute('aria-current', 'page');
  faults.next('/admin/overview', { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await page.goBack();
  await expect(page.getByText('সার্ভার ব্যস্ত।')).toBeVisible();
  await expect(badge, 'the counts stay').toHaveText('জমা কাজ3');
  await expect(button(page, 'আবার চেষ্টা')).toHaveCount(0);
});
