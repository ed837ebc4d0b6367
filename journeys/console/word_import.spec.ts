/*
 * Tests the import of questions from Word files, from choosing the file to the stored questions
 * and topics. The files are built in memory with the docx library, mostly from one sample paper,
 * and handed to the page through the browser's file chooser. The first half checks what is read,
 * corrected, mapped and saved; the second half checks that unsaved work is not lost by leaving, by
 * reading a file again or by looking at another place. All tests start on the desk for adding
 * questions.
 */
import type { Page } from '@playwright/test';
import { Document, Packer, Paragraph } from 'docx';
import { openDesk } from '../desks';
import { expect, message, test } from '../kelvano';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const text = (page: Page, words: string) => page.getByText(words, { exact: true });

/**
 * Makes one paragraph out of each line. Trimming removes the indentation that the sample has from
 * standing in this source.
 */
async function wordFile(lines: string): Promise<Buffer> {
  const children = lines.split('\n').map((line) => new Paragraph(line.trim()));
  return Packer.toBuffer(new Document({ sections: [{ children }] }));
}

/**
 * Three questions under two headings. The second question has no answer line, which the tests rely
 * on: it is the one that gets refused. The double backslash leaves a single one in the text, so
 * the third question holds a real formula.
 */
const PAPER = `অধ্যায়: সন্ধি
  Question 1
  বিদ্যালয় শব্দের সন্ধি বিচ্ছেদ কোনটি?
  ক. বিদ্যা + আলয়
  খ. বিদ্য + আলয়
  সঠিক উত্তর: ক
  Question 2
  নিচের কোনটি স্বরসন্ধি?
  ক. নরাধম
  খ. সজ্জন
  অধ্যায়: নতুন অর্থনীতি
  Question 3
  $\\frac{1}{2}$ এর দ্বিগুণ কত?
  A. 1
  B. 2
  Answer: A`;

test.beforeEach(({ page }) => openDesk(page, 'প্রশ্ন যোগ'));

const pick = async (page: Page, opener: string, name: string, buffer: Buffer) => {
  // The wait has to begin before the click, or the chooser could open unnoticed. The empty MIME
  // type leaves the page only the file's name and content to judge by.
  const asked = page.waitForEvent('filechooser');
  await button(page, opener).click();
  await (await asked).setFiles({ name, mimeType: '', buffer });
};

test('a Word file is read, put right, mapped to topics and saved', async ({ page, backend }) => {
  const { world } = backend;
  const before = world.questions.length;
  await pick(page, 'ফাইল বাছুন', 'পুরনো.doc', Buffer.from('x'));
  await expect(message(page)).toContainText('শুধু .docx ফাইল চলবে');
  await pick(page, 'ফাইল বাছুন', 'বাংলা.docx', await wordFile(PAPER));
  await expect(text(page, '৩ টি প্রশ্ন পাওয়া গেছে')).toBeVisible();
  await message(page).click();
  const card = (number: number) => page.getByRole('article', { name: `প্রশ্ন ${number}` });
  // An element of this class shows that the formula was typeset and not left as plain source.
  await expect(card(3).locator('.katex').first()).toBeVisible();

  // One has no answer yet: it is refused alone.
  await page.getByRole('button', { name: /^নতুন অর্থনীতি/ }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('বিষয়').click();
  await page.getByRole('menuitemradio', { name: 'সাধারণ জ্ঞান' }).click();
  await sheet.getByRole('textbox').fill('অর্থনীতির শুরু');
  await expect(sheet.getByText('মিল পাওয়া যায়নি — নিচে নতুন বানান')).toBeVisible();
  backend.faults.next('POST /admin/topics', { status: 409, reply: { message: 'এখন নয়।' } });
  // The first press meets the refusal prepared above and must leave the sheet open for another
  // try; the second has no message to wait for and is judged by the sheet closing.
  for (const end of ['এখন নয়।', null]) {
    await sheet.getByRole('button', { name: /^নতুন অধ্যায়:/ }).click();
    if (end) await expect(message(page)).toHaveText(end);
  }
  await expect(sheet).toBeHidden();
  await expect(card(3)).toContainText('নতুন অর্থনীতি → সাধারণ জ্ঞান › অর্থনীতির শুরু');
  await button(page, '৩ টি প্রশ্ন সংরক্ষণ করুন').click();
  const result = page.locator('[data-key="import-result"]');
  // Three were sent: the first and third are new, the second is left out for want of an answer.
  await expect(result).toContainText('নতুন: ২ • আপডেট: ০ • বাদ: ১');
  await expect(result).toContainText('সঠিক উত্তর ঠিক করা নেই');

  // Put right, it goes in; unticked, the others stay as they are.
  await card(2).getByRole('radio').first().check();
  await card(2).getByRole('button', { name: 'সম্পাদনা' }).click();
  await card(2).getByLabel('অপশন B').fill('সজ্জন ব্যক্তি');
  // With 1 and 3 unticked, the save button has to count one question, and the two already stored
  // are not sent again.
  for (const number of [1, 3]) await card(number).getByRole('checkbox').uncheck();
  await button(page, '১ টি প্রশ্ন সংরক্ষণ করুন').click();
  await expect(result).toContainText('নতুন: ১ • আপডেট: ০ • বাদ: ০');
  // Takes what was added since the start, in order of saving. Question 2 went in with the second
  // save, so its answer comes last, after those of 1 and 3.
  const saved = world.questions.slice(before);
  expect(saved.map(({ options }) => options.find(({ isCorrect }) => isCorrect)?.text)).toEqual([
    'বিদ্যা + আলয়',
    '1',
    'নরাধম',
  ]);
  // The source is the file's name without its extension. The empty object accepts any first
  // option, so just the corrected second one is compared.
  expect(saved[2]).toMatchObject({ sourceExam: 'বাংলা', options: [{}, { text: 'সজ্জন ব্যক্তি' }] });
});

test('headings that the bank does not know become topics of a new subject', async ({
  page,
  backend,
}) => {
  // A string pattern replaces the first occurrence alone, which is the heading; the same word
  // inside the first question stays. Now neither heading is known, hence the two topics on offer.
  await pick(page, 'ফাইল বাছুন', 'a.docx', await wordFile(PAPER.replace('সন্ধি', 'অচেনা')));
  await button(page, '২ টি বানিয়ে দিন').click();
  const go = button(page, 'এগিয়ে যান');
  await expect(go).toBeDisabled();
  await page.getByLabel('নতুন বিষয়ের নাম').last().fill('অর্থশাস্ত্র');
  await go.click();
  await expect(message(page)).toHaveText('২ টি অধ্যায় প্রস্তুত ✓');
  await expect(text(page, '(সব প্রশ্নের নিজস্ব অধ্যায় বসে গেছে)')).toBeVisible();
  const { topics } = backend.world;
  // One subject name was typed, and both headings must have become topics under it.
  expect(topics.filter(({ subject }) => subject === 'অর্থশাস্ত্র')).toHaveLength(2);
  // The other forms of the page know them too.
  await page.getByRole('button', { name: 'বিষয় বাছুন' }).first().click();
  await expect(page.getByRole('menuitemradio', { name: 'অর্থশাস্ত্র' })).toBeVisible();
});

test('of a thousand questions the last one can be read, and all of them go in', async ({
  page,
  backend,
}) => {
  // Each question carries its number in the text and in the right option, so the last card can be
  // told from all others by what it says.
  const one = (no: number) => `Question ${no}\nকত হয় ${no} + 0?\nA. ${no}\nB. 0\nAnswer: A`;
  const all = Array.from({ length: 1000 }, (_, index) => one(index + 1)).join('\n');
  await pick(page, 'ফাইল বাছুন', 'long.docx', await wordFile(all));
  await expect(text(page, '১০০০ টি প্রশ্ন পাওয়া গেছে')).toBeVisible();
  // Ratio 1 asks for the whole button to be in view, however long the list above or below it is.
  await expect(button(page, '১০০০ টি প্রশ্ন সংরক্ষণ করুন')).toBeInViewport({ ratio: 1 });
  const last = page.getByRole('article', { name: 'প্রশ্ন 1000' });
  await last.scrollIntoViewIfNeeded();
  await expect(last.getByText('কত হয় 1000 + 0?')).toBeVisible();
  // Where something is missing it leads there.
  const save = button(page, '১০০০ টি প্রশ্ন সংরক্ষণ করুন');
  await save.click();
  await expect(message(page)).toHaveText('বিষয় ও অধ্যায় বাছুন (বা নতুন নাম লিখুন)।');
  // Saving stops at the first gap and puts the focus there: first the subject, then, once that is
  // named, the topic. The third press finds both filled and saves.
  await expect(button(page, 'বিষয় — নতুন বিষয় —')).toBeFocused();
  await page.getByLabel('নতুন বিষয়ের নাম').fill('অঙ্ক');
  await save.click();
  const topic = page.getByLabel('নতুন অধ্যায়ের নাম');
  await expect(topic).toBeFocused();
  await topic.fill('যোগ');
  await save.click();
  await expect(page.locator('[data-key="import-result"]')).toContainText('নতুন: ১০০০');
  expect(backend.world.topics.at(-1)).toMatchObject({ subject: 'অঙ্ক', name: 'যোগ' });
});

test('nobody leaves questions that are not saved without being asked, by whatever way', async ({
  page,
}) => {
  const asked = page.getByRole('dialog', { name: 'প্রশ্নগুলো সেভ না করেই বের হবেন?' });
  const found = text(page, '৩ টি প্রশ্ন পাওয়া গেছে');
  const finder = page.getByLabel('খুঁজুন · সব পাতা');
  // Kept as functions so that nothing happens until one is called; two of them are used again
  // after the loop.
  const ways = {
    menu: () => page.locator('[data-key="admin-menu-5"]').click(),
    finder: async () => {
      await finder.click();
      await page.getByRole('dialog').getByText('শিক্ষার্থী', { exact: true }).last().click();
    },
    door: () => page.locator('[data-key="admins-door"]').click(),
    arrow: () => page.getByLabel('আগের পাতা').click(),
    back: () => page.goBack(),
  };
  await pick(page, 'ফাইল বাছুন', 'বাংলা.docx', await wordFile(PAPER));
  await expect(found).toBeVisible();
  // Each way out is refused once. The questions must still be there afterwards, or the next way
  // would have nothing to ask about.
  for (const leave of Object.values(ways)) {
    await leave();
    await asked.getByRole('button', { name: 'পাতায় থাকুন' }).click();
    await expect(asked).toBeHidden();
    await expect(found).toBeVisible();
  }
  const browser = page.waitForEvent('dialog');
  // With this option the close runs the page's unload handler and does not wait for the page to
  // go. The browser's own dialog then has to be answered by hand, and dismissing it keeps the page
  // open.
  await page.close({ runBeforeUnload: true });
  const question = await browser;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();
  await expect(found).toBeVisible();

  await ways.back();
  await button(page, 'বের হয়ে যান').click();
  await expect(page.getByRole('heading', { name: 'দ্রুত কাজ' })).toBeVisible();
  await expect(asked).toBeHidden();
  // Where nothing was done nothing is asked.
  await page.locator('[data-key="quick-9"]').click();
  await expect(button(page, 'ফাইল বাছুন')).toBeVisible();
  // The same way out that was questioned in the loop now leads straight on, because no file has
  // been read since the page was opened again.
  await ways.menu();
  await expect(page.locator('[data-key="admin-sub-8"]')).toBeVisible();
});

test('who reads the file again, or another one, is asked about what was put right', async ({
  page,
}) => {
  await pick(page, 'ফাইল বাছুন', 'বাংলা.docx', await wordFile(PAPER));
  // The second option of the question that has no answer in the file, so a tick here can only come
  // from a correction by hand.
  const second = page.getByRole('article', { name: 'প্রশ্ন 2' }).getByRole('radio').nth(1);
  const asked = page.getByRole('dialog', { name: 'ঠিক করা প্রশ্নগুলো বাদ যাবে?' });
  await second.check();
  await pick(page, 'অন্য ফাইল', 'অন্য.docx', await wordFile(PAPER));
  await asked.getByRole('button', { name: 'থাকুক' }).click();
  // Refusing keeps the old file's name as well as the correction; the newly chosen file must leave
  // no trace.
  await expect(text(page, 'বাংলা.docx')).toBeVisible();
  await expect(second).toBeChecked();
  await button(page, /^MCQ প্যাটার্ন/).click();
  await button(page, 'আবার পড়ুন').click();
  await asked.getByRole('button', { name: 'বাদ দিয়ে পড়ুন' }).click();
  // Read afresh, the question is again without an answer, just as the file has it.
  await expect(second).not.toBeChecked();
});

test('beside the sidebar they wait unchanged while another place is looked at', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  // Reloaded so that the page starts at the wide size and not at the one it was opened with.
  await page.reload();
  const found = text(page, '৩ টি প্রশ্ন পাওয়া গেছে');
  await pick(page, 'ফাইল বাছুন', 'বাংলা.docx', await wordFile(PAPER));
  await expect(found).toBeVisible();
  const places = page.getByRole('navigation').filter({ hasText: 'প্রোফাইল' });
  // No dialog is answered here: if one came up, it would stand in the way and the questions would
  // not go out of sight.
  await places.getByRole('button', { name: 'প্রোফাইল' }).click();
  await expect(found).toBeHidden();
  await page.goBack();
  await expect(found).toBeVisible();
  // The student view begins everywhere anew.
  await page.getByLabel('শিক্ষার্থীর দৃশ্য').click();
  await button(page, 'পাতায় থাকুন').click();
  await expect(found).toBeVisible();
});
