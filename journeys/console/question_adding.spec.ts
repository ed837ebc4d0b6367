/*
 * Four ways of feeding the question bank are tried on one page: typing, pasting, CSV and tagging
 * by subject. The forms stand together and use the same labels, so the locators pick one by
 * position. Lost replies are followed by a look at the backend's records, which must hold each
 * question once. The last test counts the requests that the forms make for their lists.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, test } from '../kelvano';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The button's name starts with the label and goes on with the present value, hence the space in
 * the pattern. With several forms on the page, at says which one is meant: 0 is the first, 1 the
 * second and -1 the last. The label goes into the pattern unescaped.
 */
const choose = async (page: Page, field: string, entry: string | RegExp, at = 0) => {
  await page
    .getByRole('button', { name: new RegExp(`^${field} `) })
    .nth(at)
    .click();
  await page.getByRole('menuitemradio', { name: entry }).click();
};

test.beforeEach(({ page }) => openDesk(page, 'প্রশ্ন যোগ'));

test('questions of one source are typed one after another, under a topic made on the way', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const before = world.questions.length;
  // The options are built from the stem, so 'প্রথম' gives 'প্রথম ক' to 'প্রথম ঘ' and two questions
  // never share their texts.
  const fill = async (stem: string) => {
    await page.getByLabel('প্রশ্ন', { exact: true }).first().fill(stem);
    for (const letter of ['ক', 'খ', 'গ', 'ঘ']) {
      await page.getByLabel(`অপশন ${letter}`).fill(`${stem} ${letter}`);
    }
  };
  const add = button(page, 'প্রশ্ন যোগ করুন');
  // The refusals come in order: first the empty question, then, once it is filled, the topic.
  await add.click();
  await expect(message(page)).toHaveText('প্রশ্ন ও ৪টি অপশন পূরণ করুন');
  await fill('প্রথম');
  await add.click();
  await expect(message(page)).toHaveText('বিষয় ও অধ্যায় বাছুন (নতুন হলে ➕ দিয়ে যোগ করুন)');

  // The answer is lost, and the topic there all the same, once.
  await button(page, 'নতুন অধ্যায় যোগ করুন').first().click();
  const dialog = page.getByRole('dialog');
  // The dialog has a subject button of its own, which is the last on the page while it is open.
  await choose(page, 'বিষয়', '+ নতুন বিষয়…', -1);
  await dialog.getByLabel('নতুন বিষয়ের নাম').fill('অর্থনীতি');
  await dialog.getByLabel('অধ্যায়ের নাম').fill('চাহিদা');
  backend.faults.next('POST /admin/topics', { cut: 'reply' });
  await dialog.getByRole('button', { name: 'যোগ করুন' }).click();
  await expect(message(page)).toHaveText('অধ্যায় "চাহিদা" প্রস্তুত ✓');
  await expect(dialog).toBeHidden();
  expect(world.topics.filter(({ name }) => name === 'চাহিদা')).toHaveLength(1);
  // The other form on the page knows it too.
  await choose(page, 'বিষয়', 'অর্থনীতি', 1);

  // The right answer is marked once, before the loop. Both questions are expected to have it, so
  // it must outlast the emptying of the form, as the topic and the year do.
  await page.getByRole('radio', { name: 'গ সঠিক' }).check();
  await page.getByLabel('সাল').first().fill('দুই হাজার');
  await add.click();
  await expect(page.getByRole('alert')).toHaveText('পূর্ণসংখ্যায় লিখুন, যেমন ২৫০');
  await page.getByLabel('সাল').first().fill('২০২৩');
  for (const stem of ['প্রথম', 'দ্বিতীয়']) {
    await fill(stem);
    backend.faults.next('POST /admin/questions/single', { cut: 'reply' });
    await add.click();
    await expect(message(page)).toHaveText('যোগ হয়েছে');
    // In the second round the message of the first may still stand with the same words. The
    // emptied option proves that this question has gone in.
    await expect(page.getByLabel('অপশন ঘ')).toHaveValue('');
    await expect(page.getByLabel('প্রশ্ন', { exact: true }).first()).toBeFocused();
  }
  const topicId = world.topics.at(-1)!.id;
  // The array must match in length too, so a question stored twice because of its lost reply would
  // fail here. An empty object stands for an option that may hold anything.
  expect(world.questions.slice(before)).toMatchObject([
    { stem: 'প্রথম', topicId, sourceYear: 2023, options: [{}, {}, { isCorrect: true }, {}] },
    { stem: 'দ্বিতীয়', topicId, sourceYear: 2023, options: [{}, {}, { isCorrect: true }, {}] },
  ]);
  // Whoever has gone on to another field meanwhile stays there.
  await fill('তৃতীয়');
  // The delay leaves time to click into another field before the answer comes. The focus, which
  // otherwise returns to the question, must then stay where it is.
  backend.faults.next('POST /admin/questions/single', { stallMs: 400 });
  await add.click();
  const source = page.getByLabel('বিগত পরীক্ষা (ঐচ্ছিক)');
  await source.click();
  await expect(page.getByLabel('অপশন ঘ')).toHaveValue('');
  await expect(source).toBeFocused();
});

test('pasted questions are looked at, then go in once', async ({ page, backend }) => {
  const { world } = backend;
  const before = world.questions.length;
  const pasted = page.getByPlaceholder('এখানে প্রশ্ন পেস্ট করুন…');
  await button(page, 'নমুনা বসাও').first().click();
  await button(page, 'প্রিভিউ').last().click();
  await expect(page.getByText('টি প্রশ্ন ঠিকভাবে পার্স হয়েছে')).toContainText('2/2');
  const send = button(page, 'ইমপোর্ট');
  await send.click();
  await expect(message(page)).toHaveText('ইমপোর্টের আগে বিষয় ও অধ্যায় বাছুন');
  await choose(page, 'বিষয়', 'সাধারণ জ্ঞান', 1);
  await choose(page, 'অধ্যায়', /^বাংলাদেশ/, 1);
  await page.getByRole('group', { name: 'কোন পরীক্ষার জন্য' }).nth(1).getByText('উপখাদ্য').click();
  // For an import the page does not claim success after a lost reply: it says that the work may be
  // done and keeps the text. The two questions are in the bank all the same.
  backend.faults.next('POST /admin/questions/import', { cut: 'reply' });
  await send.click();
  await expect(message(page)).toContainText('কাজটি হয়তো হয়ে গেছে');
  await expect(pasted).not.toHaveValue('');
  expect(world.questions).toHaveLength(before + 2);
  expect(world.questions.at(-1)).toMatchObject({ stem: 'সূর্য কোন দিকে ওঠে?', trackIds: [8] });

  // Whoever sends others gets them in, and may write on meanwhile.
  await pasted.fill('কে?\nক) এক\nখ) দুই\nউত্তর: খ\n\nকী?');
  backend.faults.next('POST /admin/questions/import', { stallMs: 400 });
  await send.click();
  // This is typed while the import is held for 400 ms. Emptying the field when the answer comes
  // would take these words with it.
  await pasted.press('End');
  await pasted.pressSequentially(' আরও');
  await expect(page.getByText('✅ যোগ হয়েছে: 1  •  বাদ: 1')).toBeVisible();
  await expect(pasted).toHaveValue(/আরও$/);
});

test('CSV goes into the bank and an exam, and questions of a subject get a track', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const exam = world.exams.at(-1)!;
  const count = exam.questionIds.length;
  await button(page, 'নমুনা বসাও').last().click();
  await page.getByRole('button', { name: 'কোন পরীক্ষায় যোগ হবে?' }).last().click();
  // The dot after the number keeps #1 from matching #12.
  await page.getByRole('menuitemradio', { name: `#${exam.id} •` }).click();
  const upload = button(page, 'আপলোড');
  await upload.click();
  await expect(page.getByText('📁 পরীক্ষার ফোল্ডারে যুক্ত: 1টি')).toBeVisible();
  expect(exam.questionIds).toHaveLength(count + 1);
  // The text stays; sent once more it would all be there twice.
  await upload.click();
  // The second upload is stopped at the question in the dialog, so the exam keeps the one question
  // it gained.
  await page.getByRole('dialog').getByRole('button', { name: 'বাতিল' }).click();
  expect(exam.questionIds).toHaveLength(count + 1);

  const tag = button(page, 'ট্যাগ করুন');
  await tag.click();
  await expect(message(page)).toHaveText('অন্তত একটি পরীক্ষা বাছুন');
  await page.getByRole('group', { name: 'কোন পরীক্ষার জন্য' }).last().getByText('উপখাদ্য').click();
  await tag.click();
  await expect(message(page)).toContainText('টি প্রশ্ন ট্যাগ হয়েছে');
  const tagged = world.questions.filter(({ trackIds }) => trackIds?.includes(8));
  const topics = world.topics.filter(({ subject }) => subject === 'বাংলা').map(({ id }) => id);
  // Checked first, because every() is true for an empty list and would pass if nothing had been
  // tagged.
  expect(tagged.length).toBeGreaterThan(0);
  expect(tagged.every(({ topicId }) => topics.includes(topicId))).toBe(true);
});

test('the forms ask for their lists together', async ({ page }) => {
  const asked: string[] = [];
  // The listener is set before the reload so that the earliest requests are counted. Only the path
  // is kept, so the same list asked for with another query counts as a second request.
  page.on('request', (request) => {
    if (request.method() === 'GET') asked.push(new URL(request.url()).pathname);
  });
  await page.reload();
  // Both waits are for the last of their kind on the page; counting sooner could miss a form that
  // asks late.
  await expect(page.getByRole('button', { name: 'নতুন অধ্যায় যোগ করুন' }).last()).toBeEnabled();
  await expect(page.getByText('কোন পরীক্ষার জন্য').last()).toBeVisible();
  for (const list of ['topics', 'tracks', 'exams']) {
    expect(asked.filter((path) => path === `/api/admin/${list}`)).toHaveLength(1);
  }
});
