/*
 * Drives an exam through the administrator's pages in a browser: drafted, filled with questions,
 * published, edited, and in one test sat by a student. The tests press what a person would press,
 * then compare the visible text with the records in `world`. The backend changes those records in
 * place, so an exam taken from there early shows later changes too. `faults` and `holdBack` have
 * to be set before the press whose request they should meet. Expected texts carry question counts,
 * so a sample with more questions would break several of them.
 */
import type { Page } from '@playwright/test';
import { Document, Packer, Paragraph } from 'docx';
import { openDesk } from '../desks';
import { acceptRules, choose as answer, question } from '../exam';
import { addExam, type Exam, expect, holdBack, message, openAs, test } from '../kelvano';

/**
 * A plain string matches part of a button's name too, so one call can find several buttons.
 * Callers narrow that with `first()`, `last()` or an anchored pattern.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

/**
 * The field is a button that opens a menu, and the entry is a radio item in that menu. Both
 * presses take the first match, so a loose name can quietly pick the wrong one.
 */
async function choose(page: Page, field: string | RegExp, entry: string | RegExp): Promise<void> {
  await button(page, field).first().click();
  await page.getByRole('menuitemradio', { name: entry }).first().click();
}

/**
 * Holds exactly one question, with its answer named in the last line. The save button's "১ টি" and
 * the "পরীক্ষায় যুক্ত: ১" after it depend on that.
 */
const WORD = `Question 1
  বিদ্যালয় শব্দের সন্ধি বিচ্ছেদ কোনটি?
  ক. বিদ্যা + আলয়
  খ. বিদ্য + আলয়
  সঠিক উত্তর: ক`;

/**
 * Turns the five lines into five paragraphs of a real docx. Trimming drops the indentation that
 * the template literal brings along.
 */
async function wordFile(): Promise<Buffer> {
  const children = WORD.split('\n').map((line) => new Paragraph(line.trim()));
  return Packer.toBuffer(new Document({ sections: [{ children }] }));
}

/**
 * One row under the header, with Explanation left empty between the two commas after the correct
 * answer. Subject and topic stand in the row itself, so nothing has to be chosen in the sheet for
 * it.
 */
const CSV = `Question,A,B,C,D,Correct,Explanation,Subject,Topic,Difficulty
"রাজধানী কোথায়?",ঢাকা,চট্টগ্রাম,খুলনা,সিলেট,A,,সাধারণ জ্ঞান,বাংলাদেশ বিষয়াবলি,EASY`;

const WAYS = { word: /^Word/, csv: /^CSV/, single: /^একক/, written: /^লিখিত/ };

/** Chooses a way to add questions, in the open sheet. */
const turnTo = (page: Page, way: keyof typeof WAYS) =>
  page.getByRole('dialog').getByRole('radio', { name: WAYS[way] }).first().click();

/**
 * The wait for the file chooser starts before the press; started afterwards, it could miss the
 * event and run into its timeout. The file goes in with an empty type, so the page has to take it
 * without one.
 */
const pickWordFile = async (page: Page) => {
  const asked = page.waitForEvent('filechooser');
  await button(page, 'ফাইল বাছুন').click();
  await (await asked).setFiles({ name: 'সন্ধি.docx', mimeType: '', buffer: await wordFile() });
};

/**
 * Fills the stem and four options but neither picks a subject nor saves. Options are the stem plus
 * their letter, such as "হাতে লেখা ক", so no two are alike.
 */
const typeQuestion = async (page: Page, stem: string) => {
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('প্রশ্ন', { exact: true }).fill(stem);
  for (const letter of ['ক', 'খ', 'গ', 'ঘ']) {
    await sheet.getByLabel(`অপশন ${letter}`).fill(`${stem} ${letter}`);
  }
};

test('an exam is filled from the bank, a file, pasted text and by hand, and a student sits it @core', async ({
  page,
  browser,
  backend: { world, url },
}) => {
  // Reading the copied link back further down needs this permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openDesk(page, 'নতুন পরীক্ষা');
  await page.getByLabel('পরীক্ষার নাম').fill('কালকের মডেল টেস্ট');
  await choose(page, 'বিষয়', /গণিত/);
  // Typed in Bengali digits on purpose: the field has to read ৩ as three, which the count on the
  // edit page then confirms.
  await page.getByLabel('সংখ্যা', { exact: true }).fill('৩');
  await button(page, 'খসড়া হিসেবে সংরক্ষণ').click();
  const row = page.locator('[data-key^="exam-"]').filter({ hasText: 'কালকের মডেল টেস্ট' });
  await row.getByRole('button', { name: 'সম্পাদনা / শেয়ার' }).click();
  await page.getByRole('menuitemradio', { name: /^সম্পাদনা/ }).click();
  // The newest exam is the draft just saved. It is read after its row was pressed, so the backend
  // has it by now, and the same object is looked at again once the questions are in.
  const exam = world.exams.at(-1)!;
  const count = (number: string) => page.getByText(`প্রশ্ন ও সঠিক উত্তর (${number})`);
  await expect(count('৩')).toBeVisible();

  await button(page, 'প্রশ্ন যোগ করুন (MCQ / লিখিত)').click();
  await pickWordFile(page);
  // A Word file names no subject or chapter, so both are chosen before saving. The space at the
  // end of the pattern asks for a button whose name goes on after that word.
  await choose(page, /^বিষয় /, 'বাংলা');
  await choose(page, /^অধ্যায় /, /^সন্ধি/);
  await button(page, '১ টি প্রশ্ন সংরক্ষণ করুন').click();
  await expect(page.getByText('পরীক্ষায় যুক্ত: ১')).toBeVisible();

  await turnTo(page, 'csv');
  await page.getByLabel('CSV', { exact: true }).last().fill(CSV);
  await button(page, 'আপলোড').click();
  await expect(page.getByText('তৈরি 1 • পরীক্ষায় বসেছে 1 • বাদ 0')).toBeVisible();

  await turnTo(page, 'single');
  await typeQuestion(page, 'হাতে লেখা');
  await choose(page, /^বিষয় /, 'বাংলা');
  await choose(page, /^অধ্যায় /, /^সন্ধি/);
  // The button that opened the sheet begins with the same words, so the name alone is ambiguous;
  // the last match is the one in the sheet.
  await button(page, 'প্রশ্ন যোগ করুন').last().click();
  await expect(message(page)).toHaveText('প্রশ্ন যোগ ও পরীক্ষায় বসানো হয়েছে');
  await button(page, 'বন্ধ করুন').click();
  // Three from the bank, then one each from Word, CSV and typing: 3 + 1 + 1 + 1 = 6. The line
  // below checks the same number in the stored exam.
  await expect(count('৬')).toBeVisible();
  expect(exam.questionIds).toHaveLength(6);

  await button(page, 'প্রকাশ করুন').click();
  await expect(page.getByRole('dialog')).toContainText('এখন ৬টি প্রশ্ন আছে');
  await button(page, 'এখনই প্রকাশ').click();
  await expect(message(page)).toHaveText('প্রকাশ হয়েছে — এখন থেকে শিক্ষার্থীরা দেখবেন ✓');
  await expect(page.getByText('এটি খসড়া')).toBeHidden();
  await button(page, 'লিংক কপি').click();
  await expect(message(page)).toHaveText('লিংক কপি হয়েছে');
  const link = await page.evaluate(() => navigator.clipboard.readText());
  expect(link).toBe(`${url}/app/?exam=${exam.id}`);

  // Given the browser instead of a page, `openAs` hands back a page for the student, and the
  // administrator's stays as it is.
  const student = await openAs(browser, 'student');
  await student.goto(link);
  // The home behind it has such a button too.
  await expect(student.getByRole('heading', { name: 'পরীক্ষার আমন্ত্রণ' })).toBeVisible();
  await button(student, 'পরীক্ষা দিন').click();
  await acceptRules(student);
  await expect(question(student, 6)).toBeAttached();
  await answer(student, 1, 1);
  await button(student, /^জমা দিন/).click();
  // The button before this one opens a dialog that asks again; searching inside the dialog for the
  // exact name keeps the two apart.
  await student.getByRole('dialog').getByRole('button', { name: 'জমা দিন', exact: true }).click();
  await expect(student.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
  expect(world.attempts.at(-1)).toMatchObject({ examId: exam.id, submittedBy: 'HAND' });
});

/**
 * The exam must be in `world` already. Waiting for the settings button keeps a test from acting on
 * a page that is still loading.
 */
const edit = async (page: Page, { id }: Exam) => {
  await openAs(page, 'administrator', ['admin.examedit', { id }]);
  await expect(button(page, 'সেটিংস সংরক্ষণ')).toBeVisible();
};

test('whoever leaves what is not sent yet is asked, and what may have arrived is looked for', async ({
  page,
  backend: { world, faults },
}) => {
  await edit(page, addExam(world, { isDraft: true }));
  const ask = page.getByText('সেভ না করেই বের হবেন?');
  const stay = button(page, 'পাতায় থাকুন');
  const go = button(page, 'বের হয়ে যান');
  await button(page, 'প্রশ্ন যোগ করুন (MCQ / লিখিত)').click();
  await pickWordFile(page);
  // Its being visible shows that the chosen file was read and still waits to be saved. That is
  // what a change of the way would throw away, so the first try is answered with staying and the
  // second with leaving.
  const save = button(page, '১ টি প্রশ্ন সংরক্ষণ করুন');
  await expect(save).toBeVisible();
  await turnTo(page, 'csv');
  await stay.click();
  await expect(save).toBeVisible();
  await turnTo(page, 'csv');
  await go.click();

  // The pasted text stays over a change of the way; only with the sheet it would go.
  const csv = page.getByLabel('CSV', { exact: true }).last();
  await csv.fill(CSV);
  await turnTo(page, 'single');
  await expect(page.getByLabel('অপশন ঘ')).toBeVisible();
  await turnTo(page, 'csv');
  await expect(csv).toHaveValue(CSV);
  await page.keyboard.press('Escape');
  await stay.click();

  // The server does the work but its reply never arrives, so the page can't know whether the
  // question was stored.
  faults.next('POST /admin/questions/bulk', { cut: 'reply' });
  await button(page, 'আপলোড').click();
  await expect(message(page)).toContainText('কাজটি হয়তো হয়ে গেছে');
  await page.keyboard.press('Escape');
  await go.click();
  await expect(ask).toBeHidden();
  // The exam came with ten questions, and the one whose reply was lost makes eleven. The page has
  // to fetch that number anew, since no reply told it.
  await expect(page.getByText('প্রশ্ন ও সঠিক উত্তর (১১)')).toBeVisible();
});

test('the sheet stays until what is being saved is there, and then tells of it', async ({
  page,
  backend: { world },
}) => {
  await edit(page, addExam(world, { isDraft: true }));
  const close = button(page, 'বন্ধ করুন');
  const add = button(page, 'প্রশ্ন যোগ করুন (MCQ / লিখিত)');
  // The request is held before the press that sends it. While it hangs, neither the close button
  // nor Escape may shut the sheet; once let go, the result shows and closing works. It needs an
  // open sheet and leaves a closed one, so `add` is pressed before each round.
  const savedSlowly = async (path: string, save: string, done: string) => {
    const letGo = await holdBack(page, path);
    await button(page, save).click();
    await close.click();
    await page.keyboard.press('Escape');
    await expect(close).toBeVisible();
    letGo();
    await expect(page.getByText(done)).toBeVisible();
    await close.click();
  };
  await add.click();
  await turnTo(page, 'csv');
  await page.getByLabel('CSV', { exact: true }).last().fill(CSV);
  await savedSlowly('/admin/questions/bulk', 'আপলোড', 'তৈরি 1 • পরীক্ষায় বসেছে 1 • বাদ 0');
  await expect(page.getByText('প্রশ্ন ও সঠিক উত্তর (১১)')).toBeVisible();

  await add.click();
  await pickWordFile(page);
  await choose(page, /^বিষয় /, 'বাংলা');
  await choose(page, /^অধ্যায় /, /^সন্ধি/);
  const save = '১ টি প্রশ্ন সংরক্ষণ করুন';
  await savedSlowly('/admin/questions/docx/commit', save, 'পরীক্ষায় যুক্ত: ১');
  await expect(page.getByText('প্রশ্ন ও সঠিক উত্তর (১২)')).toBeVisible();
});

test('settings are stored without moving the exam, and questions mended and taken out', async ({
  page,
  backend: { world, faults },
}) => {
  const { id: courseId, title } = world.courses[0]!;
  const exam = addExam(world, { courseId });
  // The list of courses fails to load, yet the page must still name the exam's own course, and
  // saving must not move the exam out of it.
  faults.next('GET /admin/courses', { status: 500 });
  await edit(page, exam);
  await expect(button(page, 'কোন কোর্সে থাকবে')).toContainText(title);
  const minutes = page.getByLabel('সময় (মিনিট)');
  const save = button(page, 'সেটিংস সংরক্ষণ');
  await minutes.fill('');
  await save.click();
  await expect(message(page)).toHaveText('সঠিক সময় (মিনিট) দিন');
  await minutes.fill('৪৫');
  await button(page, 'ফিরে যান').click();
  await button(page, 'পাতায় থাকুন').click();
  const syllabus = page.getByLabel('সিলেবাস (ঐচ্ছিক)');
  // The delay keeps the first save under way while the second half of the double click and the
  // typing below arrive.
  faults.next(`PUT /admin/exams/${exam.id}`, { stallMs: 600 });
  await save.dblclick();
  await syllabus.fill('সন্ধি');
  await expect(message(page)).toHaveText('পরীক্ষার সেটিংস সংরক্ষণ হয়েছে ✓');
  await expect(minutes).toHaveValue('45');
  await expect(syllabus).toHaveValue('সন্ধি');
  // The syllabus was typed after the save had gone out, so the stored one is still empty while the
  // field keeps the text. The minutes typed as ৪৫ are stored as the number 45.
  expect(exam).toMatchObject({ courseId, durationMins: 45, syllabus: '' });

  // Kept as a plain id, because after the removal `at(-1)` gives another question.
  const last = exam.questionIds.at(-1)!;
  const row = at(page, `question-${last}`);
  // Rows are there once somebody comes near them.
  await page.getByText('প্রশ্ন ও সঠিক উত্তর (১০)').scrollIntoViewIfNeeded();
  await row.click();
  await page.getByRole('textbox', { name: 'প্রশ্ন', exact: true }).fill('শুধরানো প্রশ্ন');
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(row).toContainText('১০) শুধরানো প্রশ্ন');
  await expect(row).toBeInViewport();
  // What was typed above and not saved waits there.
  await expect(syllabus).toHaveValue('সন্ধি');

  await button(page, 'সব প্রশ্ন এক পাতায় — বিষয়/অধ্যায় বসান').click();
  await expect(page.getByText('শুধরানো প্রশ্ন').last()).toBeVisible();
  await button(page, 'ফিরে যান').last().click();

  // Waits until the row is gone. The second call below therefore looks up its id after the first
  // removal and gets the question that was ninth.
  const takeOut = async (id: number) => {
    await at(page, `question-${id}`).getByRole('button', { name: 'এই পরীক্ষা থেকে সরাও' }).click();
    await button(page, 'সরিয়ে দিন').click();
    await expect(at(page, `question-${id}`)).toHaveCount(0);
  };
  // The answer is lost, and the question gone all the same: the page finds out by itself.
  faults.next(`DELETE /admin/exams/${exam.id}/questions/${last}`, { cut: 'reply' });
  await takeOut(last);
  await takeOut(exam.questionIds.at(-1)!);
  await expect(message(page)).toHaveText('প্রশ্নটি সরানো হয়েছে');
  // Ten less two. Taking a question out of the exam leaves it in the bank, as the next line
  // checks.
  expect(exam.questionIds).toHaveLength(8);
  expect(world.questions.some(({ id }) => id === last)).toBe(true);
});

test('an exam of written questions is published for a day, and gets others to tick', async ({
  page,
  backend: { world },
}) => {
  // Without parts the exam starts with no MCQ question, so the count after the CSV is ১ and not
  // ১১.
  const exam = addExam(world, { isDraft: true, parts: [] });
  await edit(page, exam);
  await button(page, 'প্রশ্ন যোগ করুন (MCQ / লিখিত)').click();
  await turnTo(page, 'written');
  await page.getByRole('dialog').getByRole('button', { name: 'প্রশ্ন যোগ', exact: true }).click();
  await page.getByRole('textbox', { name: 'প্রশ্ন', exact: true }).fill('রচনা');
  await button(page, 'সংরক্ষণ').last().click();
  await expect(page.getByRole('dialog').getByText('1. রচনা')).toBeVisible();
  // However the sheet is closed, the page below has it too.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'লিখিত অংশ' })).toBeVisible();
  // The pass mark has no field while the exam is written only.
  await expect(page.getByLabel('পাশ %')).toHaveCount(0);

  await button(page, 'প্রকাশ করুন').click();
  await expect(page.getByRole('dialog')).toContainText('এখন ১টি লিখিত প্রশ্ন আছে');
  await button(page, 'তারিখ দিয়ে').click();
  await button(page, 'ঠিক আছে').click();
  // Without a time the day begins at midnight.
  await button(page, 'বাতিল').click();
  await expect(message(page)).toHaveText(/^শিডিউল হয়েছে — \d{4}-\d\d-\d\d 00:00-এ খুলবে ✓$/);
  // `getHours` answers in the time zone of the test process, so this holds where that is the zone
  // the page counted midnight in.
  expect(new Date(exam.startsAt).getHours()).toBe(0);

  await button(page, 'MCQ প্রশ্নও যোগ করবেন? (মিশ্র পরীক্ষা)').click();
  await turnTo(page, 'csv');
  await page.getByLabel('CSV', { exact: true }).last().fill(CSV);
  await button(page, 'আপলোড').click();
  await button(page, 'বন্ধ করুন').click();
  await expect(page.getByText('MCQ প্রশ্ন ও সঠিক উত্তর (১)')).toBeVisible();
  // Adding an MCQ question to a published written exam turns its written part into a mixed one.
  expect(world.writtenParts.at(-1)).toMatchObject({ examId: exam.id, mode: 'MIXED' });
});
