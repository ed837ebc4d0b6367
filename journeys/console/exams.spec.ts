/*
 * Follows an exam from the form that makes it to the students who may sit it. Along the way the
 * form is filled wrongly, answers get lost, and a colleague's changes are written straight into
 * the backend's `world` while a dialog or form is open. Each test then compares the stored exam
 * with what was pressed, so that nothing is made twice and no setting is overwritten that the
 * administrator did not touch. Waits on rows, forms and messages fix which state the page had read
 * before such a change.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { acceptRules, question, sitExam } from '../exam';
import { addExam, expect, holdBack, message, openAs, test } from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const row = (page: Page, title: string) =>
  page.locator('[data-key^="exam-"]').filter({ hasText: title });

/** The page for new exams, once its form is there. */
async function openCreator(page: Page): Promise<void> {
  await openDesk(page, 'নতুন পরীক্ষা');
  await expect(page.getByLabel('পরীক্ষার নাম')).toBeVisible();
}

async function choose(page: Page, field: string, entry: string | RegExp): Promise<void> {
  // The field's name is matched as a part of the button's name, so several may fit, and the first
  // is taken.
  await page.getByRole('button', { name: field }).first().click();
  await page.getByRole('menuitemradio', { name: entry }).first().click();
}

test('an exam out of the bank reaches its students, once, however the line is', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openCreator(page);
  const create = page.getByRole('button', { name: 'পরীক্ষা তৈরি করুন' });
  const title = page.getByLabel('পরীক্ষার নাম');
  const before = world.exams.length;
  await create.click();
  await expect(message(page)).toHaveText('শিরোনাম ও ট্র্যাক দিন');
  await title.fill('কালকের মডেল টেস্ট');
  await create.click();
  await expect(message(page)).toContainText('অন্তত একটি বিষয় দিন');

  await choose(page, 'ট্র্যাক', /বিসিএস প্রিলিমিনারি/);
  await choose(page, 'বিষয়', /গণিত/);
  const minutes = page.getByLabel('সময় (মিনিট)');
  // A number written as a word is turned down, and the cursor goes to the field at fault.
  await minutes.fill('ষাট');
  await create.click();
  await expect(minutes).toBeFocused();
  await expect(page.getByText('পূর্ণসংখ্যায় লিখুন')).toBeVisible();
  await minutes.fill('৩০');
  // More than the bank holds for this subject, so the message must name the subject.
  await page.getByLabel('সংখ্যা', { exact: true }).fill('৪০০');
  await create.click();
  await expect(message(page)).toContainText('"গণিত" বিষয়ে প্রশ্ন আছে');
  await page.getByLabel('সংখ্যা', { exact: true }).fill('৪');
  const bots = page.getByLabel('বট পরীক্ষার্থী');
  // Typed key by key because the limit works while typing: 750 becomes 500, and one more 0 would
  // make 5000, which becomes 500 again.
  await bots.pressSequentially('৭৫০');
  await expect(bots).toHaveValue('500');
  await bots.pressSequentially('0');
  await expect(bots).toHaveValue('500');
  await bots.fill('');

  // Here the line breaks without an exam being made, and the page can say that it did not connect.
  // The later fault lets the exam be made and loses just the answer.
  faults.next('POST /admin/exams/create', { cut: true });
  await create.dblclick();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // Made, and nobody hears of it: neither by the answer, nor by the list, until that comes again.
  faults.next('POST /admin/exams/create', { cut: 'reply' });
  const sent = page.waitForRequest(/create$/);
  // The answer is held so that the list can be made to fail after the request has left and before
  // the page looks there for the new exam.
  const goOn = await holdBack(page, 'POST /admin/exams/create');
  await create.click();
  await sent;
  faults.next('GET /admin/exams', { cut: true, times: 6 });
  goOn();
  await expect(message(page)).toContainText('জানা যায়নি');
  // Trying again must find the exam that was already made, as the count below allows for one.
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(message(page)).toHaveText('তৈরি হয়েছে');
  await expect(title).toHaveValue('');
  // The title is cleared for the next exam, while the minutes stay as they were typed.
  await expect(minutes).toHaveValue('৩০');
  await expect(row(page, 'কালকের মডেল টেস্ট')).toContainText('4 প্রশ্ন • লগইন লাগবে');
  expect(world.exams).toHaveLength(before + 1);
  const exam = world.exams.at(-1)!;
  expect(exam).toMatchObject({ trackId: 3, durationMins: 30 });

  const student = await openAs(browser, 'student', ['invite', { id: exam.id }]);
  await student.getByRole('button', { name: 'পরীক্ষা দিন' }).click();
  await acceptRules(student);
  // The fourth question is there, as many as were asked for in the form.
  await expect(question(student, 4)).toBeAttached();
});

test('a draft waits until it is published, and only who is on the list gets in', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openCreator(page);
  await page.getByLabel('পরীক্ষার নাম').fill('তালিকার পরীক্ষা');
  await choose(page, 'বিষয়', /বাংলা/);
  await page.getByRole('button', { name: 'খসড়া হিসেবে সংরক্ষণ' }).click();
  const draft = row(page, 'তালিকার পরীক্ষা');
  await expect(draft).toContainText('খসড়া');
  const exam = world.exams.at(-1)!;
  // A draft has no start yet, which is stored as 0.
  expect(exam).toMatchObject({ isDraft: true, startsAt: 0 });

  // The button rests until the new list is there, and what then stands in its place is not pressed.
  faults.next(`POST /admin/exams/${exam.id}/publish`, { cut: 'reply' });
  // Publishing puts a switch into the row. A second press that reached it would hide the exam at
  // once, so the switch must still be on.
  await draft.getByRole('button', { name: 'প্রকাশ করুন' }).dblclick();
  await expect(message(page)).toContainText('পরীক্ষা প্রকাশ হয়েছে');
  const shown = draft.getByRole('switch');
  await expect(shown).toBeChecked();

  faults.next(`POST /admin/exams/${exam.id}/visibility`, {
    status: 500,
    reply: { message: 'এখন নয়।' },
  });
  await shown.click();
  await expect(message(page)).toHaveText('এখন নয়।');
  // A refused change leaves the switch as it was, and the next press is free to try again.
  await expect(shown).toBeChecked();
  await shown.click();
  await expect(draft).toContainText('লুকানো');
  // The row can say hidden before the backend has the change, so the record is asked until it
  // agrees.
  await expect.poll(() => exam.isVisible).toBe(false);

  await draft.getByRole('button', { name: 'সম্পাদনা / শেয়ার' }).click();
  await page.getByRole('menuitemradio', { name: 'শেয়ার লিংক ও অ্যাক্সেস' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByText(`/app/?exam=${exam.id}`)).toBeVisible();
  await dialog.getByText('নির্ধারিত মোবাইল').click();
  // Bengali digits, an empty entry between commas, a line break and a leading blank all occur
  // here. Two clean numbers in plain digits must come out, as checked below.
  await dialog.getByLabel('অনুমোদিত মোবাইল (প্রতি লাইনে একটি)').fill('০১০০০০০০০০২, ,\n 01700000000');
  // With unsaved text Escape leads to a question, and the answer here goes back to the text.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'লেখায় ফিরুন' }).click();
  // Nothing closes it while it saves.
  const letGo = await holdBack(page, `POST /admin/exams/${exam.id}/access`);
  await dialog.getByRole('button', { name: 'সংরক্ষণ' }).click();
  await page.keyboard.press('Escape');
  await expect(dialog.getByRole('button', { name: 'বাতিল' })).toBeDisabled();
  letGo();
  await expect(dialog).toBeHidden();
  await expect(draft).toContainText('নির্ধারিত মোবাইল');
  expect(exam.presetMobiles).toEqual(['01000000002', '01700000000']);

  const others = await browser.newPage();
  await sitExam(others, exam.id, 'student');
  await expect(others.getByText('শুধু নির্ধারিত মোবাইল নম্বরের জন্য')).toBeVisible();
  await others.close();
  const listed = await browser.newPage();
  // This student has one of the two listed numbers, and the one before has neither.
  await sitExam(listed, exam.id, 'second student');
  await expect(question(listed, 10)).toBeAttached();
  await listed.close();
});

test('who leaves a half-filled form is asked, and a course chosen again keeps its parts', async ({
  page,
}) => {
  await openCreator(page);
  const course = 'বিসিএস প্রিলিমিনারি — সম্পূর্ণ প্রস্তুতি';
  await choose(page, 'কোর্স / ফোল্ডার (ঐচ্ছিক)', course);
  const part = page.getByRole('button', { name: 'বাংলা ব্যাকরণ' });
  await part.click();
  // The same course is chosen again. That must not count as a change, which would clear the part
  // pressed before.
  await choose(page, 'কোর্স / ফোল্ডার (ঐচ্ছিক)', course);
  await expect(part).toHaveAttribute('aria-pressed', 'true');
  await choose(page, 'কোর্স / ফোল্ডার (ঐচ্ছিক)', 'কোনো কোর্সে নয়');
  await expect(part).toHaveCount(0);

  // The switch stays where it was pressed, though the fields above it go.
  const live = page.getByRole('switch', { name: 'লাইভ কুইজ' });
  await live.scrollIntoViewIfNeeded();
  // Rounded to whole pixels, so that a fraction from the layout does not count as a move.
  const spot = async () => Math.round((await live.boundingBox())!.y);
  const before = await spot();
  await live.click();
  await expect(page.getByText('তারিখ ও শুরুর সময় দিন')).toBeHidden();
  const start = 'শুরুর সময় নির্বাচন করুন';
  // The fields have changed over by now, so the position is measured in the new layout.
  await expect(page.getByRole('button', { name: start, exact: true })).toBeVisible();
  expect(await spot()).toBe(before);

  await page.getByLabel('পরীক্ষার নাম').fill('আধা লেখা');
  // Leaving for another tab with text in the form brings up a question, and staying must keep the
  // text.
  await at(page, 'admin-sub-9').click();
  await page.getByRole('button', { name: 'পাতায় থাকুন' }).click();
  await expect(page.getByLabel('পরীক্ষার নাম')).toHaveValue('আধা লেখা');
});

/** Chooses an entry of the menu that an exam's row has. */
async function act(page: Page, title: string, entry: string | RegExp): Promise<void> {
  await row(page, title).getByRole('button', { name: 'সম্পাদনা / শেয়ার' }).click();
  await page.getByRole('menuitemradio', { name: entry }).click();
}

test('whom a colleague has let in meanwhile stays on the list of an exam', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world, { title: 'তালিকার পরীক্ষা' });
  await openCreator(page);
  // The page must have read the old access first. The change below is then known to the backend
  // and not to the row.
  await expect(row(page, exam.title)).toContainText('লগইন লাগবে');
  Object.assign(exam, { accessMode: 'PRESET', presetMobiles: ['01700000001', '01700000002'] });

  faults.next(`GET /admin/exams/${exam.id}/preview`, { cut: true, times: 3 });
  await act(page, exam.title, 'শেয়ার লিংক ও অ্যাক্সেস');
  const dialog = page.getByRole('dialog');
  const save = dialog.getByRole('button', { name: 'সংরক্ষণ' });
  const retry = dialog.getByRole('button', { name: 'আবার চেষ্টা' });
  await expect(retry).toBeVisible();
  // As long as the list of numbers could not be read, saving is barred. It would otherwise replace
  // a list that nobody has seen.
  await expect(save).toBeDisabled();
  await retry.click();
  const mobiles = dialog.getByLabel('অনুমোদিত মোবাইল (প্রতি লাইনে একটি)');
  await expect(mobiles).toHaveValue('01700000001\n01700000002');
  await mobiles.press('End');
  // The leading comma parts the new number from the one before it, at whichever line the cursor
  // stands. Its Bengali digits are accepted too.
  await mobiles.pressSequentially(', ০১৭০০০০০০০৩');
  await save.click();
  await expect(row(page, exam.title)).toContainText('নির্ধারিত মোবাইল');
  // The two numbers from the colleague and the one typed here make 3.
  expect(exam.presetMobiles).toHaveLength(3);
});

test('who changes one setting of an exam leaves what a colleague has changed meanwhile', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world, { durationMins: 60 });
  await openAs(page, 'administrator', ['admin.examedit', { id: exam.id }]);
  const save = page.getByRole('button', { name: 'সেটিংস সংরক্ষণ' });
  // The form has been filled with 60 minutes by now, and what the colleague changes next is not in
  // it.
  await expect(save).toBeVisible();
  Object.assign(exam, { isVisible: false, durationMins: 90 });
  await page.getByLabel('সিলেবাস (ঐচ্ছিক)').fill('সন্ধি');
  await save.click();
  await expect(message(page)).toHaveText('পরীক্ষার সেটিংস সংরক্ষণ হয়েছে ✓');
  expect(exam).toMatchObject({ isVisible: false, durationMins: 90, syllabus: 'সন্ধি' });
  // After saving, the form shows the colleague's 90 and no longer the 60 it was opened with.
  await expect(page.getByLabel('সময় (মিনিট)')).toHaveValue('90');
});

test('settings that are changed over a slow line and opened again at once are the new ones', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world, { title: 'ধীর লাইনের পরীক্ষা', durationMins: 60 });
  await openCreator(page);
  // What is asked meanwhile is answered sooner, and as it was.
  faults.next(/^PUT/, { stallMs: 3000, times: 2 });
  faults.next(/^GET \/admin\/exams/, { stallMs: 500, times: 100 });
  // The page for new exams has a field of the same name, and the one in the settings comes after
  // it.
  const minutes = page.getByLabel('সময় (মিনিট)').last();
  const save = page.getByRole('button', { name: 'সেটিংস সংরক্ষণ' });
  await act(page, exam.title, /^সম্পাদনা/);
  await expect(save).toBeVisible();
  await minutes.fill('৪৫');
  await save.click();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  // Leaving while the save is running has to be confirmed, and the save goes on regardless.
  await page.getByRole('button', { name: 'বের হয়ে যান' }).click();
  await act(page, exam.title, /^সম্পাদনা/);
  await expect(save).toBeVisible();
  await page.getByLabel('সিলেবাস (ঐচ্ছিক)').last().fill('সন্ধি');
  await save.click();
  await expect(message(page)).toHaveText('পরীক্ষার সেটিংস সংরক্ষণ হয়েছে ✓');
  // Plain digits show that the field was filled from the stored number, as the typed text was in
  // Bengali digits.
  await expect(minutes).toHaveValue('45');
  // The second save changed the syllabus alone, and the 45 minutes of the first must have outlived
  // it.
  expect(exam).toMatchObject({ durationMins: 45, syllabus: 'সন্ধি' });
});
