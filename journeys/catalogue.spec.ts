/*
 * Walks through the pages where a student finds exams and looks back at them: the exam lists, a
 * track, the archive, the merit list and the own results. Each test opens its page through
 * openPage, which waits for the title, and then goes on by visible labels, so new wording in the
 * client has to be followed here. Where a state matters, the test changes the backend's world or
 * lines up a prepared answer before the page asks for it. Sittings are begun through acceptRules,
 * and those that are handed in have no answer ticked.
 */
import type { Page } from '@playwright/test';
import { acceptRules } from './exam';
import { expect, message, openAs, test } from './kelvano';

/**
 * Exact names keep a short label from matching a longer one that contains it. Where a label may
 * carry more than its fixed words, the tests ask by role themselves, without exact or with a
 * pattern.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
/**
 * Playwright refuses to click when several elements match; last() settles it for the last one in
 * document order.
 */
const back = (page: Page) => page.getByLabel('ফিরে যান').last().click();

/** Opens this page for the student, and waits for its title. */
async function openPage(page: Page, title: string, kind: string, args?: object) {
  await openAs(page, 'student', [kind, args]);
  await expect(heading(page, title)).toBeVisible();
}

test('an exam that was taken offers its result in place of the sitting', async ({ page }) => {
  const title = 'বিষয়ভিত্তিক পরীক্ষা';
  await openPage(page, title, 'browse', { type: 'SUBJECT', title });
  await button(page, 'পরীক্ষা দিন').first().click();
  await acceptRules(page);
  await page.getByRole('button', { name: /^জমা দিন/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন', exact: true }).click();
  await expect(heading(page, 'ফলাফল')).toBeVisible();
  await back(page);
  // The list has to offer the result after the way back alone, without a reload.
  await button(page, 'ফলাফল দেখুন').first().click();
  await expect(heading(page, 'ফলাফল')).toBeVisible();
});

test('what cannot be taken yet says why', async ({ page, backend }) => {
  backend.world.featureLocks.exam_types = true;
  await openPage(page, 'সব পরীক্ষা', 'examhome');
  await page.getByRole('button', { name: 'প্রিমিয়াম মডেল টেস্ট' }).click();
  await expect(message(page)).toHaveText('পরীক্ষাটি শুধু প্রিমিয়াম সদস্যদের জন্য।');
  await message(page).click();
  await expect(heading(page, 'প্রিমিয়াম')).toBeVisible();
  await back(page);
  await page.getByRole('button', { name: 'বিসিএস প্রিলিমিনারি ফাইনাল মডেল টেস্ট' }).click();
  // The moment of the start is left open: the pattern wants a word, a space and something more
  // before the fixed ending, so a message with a blank in that place fails.
  await expect(message(page)).toHaveText(/^\S+ .+ এ শুরু — তখন অংশ নিতে পারবেন।$/);
  await message(page).click();
  await button(page, 'পরীক্ষার ধরন').click();
  await expect(message(page)).toContainText('পরীক্ষার ধরন — গোছানোর কাজ চলছে');
});

test('a premium member is let in where others read that they are not', async ({
  page,
  backend,
}) => {
  const title = 'বাংলাদেশ ব্যাংক';
  await openPage(page, title, 'trackhub', { track: 1, title });
  await button(page, 'শুধু প্রিমিয়াম সদস্যদের জন্য').click();
  await expect(heading(page, 'প্রিমিয়াম')).toBeVisible();
  await back(page);
  // Membership changes in the backend alone. The reload makes the client ask anew, and has to end
  // on the same track, not on the home.
  backend.world.people[0]!.isPremium = true;
  await page.reload();
  await expect(heading(page, title)).toBeVisible();
  await button(page, 'পরীক্ষা দিন').click();
  await acceptRules(page);
  await expect(page.getByRole('article', { name: 'প্রশ্ন 1', exact: true })).toBeVisible();
});

test('an old exam is read, practised and looked back at', async ({ page, backend }) => {
  const { world } = backend;
  // Only attempts that match on both sides go: exam 10 by person 1 is dropped, exam 10 by person 2
  // and exam 9 by person 1 stay. The archive then has to show the exam as not taken.
  world.attempts = world.attempts.filter(({ examId, personId }) => examId !== 10 || personId !== 1);
  await openPage(page, 'আর্কাইভ — নিবন্ধন', 'archive', { scope: { t: 5, l: 'নিবন্ধন' } });
  await expect(page.getByText('আপনি এই পরীক্ষা দেননি')).toBeVisible();
  // toBeHidden also passes while nothing has loaded; it proves something here because the text
  // above has been waited for.
  await expect(button(page, 'ফলাফল দেখুন')).toBeHidden();
  await button(page, 'প্রশ্ন দেখুন').click();
  // The digit is Bengali here, while the sitting names its questions with Latin ones, as in প্রশ্ন
  // 1. With exact names the one does not match the other.
  await expect(page.getByRole('article', { name: 'প্রশ্ন ১', exact: true })).toBeVisible();
  await back(page);

  await button(page, 'পরীক্ষা দিন').click();
  await acceptRules(page);
  await page.getByRole('button', { name: /^জমা দিন/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন', exact: true }).click();
  await expect(heading(page, 'ফলাফল')).toBeVisible();
  await back(page);
  // Nothing was ticked before handing in, so the mark is ০ out of ৪০.
  await expect(page.getByText('আপনার নম্বর ০ / ৪০')).toBeVisible();
  await button(page, 'ফলাফল দেখুন').click();
  await expect(heading(page, 'ফলাফল')).toBeVisible();
});

test('somebody finds their place in the merit list by name, ID or rank', async ({ page }) => {
  await openPage(page, 'মেধা তালিকা', 'merit');
  const rows = page.locator('[data-key=long-list] > *');
  await expect(page.getByText('মোট ১৩ জন পরীক্ষা দিয়েছে')).toBeVisible();
  await expect(rows).toHaveCount(13);
  const search = page.getByPlaceholder('নাম, আইডি বা র‍্যাঙ্ক দিয়ে খুঁজুন');
  await search.fill('তানিয়া');
  await expect(page.getByText('১৩ জনের মধ্যে ১ জন মিলেছে')).toBeVisible();
  // An array wants exactly as many rows as it has patterns: one row, with this name in it.
  await expect(rows).toHaveText([/তানিয়া রহমান/]);
  await search.fill('নেই এমন');
  await expect(page.getByText('এই নাম বা আইডিতে কাউকে পাওয়া যায়নি')).toBeVisible();
  await search.fill('');
  await page.getByRole('radio', { name: 'সব মিলিয়ে' }).check();
  await expect(page.getByText('মোট ১৫ জন পরীক্ষা দিয়েছে')).toBeVisible();
});

test('the own place stays in sight, however far down the merit list', async ({ page, backend }) => {
  // Index 59 becomes rank 60 and gets the student's own ID, 1. The others get IDs from 100 to 174,
  // so no second row can pass for the own one.
  const rows = Array.from({ length: 75 }, (_, at) => ({
    rank: at + 1,
    name: `শিক্ষার্থী ${at + 1}`,
    student_id: at === 59 ? '1' : `${at + 100}`,
  }));
  backend.faults.next('/exam-events/merit', { reply: { total: { rows } } });
  await openPage(page, 'মেধা তালিকা', 'merit');
  const own = page.locator('[aria-current=true]');
  await expect(own).toContainText('শিক্ষার্থী 60');
  // These lie far above the own row, right before it and at the end. The names are exact because
  // শিক্ষার্থী 1 also begins 10 to 19, and a ratio of 1 wants the whole own row in view, not just
  // its edge.
  for (const neighbour of ['শিক্ষার্থী 1', 'শিক্ষার্থী 30', 'শিক্ষার্থী 59', 'শিক্ষার্থী 75']) {
    await page.getByText(neighbour, { exact: true }).scrollIntoViewIfNeeded();
    await expect(own).toBeInViewport({ ratio: 1 });
  }
});

test('own results open with one tap, from the home too; one to come says when', async ({
  page,
}) => {
  await openPage(page, 'আমার ফলাফল', 'myresults');
  const results = page.locator('[data-key=long-list] > *');
  await expect(results.first()).toContainText('ফল প্রকাশ হবে');
  await expect(results.nth(1)).toContainText('২৭.৭৫ / ৪০');
  await results.nth(1).getByRole('button').click();
  await expect(page.getByText('27.75 / 40')).toBeVisible();
  // The first step back leaves the result for the list, the second leaves the list for the home,
  // where the same result is opened again.
  await back(page);
  await back(page);
  await page.getByRole('button', { name: 'শিক্ষক নিবন্ধন স্কুল পর্যায়' }).click();
  await expect(page.getByText('27.75 / 40')).toBeVisible();
});

test('a part of the merit list that nobody foresaw goes by its own name', async ({
  page,
  backend,
}) => {
  const live = { rows: [{ rank: 1, name: 'ক খ' }] };
  // Every plain object inherits something under __proto__ and constructor, so looking up a label
  // there by part name would find that instead of nothing. The name itself has to appear on the
  // switch.
  const parts = ['MCQ', '__proto__', 'constructor'].map((part) => ({ part, live }));
  backend.faults.next('/exam-events/merit', { reply: { parts } });
  await openPage(page, 'মেধা তালিকা', 'merit');
  await page.getByRole('radio', { name: '__proto__' }).check();
  await expect(page.getByText('ক খ')).toBeVisible();
});

test('a long list goes on as one scrolls', async ({ page, backend }) => {
  const rows = Array.from({ length: 75 }, (_, at) => ({ rank: at + 1, name: `শিক্ষার্থী ${at + 1}` }));
  backend.faults.next('/exam-events/merit', { reply: { total: { rows } } });
  await openPage(page, 'মেধা তালিকা', 'merit');
  // In steps, since a row must be in the document before it can be scrolled to: reaching 30 and
  // then 60 lets the list grow as far as 75.
  await page.getByText('শিক্ষার্থী 30', { exact: true }).scrollIntoViewIfNeeded();
  await page.getByText('শিক্ষার্থী 60', { exact: true }).scrollIntoViewIfNeeded();
  await page.getByText('শিক্ষার্থী 75', { exact: true }).scrollIntoViewIfNeeded();
});

test('from a track to what one of its exams asks', async ({ page, backend }) => {
  await openPage(page, 'বিসিএস', 'trackhub', { track: 3, title: 'বিসিএস' });
  await expect(heading(page, 'আজকের পূর্ণাঙ্গ মডেল টেস্ট')).toBeVisible();
  await page.getByLabel('ট্র্যাক সম্পর্কে').click();
  await expect(page.getByRole('dialog')).toContainText('মোট পরীক্ষা');
  await page.getByLabel('বন্ধ করুন').click();
  // The next three calls to the hub are cut; once these are spent, the press on the button to try
  // again gets through.
  backend.faults.next('/exam-events/hub', { cut: true, times: 3 });
  await page.getByRole('button', { name: 'ফুল মডেল টেস্ট' }).click();
  await button(page, 'আবার চেষ্টা').click();
  await expect(heading(page, 'ফুল মডেল টেস্ট — বিসিএস')).toBeVisible();
  await page.getByRole('button', { name: 'রুটিন' }).click();
  await expect(heading(page, 'রুটিন — বিসিএস, ফুল মডেল টেস্ট')).toBeVisible();
  await page.getByRole('button', { name: 'আজকের পূর্ণাঙ্গ মডেল টেস্ট' }).click();
  await expect(heading(page, 'সিলেবাস')).toBeVisible();
  await expect(page.getByText('পাটিগণিত')).toBeVisible();
});
