/*
 * Drives an administrator's page for one written exam through a browser: questions come from a
 * PDF, by hand, in bulk or from a Word file, while answers get lost, delayed or refused on the
 * way. A test first puts the exam into the backend's world, then opens it, and sets its faults or
 * holds before the press that they are to meet. The page is checked for what it says, and in
 * several tests the world's stored questions too, as a question sent twice may show nowhere else.
 */
import type { Page } from '@playwright/test';
import { Document, Packer, Paragraph } from 'docx';
import {
  addWrittenExam,
  type Backend,
  expect,
  holdBack,
  holdBackAfter,
  message,
  openAs,
  test,
  upToDate,
} from '../kelvano';

/**
 * A string name matches any part of a button's name, and a click fails if two buttons match. A
 * longer label such as '3 টি প্রশ্ন যোগ করুন' also contains 'প্রশ্ন যোগ'.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Matched exactly, because 'প্রশ্ন' is also a part of the label 'কয়টি প্রশ্ন'.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** The page of a written exam that asks nothing yet. */
async function openNew(page: Page, { world }: Backend) {
  const exam = addWrittenExam(world, {}, { questions: [] });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await expect(page.getByText('এখনো কোনো প্রশ্ন লেখা হয়নি।')).toBeVisible();
  // A function, so that it reads the prompts at the moment of the check, in stored order. It looks
  // at the part added last: a test that adds another exam afterwards would read that one instead.
  const questions = () => world.writtenParts.at(-1)!.questions.map(({ prompt }) => prompt);
  return { exam, questions, path: `/admin/written/${exam.id}` };
}

/**
 * Callers give a name and bytes; the mimeType that Playwright's payload also wants is filled in
 * here. The wait for the chooser starts before the click, since an event that fires earlier would
 * be missed.
 */
async function pick(page: Page, ...files: { name: string; buffer: Buffer }[]) {
  const asked = page.waitForEvent('filechooser');
  await button(page, 'ফাইল দিন').click();
  await (await asked).setFiles(files.map((file) => ({ mimeType: '', ...file })));
}

async function wordFile(...lines: string[]): Promise<Buffer> {
  const children = lines.map((line) => new Paragraph(line));
  return Packer.toBuffer(new Document({ sections: [{ children }] }));
}

test('an exam needs no more than its PDF, and students find it', async ({
  page,
  browser,
  backend,
}) => {
  const { exam } = await openNew(page, backend);
  const pdf = { name: 'প্রশ্ন.pdf', buffer: Buffer.from('%PDF') };
  // 8 × 1024 × 1024 + 1 = 8388609 bytes, one more than 8 MiB.
  const tooLarge = { name: 'পাতা ২.jpg', buffer: Buffer.alloc(8 * 1024 * 1024 + 1) };
  await pick(page, pdf, tooLarge);
  const total = page.locator('[data-key=written-total-field]');
  await expect(total).toHaveValue('100');
  // A page of the paper is missing: nothing that was done meanwhile hides that.
  await expect(message(page)).toContainText('"পাতা ২.jpg" অনেক বড়');
  // Typed in Bengali digits; the field shows '80' once Enter has saved it, and the student's list
  // shows the same total.
  await total.fill('৮০');
  // Leaving with an unsaved total asks first. Staying must keep what was typed, or the Enter below
  // would not save 80.
  await button(page, 'ফিরে যান').click();
  await button(page, 'পাতায় থাকুন').click();
  await total.press('Enter');
  await expect(total).toHaveValue('80');

  const student = await openAs(browser, 'student', ['writtenlist']);
  await expect(student.getByText('পূর্ণমান 80 · সময় 60 মিনিট')).toBeVisible();
  await button(student, exam.title).last().click();
  await expect(student.getByRole('heading', { name: 'পরীক্ষা শুরু করুন' })).toBeVisible();
});

test('what is typed after a total was saved stays when that comes back', async ({
  page,
  backend: { world },
}) => {
  // The total field stands for the marks of this single question, which is why the save below is a
  // PUT to the question's own id.
  const questions = [{ prompt: 'পুরো প্রশ্নপত্র', marks: 100 }];
  const exam = addWrittenExam(world, {}, { questions });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  const total = page.locator('[data-key=written-total-field]');
  await total.fill('80');
  const change = `PUT /admin/written/questions/${world.writtenParts.at(-1)!.questions[0]!.id}`;
  const letGo = await holdBackAfter(page, change, `/admin/written/${exam.id}`, () =>
    total.press('Enter'),
  );
  await expect(page.locator('[data-key=written-total-save]')).toHaveText('সংরক্ষণ');
  await total.fill('75');
  letGo();
  // The late answer has to reach the page before the last check; without this wait '75' would be
  // found there simply because nothing had come back yet.
  await upToDate(page);
  await expect(total).toHaveValue('75');
});

test('what was added though its answer was lost stands there once', async ({ page, backend }) => {
  const { questions, path } = await openNew(page, backend);
  // The backend stores the question although its answer is dropped, so sending it again blindly
  // would leave two.
  backend.faults.next(`POST ${path}/questions`, { cut: 'reply' });
  await button(page, 'প্রশ্ন যোগ').click();
  await field(page, 'প্রশ্ন').fill('রচনা');
  await button(page, 'সংরক্ষণ').click();
  await expect(page.getByText('1. রচনা')).toBeVisible();
  await upToDate(page);

  // Nobody can look either: the next press does, and changes what has been corrected since.
  backend.faults.next(`POST ${path}/questions`, { cut: 'reply' });
  // Six reads of the exam fail as well, so the page cannot find out whether the question arrived,
  // and the dialog stays open with an alert.
  backend.faults.next(`GET ${path}`, { cut: true, times: 6 });
  await button(page, 'প্রশ্ন যোগ').click();
  await field(page, 'প্রশ্ন').fill('সারাংস');
  await button(page, 'সংরক্ষণ').click();
  await expect(page.getByRole('alert')).toContainText('আগে খোঁজ নেওয়া হবে');
  await field(page, 'প্রশ্ন').fill('সারাংশ');
  await button(page, 'সংরক্ষণ').click();
  await expect(page.getByText('2. সারাংশ')).toBeVisible();
  await upToDate(page);
  // Two entries, not three: the second press turned the stored 'সারাংস' into 'সারাংশ' instead of
  // adding another.
  expect(questions()).toEqual(['রচনা', 'সারাংশ']);

  // Who gives up and begins anew reads that it is there; the same words are another question then.
  backend.faults.next(`POST ${path}/questions`, { cut: 'reply' });
  backend.faults.next(`GET ${path}`, { cut: true, times: 6 });
  await button(page, 'প্রশ্ন যোগ').click();
  await field(page, 'প্রশ্ন').fill('পত্র');
  await button(page, 'সংরক্ষণ').click();
  await expect(page.getByRole('alert')).toContainText('আগে খোঁজ নেওয়া হবে');
  await button(page, 'বাতিল').click();
  await button(page, 'প্রশ্ন যোগ').click();
  await expect(message(page)).toHaveText('প্রশ্নটি যোগ হয়েছে।');
  await field(page, 'প্রশ্ন').fill('পত্র');
  await button(page, 'সংরক্ষণ').click();
  // Number 3 is the 'পত্র' whose answer was lost, number 4 the one typed anew after the dialog was
  // given up.
  await expect(page.getByText('4. পত্র')).toBeVisible();
  expect(questions()).toEqual(['রচনা', 'সারাংশ', 'পত্র', 'পত্র']);

  backend.faults.next(`POST ${path}/questions/bulk`, { cut: 'reply' });
  await button(page, 'একসাথে যোগ').click();
  await field(page, 'কয়টি প্রশ্ন').fill('৩');
  await button(page, 'যোগ করুন').click();
  await expect(message(page)).toHaveText('3 টি প্রশ্ন যোগ হয়েছে।');
  // Four questions and three more make 7; a bulk request sent twice would make 10.
  expect(questions()).toHaveLength(7);
});

test('a question, changed over a slow line and opened again at once, is the new one', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, {}, { questions: [{ prompt: 'রচনা', marks: 20 }] });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  // Checks that the dialog opens with the value of the previous edit before it types the next, so
  // a dialog filled from an outdated copy fails here.
  const edit = async (name: string, before: string, now: string) => {
    await button(page, 'বদলান').click();
    await expect(field(page, name)).toHaveValue(before);
    await field(page, name).fill(now);
    await button(page, 'সংরক্ষণ').click();
    await expect(page.getByRole('dialog')).toBeHidden();
  };
  await expect(page.getByText('1. রচনা')).toBeVisible();
  // Set after the first load, which stays fast. From here on reads and saves take a second longer,
  // so the dialog is opened again while a refresh may still be under way.
  faults.next(/^(GET|PUT) \/admin\/written\//, { stallMs: 1000, times: Infinity });
  await edit('প্রশ্ন', 'রচনা', 'ভাবসম্প্রসারণ');
  await edit('প্রশ্ন', 'ভাবসম্প্রসারণ', 'সারাংশ');
  await edit('নম্বর (ঐচ্ছিক)', '20', '১৫');
  expect(world.writtenParts.at(-1)!.questions).toMatchObject([{ prompt: 'সারাংশ', marks: 15 }]);
});

test('nothing closes a dialog that is saving, and a step back takes nothing along that was typed', async ({
  page,
  backend,
}) => {
  const { path } = await openNew(page, backend);
  await button(page, 'প্রশ্ন যোগ').click();
  const dialog = page.getByRole('dialog', { name: 'প্রশ্ন যোগ' });
  await field(page, 'প্রশ্ন').fill('রচনা');
  await page.goBack();
  await button(page, 'লেখায় ফিরুন').click();
  await expect(field(page, 'প্রশ্ন')).toHaveValue('রচনা');

  const letGo = await holdBack(page, `POST ${path}/questions`);
  await button(page, 'সংরক্ষণ').click();
  // The changed label shows that the save is running, so the three attempts to close below really
  // meet a saving dialog.
  await expect(button(page, 'হচ্ছে…')).toBeVisible();
  await page.mouse.click(5, 5);
  await page.keyboard.press('Escape');
  await page.goBack();
  await expect(dialog).toBeVisible();
  letGo();
  await expect(page.getByText('1. রচনা')).toBeVisible();
  await expect(dialog).toBeHidden();
});

test('questions of a Word file are put right, and a run that stops goes on where it stopped', async ({
  page,
  backend,
}) => {
  const { questions, path } = await openNew(page, backend);
  const lines = ['১। রচনা [২০]', '২। অথবা পত্র', '৩। সারাংশ', '৪। অনুবাদ [৫]'];
  const word = { name: 'বাংলা.docx', buffer: await wordFile(...lines) };
  await pick(page, { name: 'পুরনো.DOC', buffer: Buffer.from('x') });
  await expect(message(page)).toContainText('পুরনো .doc ফাইল পড়া যায় না।');

  await pick(page, word);
  const preview = page.getByRole('dialog', { name: /^Word ফাইল থেকে/ });
  await expect(preview).toContainText('Word ফাইল থেকে 4 টি প্রশ্ন');
  // Joins the second line to the first, as 'অথবা পত্র' is an alternative to 'রচনা': four questions
  // become three, and the joined prompt keeps a line break between its halves.
  await preview.getByLabel('আগের প্রশ্নের সাথে জুড়ুন').first().click();
  await page.mouse.click(5, 5);
  await page.goBack();
  await button(page, 'প্রশ্নে ফিরুন').click();
  // Awaited before the loop, because all() takes the fields that are there at that moment and does
  // not wait.
  await expect(preview).toContainText('Word ফাইল থেকে 3 টি প্রশ্ন');
  // A phone's action key ends the number, and adds nothing.
  for (const marks of await preview.getByLabel('নম্বর', { exact: true }).all()) {
    await marks.press('Enter');
  }
  await expect(button(page, '3 টি প্রশ্ন যোগ করুন')).toBeEnabled();
  expect(questions()).toEqual([]);

  // Faults for a path are used in the order they are set: the empty one lets the first question
  // pass, the next refuses the second with 409.
  backend.faults.next(`POST ${path}/questions`, {});
  backend.faults.next(`POST ${path}/questions`, { status: 409, reply: { message: 'এখন নয়।' } });
  await button(page, '3 টি প্রশ্ন যোগ করুন').click();
  await expect(preview.getByRole('alert')).toContainText('1 টি প্রশ্ন যোগ হয়েছে, তারপর থেমে গেছে');
  await expect(button(page, 'বন্ধ করুন')).toBeVisible();
  // The run goes on with the two that are left, and the final message counts all 3. Starting over
  // would store 'রচনা' twice.
  await button(page, '2 টি প্রশ্ন যোগ করুন').click();
  await expect(message(page)).toHaveText('3 টি প্রশ্ন Word ফাইল থেকে যোগ হয়েছে।');
  expect(questions()).toEqual(['রচনা\nঅথবা পত্র', 'সারাংশ', 'অনুবাদ']);
});
