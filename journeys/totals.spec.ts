/*
 * Follows written exams from a student's photos to the total that counts. Each test lays the exam
 * and its checking into `world` and, save where the student hands it in, the script too; then one
 * or two teachers mark it in the browser. A script gets either one total, into which the marks
 * written on its pages are added up, or a mark for each question. Its status ends at PUBLISHED, by
 * way of CHECKING while a second total is awaited. Where two devices or teachers share a script,
 * the ink of the first must be saved before the other opens it.
 */
import type { Browser, Page } from '@playwright/test';
import { stay } from './clock';
import {
  addChecking,
  addPaperFile,
  addScript,
  addWrittenExam,
  aMoment,
  DEMO_MOBILES,
  expect,
  holdBack,
  message,
  openAs,
  personByContact,
  printedPage,
  test,
} from './kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

/** Begins by key, once there is something that hears it. */
async function begin(page: Page, name: string) {
  await expect(page.getByRole('button', { name })).toBeFocused();
  await page.keyboard.press('Enter');
}

/** Writes a mark beside an answer, with the tool that a key chooses. */
async function label(page: Page, mark: string) {
  await expect(page.locator('.page-photo')).toBeVisible();
  const area = page.locator('.marker-area');
  // A trial click clicks nothing but waits until the area stands still and can be hit; otherwise
  // the place measured next might have moved.
  await area.click({ trial: true });
  await page.keyboard.press('n');
  const room = (await area.boundingBox())!;
  await page.mouse.click(room.x + room.width * 0.6, room.y + room.height * 0.5);
  await at(page, 'ink-text-field').fill(mark);
  await page.keyboard.press('Enter');
}

test('a script goes from its student to two examiners and back, with marks on its own pages', async ({
  page,
  browser,
  backend: { world },
}) => {
  const idOf = (who: keyof typeof DEMO_MOBILES) => personByContact(world, DEMO_MOBILES[who])!.id;
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  addChecking(world, exam, {
    checkerIds: [idOf('teacher')],
    secondCheckerId: idOf('second teacher'),
  });
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const gallery = page.waitForEvent('filechooser');
  await at(page, 'paper-gallery').click();
  // The same photo twice would be taken for one that was picked again.
  const photos = [700, 800].map(async (height) => ({
    name: `${height}.jpg`,
    mimeType: 'image/jpeg',
    buffer: await page.screenshot({ type: 'jpeg', clip: { x: 0, y: 0, width: 390, height } }),
  }));
  // `Promise.all` keeps the order, so the photo of 700 pixels goes in before that of 800. That
  // they are small is only remarked on; the script can be handed in all the same.
  await (await gallery).setFiles(await Promise.all(photos));
  await expect(message(page)).toContainText('ছবিটা ছোট');
  await at(page, 'paper-submit').click();
  await at(page, 'paper-submit-sure').click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');

  const checker = ['checker', { id: exam.id }] as [string, object];
  const first = await openAs(browser, 'teacher', checker);
  await first.getByRole('button', { name: 'খাতা দেখা শুরু করুন' }).click();
  const total = at(first, 'total-field');
  await expect(at(first, 'ink-tool-mark')).toHaveAccessibleName(/মোটের ঘরে বসে/);
  // A Bengali digit with a half sign: the total reads it as 7.5.
  await label(first, '৭½');
  await expect(total).toHaveValue('7.5');
  // The first Enter goes to the total, the second hands it in; here that is stopped, because the
  // second page bears no ink yet.
  await first.keyboard.press('Enter');
  await first.keyboard.press('Enter');
  await expect(first.getByText('পাতা ২-এ কোনো দাগ বা নম্বর নেই।')).toBeVisible();
  await first.getByRole('button', { name: 'ফিরে দেখি' }).click();
  await first.keyboard.press('PageDown');
  // A comma serves as the decimal point: 7.5 + 6.25 = 13.75.
  await label(first, '6,25');
  await expect(total).toHaveValue('13.75');
  await first.keyboard.press('Enter');
  await first.keyboard.press('Enter');
  await expect(first.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
  expect(world.scripts.at(-1)).toMatchObject({ awardedMarks: 13.75, status: 'CHECKING' });

  const second = await openAs(browser, 'second teacher', checker);
  await begin(second, 'খাতা দেখা শুরু করুন');
  await expect(at(second, 'part-line')).toContainText('(শাহানা পারভীন) দিয়েছেন 13.75');
  await expect(second.locator('.page-photo')).toBeVisible();
  await second.keyboard.press('Enter');
  // The second total replaces the first: the student sees 14.5, not the mean of 13.75 and 14.5.
  await second.keyboard.type('১৪½');
  await second.keyboard.press('Enter');
  await expect(second.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();

  await page.reload();
  await expect(page.getByText('14.5 / 100')).toBeVisible();
  await at(page, 'written-marked-pages').getByRole('button', { name: 'পাতা ২' }).click();
  // Ink keeps the writing of the teacher, so the comma is still there though the sum took it as
  // 6.25.
  await expect(page.getByRole('region', { name: 'পাতা' }).getByText('6,25')).toBeVisible();
  // Nobody counts for a student which pages are still to be marked.
  await expect(at(page, 'page-chip-1')).toHaveAccessibleName('পাতা ২');
  await expect(at(page, 'page-chip-1')).toHaveAttribute('data-inked');
  await expect(at(page, 'pages-seen')).toHaveCount(0);
});

test('a second examiner approves the first total as it stands', async ({
  page,
  browser,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  const second = personByContact(world, DEMO_MOBILES['second teacher'])!;
  addChecking(world, exam, { secondCheckerId: second.id });
  const script = addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  const checker = ['checker', { id: exam.id }] as [string, object];
  // Enter leads to the total, the text is typed and Enter hands it in. An empty `typed` leaves the
  // field as it was found, which is how the second examiner approves 12.5.
  const handIn = async (examiner: Page, typed: string) => {
    await examiner.getByRole('button', { name: 'খাতা দেখা শুরু করুন' }).press('Enter');
    await expect(examiner.locator('.page-photo')).toBeVisible();
    await examiner.keyboard.press('Enter');
    await examiner.keyboard.type(typed);
    await examiner.keyboard.press('Enter');
    await expect(examiner.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
  };
  await openAs(page, 'teacher', checker);
  await handIn(page, '১২,৫');
  expect(script).toMatchObject({ awardedMarks: 12.5, status: 'CHECKING' });
  await expect(page.getByText('এর মধ্যে ২য় পরীক্ষায়'), 'what is left, and why').toBeVisible();
  await handIn(await openAs(browser, 'second teacher', checker), '');
  expect(script).toMatchObject({ awardedMarks: 12.5, status: 'PUBLISHED' });
});

test('a script that a restart has opened again is done in the list below it', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const script = addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  // Two pages on top of each other, list and script. The list must count the script as done once
  // the total is in, although it was opened before.
  await openAs(
    page,
    'teacher',
    ['checker', { id: exam.id }],
    ['checker', { id: exam.id, sub: script.id }],
  );
  await at(page, 'total-field').fill('40');
  await at(page, 'total-submit').click();
  await expect(page.getByText('দেখার বাকি 0 টি খাতা')).toBeVisible();
  await expect(at(page, `script-row-${script.id}`)).toContainText('40/100');
});

test('a whole script gets a mark for each question, by keys alone', async ({ page, backend }) => {
  const { world } = backend;
  const questions = ['পদ্মা সেতু', 'নদী'].map((prompt) => ({ prompt, marks: 10 }));
  const exam = addWrittenExam(world, { title: 'রচনা' }, { questions });
  addChecking(world, exam, { by: 'SCRIPT' });
  // Only the first of the two scripts is named; the second is there so that the next one can open
  // by itself after saving.
  const [script] = [1, 2].map((student) =>
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: student }),
  );
  await openAs(page, 'teacher', ['checker', { id: exam.id }]);
  await begin(page, 'খাতা ধরে দেখুন');
  const heading = (name: string) => page.getByRole('heading', { name });
  await expect(heading('তানিয়া রহমান')).toBeVisible();
  await expect(at(page, 'ink-tool-mark')).toHaveAccessibleName('নম্বর — খাতায় টোকা দিয়ে নম্বর লিখুন (N)');
  await page.keyboard.press('Enter');
  await expect(page.getByText('প্রশ্ন 1-এর নম্বর দেওয়া বাকি')).toBeVisible();
  // A digit key isn't simply the mark of that number: 5 for the first question and 0 for the
  // second make 8, not 5.
  await page.keyboard.press('5');
  await page.keyboard.press('Enter');
  await expect(page.getByText('প্রশ্ন 2-এর নম্বর দেওয়া বাকি')).toBeVisible();
  await page.keyboard.press('0');
  await expect(page.getByText('মোট: 8 / 20')).toBeVisible();
  const letGo = await holdBack(page, `/checker/submissions/${script!.id}/marks`);
  await page.keyboard.press('Enter');
  await expect(page.getByText('সংরক্ষণ হচ্ছে…')).toBeVisible();
  // Too late: nobody is shown a mark that doesn't go out.
  await page.keyboard.press('5');
  // The total already reads 8, so the check after this would pass at once; the moment gives a
  // wrong change time to show.
  await aMoment(page);
  await expect(page.getByText('মোট: 8 / 20')).toBeVisible();
  letGo();
  await expect(heading('রাকিব হাসান')).toBeVisible();
  expect(script).toMatchObject({ awardedMarks: 8, status: 'PUBLISHED' });
  await expect(page.getByText('মোট: 0 / 20')).toBeVisible();
});

test('marks from a teacher’s tablet are seen on the laptop before its total goes out', async ({
  page,
  browser,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const script = addScript(world, exam, 1, { pages: 2, status: 'SUBMITTED', submittedAt: 1 });
  // Opens the same script for the same teacher in either place: in the given page, or from the
  // browser in a second session.
  const open = (where: Page | Browser) =>
    openAs(where, 'teacher', ['checker', { id: exam.id, sub: script.id }]);
  await open(page);
  await label(page, '৫');
  await expect(at(page, 'total-field')).toHaveValue('5');
  // Before the tablet opens, the ink must be saved, or it could load the script without the 5.
  await expect(at(page, 'ink-status-saved')).toBeVisible();

  const tablet = await open(browser);
  await expect(at(tablet, 'total-field')).toHaveValue('5');
  await at(tablet, 'page-chip-1').click();
  await label(tablet, '৪০');
  await expect(at(tablet, 'ink-status-saved')).toBeVisible();
  // Nobody changes the device in less.
  await stay(page, 3100);

  // This tap hands in no total. It finds the 40 from the tablet, turns 5 into 45 and asks for
  // another tap, so nobody hands in a sum they haven't seen.
  await at(page, 'total-submit').click();
  await expect(at(page, 'total-field')).toHaveValue('45');
  await expect(page.getByText('নতুন মোট দেখে আবার জমা দিন')).toBeVisible();
  await expect(at(page, 'pages-seen')).toHaveText('২/২ দেখা');
  expect(script.awardedMarks).toBeNull();
  await aMoment(page);
  await at(page, 'total-submit').click();
  await expect.poll(() => script.awardedMarks).toBe(45);
});

test('of two teachers with questions of their own neither rubs out the other’s ink', async ({
  page,
  browser,
  backend: { world },
}) => {
  const questions = ['পদ্মা সেতু', 'নদী'].map((prompt) => ({ prompt, marks: 10 }));
  const exam = addWrittenExam(world, { title: 'রচনা' }, { questions });
  const teachers = (['teacher', 'second teacher'] as const).map(
    (who) => personByContact(world, DEMO_MOBILES[who])!.id,
  );
  const ids = world.writtenParts.at(-1)!.questions.map(({ id }) => id);
  // Pairs by position: the first question goes to the first teacher, the second to the second.
  // `checkerIds` stays empty, so the work is given by question alone.
  const questionCheckers = ids.map((questionId, at) => ({ questionId, checkerId: teachers[at]! }));
  addChecking(world, exam, { by: 'SCRIPT', checkerIds: [], questionCheckers });
  addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  const photo = world.scriptPages.at(-1)!;
  const checker = ['checker', { id: exam.id }] as [string, object];
  await openAs(page, 'teacher', checker);
  await begin(page, 'খাতা ধরে দেখুন');
  await label(page, '৭');
  // Polled because the ink is saved some time after the key; until then the page may have no
  // annotations, hence the `?.`.
  await expect.poll(() => photo.annotations?.texts).toMatchObject([{ s: '৭', a: teachers[0] }]);
  await page.goBack();

  const second = await openAs(browser, 'second teacher', checker);
  await begin(second, 'খাতা ধরে দেখুন');
  await expect(at(second, 'ink-texts')).toContainText('৭');
  await at(second, 'ink-more').click();
  // The second teacher sees the ink but has none of their own, so there is nothing for the button
  // to rub out.
  await expect(second.getByRole('menuitemradio', { name: 'আমার সব দাগ মুছুন' })).toBeDisabled();
});
