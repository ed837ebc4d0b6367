/*
 * Checks that pages catch up with the backend when somebody returns to them, pulls them down or
 * gets the line back, and that a failed reload leaves standing what was there. The usual course is
 * to open a page, leave it or cut its line, change the world or line up faults, and look again
 * without a full reload. Faults are set before the step that has to meet them, and waits for a
 * request or an answer are begun before that step too, or the event could pass unnoticed.
 */
import type { Page } from '@playwright/test';
import { openDesk } from './desks';
import {
  addChecking,
  addExam,
  addScript,
  addWrittenExam,
  aMoment,
  DEMO_PASSWORD,
  expect,
  openAs,
  test,
  upToDate,
} from './kelvano';
import { pull } from './pull';
import { sit } from './result';

/** What the world does behind a page is there when somebody comes back to it. */
const visit = (page: Page, place: string) =>
  page.getByRole('navigation').getByRole('button', { name: place, exact: true }).click();
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const again = (page: Page) => button(page, 'আবার আনুন');
const HOUR = 3_600_000;

test.describe('beside the sidebar', () => {
  test.use({ viewport: { width: 1280, height: 800 } });

  test('results follow the exams that are taken meanwhile, and outlive a dead line', async ({
    page,
    backend,
  }) => {
    const { world, faults } = backend;
    // Setting the length empties the very array that the backend holds; the student starts with no
    // results at all.
    world.attempts.length = 0;
    world.scripts.length = 0;
    await openAs(page, 'student');
    await visit(page, 'আমার ফলাফল');
    await expect(page.getByText('এখনো কোনো পরীক্ষা দাওনি')).toBeVisible();
    await visit(page, 'সাপোর্ট');
    sit(backend, addExam(world, { title: 'প্রথম পরীক্ষা' }), 3, 1);
    await aMoment(page);
    await visit(page, 'আমার ফলাফল');
    await expect(page.getByText('প্রথম পরীক্ষা')).toBeVisible();

    const search = page.getByPlaceholder('পরীক্ষার নাম দিয়ে খুঁজুন');
    await search.fill('পরীক্ষা');
    await visit(page, 'সাপোর্ট');
    sit(backend, addExam(world, { title: 'দ্বিতীয় পরীক্ষা' }), 3, 1);
    faults.next('/attempts', { cut: true, times: 3 });
    await aMoment(page);
    // Awaited from before the visit, since the call may fail at once. Only after the failure does
    // it mean anything that the old result and the typed search are still there.
    const failed = page.waitForEvent('requestfailed');
    await visit(page, 'আমার ফলাফল');
    await failed;
    await expect(page.getByText('প্রথম পরীক্ষা')).toBeVisible();
    await expect(search).toHaveValue('পরীক্ষা');

    // A mouse pulls nothing down.
    await again(page).click();
    // Both titles contain the search word, so 2/2 shows that the second exam has come and that the
    // search still applies.
    await expect(page.getByText('2/2 টি মিলেছে')).toBeVisible();
    await expect(search).toHaveValue('পরীক্ষা');
  });

  test('an exam that has begun can be taken, without F5', async ({ page, backend: { world } }) => {
    world.exams.length = 0;
    const exam = addExam(world, { title: 'সন্ধ্যার পরীক্ষা', startsAt: world.now() + HOUR });
    await openAs(page, 'student');
    await visit(page, 'সব পরীক্ষা');
    await expect(page.getByText('আসন্ন পরীক্ষা')).toBeVisible();
    await visit(page, 'কোর্স');
    // One millisecond in the past is enough: the exam moves from upcoming to running by the next
    // visit alone.
    exam.startsAt = world.now() - 1;
    await aMoment(page);
    await visit(page, 'সব পরীক্ষা');
    await expect(page.getByText('চলমান পরীক্ষা')).toBeVisible();
  });

  test('a teacher sees how much waits now', async ({ page, backend: { world } }) => {
    const exam = addWrittenExam(world);
    addChecking(world, exam, { checkerIds: [3] });
    await openAs(page, 'teacher');
    // The label's parent holds label and figure together, as in বাকি5. Waiting for a digit first
    // keeps the next line from reading a text without a figure.
    const waiting = page.getByText('বাকি', { exact: true }).locator('..');
    await expect(waiting).toHaveText(/^বাকি\d+$/);
    // Counted from what is there: if 5 wait now, one more script has to make it বাকি6, whatever
    // the world began with.
    const before = Number((await waiting.textContent())!.replace('বাকি', ''));
    await visit(page, 'হোম');
    addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
    await aMoment(page);
    await visit(page, 'খাতা দেখা');
    await expect(waiting).toHaveText(`বাকি${before + 1}`);
  });

  test('a page that failed to load offers to try again, and tries when one comes back', async ({
    page,
    backend: { faults },
  }) => {
    // Two refusals: one for opening the page, one for the press on the button. The return from the
    // home asks a third time and gets its answer.
    faults.next('/documents', { status: 500, times: 2 });
    await openAs(page, 'student');
    await visit(page, 'ডকুমেন্টস');
    const retry = button(page, 'আবার চেষ্টা');
    await retry.click();
    await expect(retry).toBeVisible();
    await visit(page, 'হোম');
    await visit(page, 'ডকুমেন্টস');
    await expect(page.getByRole('group', { name: 'বিভাগ' })).toBeVisible();
  });
});

test('half a reload takes nothing from the other half', async ({ page, backend }) => {
  const { world, faults } = backend;
  const item = { itemId: 3, title: 'ইবুক', price: 150 };
  const bought = { ...item, personId: 1, status: 'APPROVED' as const, inPoints: false };
  const at = world.now();
  world.contentPurchases.push({ ...bought, id: 900, senderNumber: '', txnId: '', at });
  await openAs(page, 'student', ['library']);
  const read = button(page, 'পড়ুন');
  await expect(read).toHaveCount(1);
  // Only the library's own call fails, while the orders get through. The book has to stay although
  // its half of the reload brought nothing.
  faults.next('/library', { status: 500 });
  const orders = page.waitForResponse('**/book-orders/mine');
  await pull(page);
  await orders;
  // With no progress bar left the reload is over, so the count below is not merely that of a page
  // still waiting.
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(read).toHaveCount(1);
});

test('an administrator whose making got no answer stands in the list', async ({
  page,
  backend: { faults, world },
}) => {
  const second = world.people.find(({ id }) => id === 2)!;
  await openDesk(page, 'অ্যাডমিন');
  await button(page, 'নতুন অ্যাডমিন যোগ করুন').click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('মোবাইল নম্বর বা ইমেইল').fill(second.mobile);
  await dialog.getByRole('button', { name: 'খুঁজুন', exact: true }).click();
  await dialog.getByLabel('আপনার নিজের পাসওয়ার্ড').fill(DEMO_PASSWORD);
  // Only the reply is lost: the backend has made the administrator, while the dialog has to report
  // a failure. The list must show the new entry all the same.
  faults.next('POST /admin/admins', { cut: 'reply' });
  // Nor does the list come at first.
  faults.next('GET /admin/admins', { status: 500 });
  const lost = page.waitForResponse((reply) => reply.status() === 500);
  await button(page, 'অ্যাডমিন বানান').click();
  await expect(dialog.getByRole('alert')).toBeVisible();
  await lost;
  await dialog.getByRole('button', { name: 'বাতিল' }).click();
  await expect(page.locator('[data-key="admin-2"]')).toBeVisible();
});

const isOld = (page: Page) => page.getByText('নিচে আগের তথ্য');

test('a page of many parts says once why nothing newer came, and asks for all of them', async ({
  page,
}) => {
  await openAs(page, 'administrator', ['admin.course', { id: 4 }]);
  await expect(page.getByRole('heading', { name: /^পিডিএফ ও নোট/ })).toBeVisible();
  await upToDate(page);
  await page.route('**/api/**', (route) => route.fulfill({ status: 500 }));
  await pull(page);
  await expect(isOld(page)).toBeVisible();
  await upToDate(page);
  // Several parts of the page were refused, yet the notice may stand there only once.
  await expect(isOld(page)).toHaveCount(1);
  await page.unroute('**/api/**');
  // Recorded from after the failures, just before the press, so that only calls made by the button
  // count. The path leaves out the query; five of them have to belong to the course pages.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await button(page, 'আবার চেষ্টা').click();
  await expect(isOld(page)).toBeHidden();
  expect(asked.filter((path) => path.includes('/admin/courses'))).toHaveLength(5);
});

test('who opens the library on a dead line reads so, and finds it once the line is back', async ({
  page,
}) => {
  await openAs(page, 'second student', ['library']);
  await expect(button(page, 'পড়ুন')).toBeVisible();
  await button(page, 'ফিরে যান').click();
  await page.context().setOffline(true);
  await button(page, 'আমার লাইব্রেরি').click();
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি').first()).toBeVisible();
  // An unanswered question must not read like an empty library: this student does own something,
  // as seen before the line went.
  await expect(page.getByText('কেনা কোনো কনটেন্ট নেই')).toBeHidden();
  await page.context().setOffline(false);
  // Nothing is pressed after the line is back; the page has to ask by itself.
  await expect(button(page, 'পড়ুন')).toBeVisible();
});

test('the home keeps what it knows on a dead line, says so, and asks again once that is back', async ({
  page,
}) => {
  await openAs(page, 'student');
  const exam = button(page, 'পরীক্ষা দিন');
  await expect(exam).toBeVisible();
  // The first load has to be finished before the line is cut, or the home would have nothing
  // complete to keep.
  await upToDate(page);
  await page.context().setOffline(true);
  await pull(page);
  await expect(isOld(page)).toBeVisible();
  await expect(exam).toBeVisible();
  await page.context().setOffline(false);
  await expect(isOld(page)).toBeHidden();
});
