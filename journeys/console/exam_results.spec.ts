/*
 * Checks what an administrator does with the papers of an exam: giving more time, cancelling and
 * restoring, allowing another sitting, and searching the results. Exams and papers are put into
 * the backend's `world` first, and the presses on the desk are then compared with those records
 * and, in some tests, with what a student sees. Lost answers, double presses and changes made by a
 * colleague in between are brought about on purpose. The order of holding, sending and letting go
 * decides which state the page has at each press.
 */
import type { Browser, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { choose, sitExam } from '../exam';
import {
  addExam,
  addScript,
  addWrittenExam,
  expect,
  holdBack,
  message,
  openAs,
  startAttempt,
  test,
} from '../kelvano';
import { sit } from '../result';

/**
 * Whole names are needed: the word on the button that closes a dialog is also part of the names of
 * the buttons that cancel a paper and that restore it.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');

/** The results of this exam, as an administrator finds them. */
async function openResults(where: Page | Browser, title: string): Promise<Page> {
  const desk = await openDesk(where, 'ফলাফল');
  await desk.getByRole('button', { name: 'পরীক্ষা বাছাই' }).click();
  await desk.getByRole('menuitemradio', { name: title }).click();
  return desk;
}

test('ten more minutes, given while a student writes, reach the open exam', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'চলমান পরীক্ষা' });
  // The clock has to be in place before the exam opens, so that the exam's timers are set on it
  // and can be run forward below.
  await page.clock.install();
  // It asks as late as it may.
  await page.addInitScript(() => {
    Math.random = () => 0;
  });
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  const sitting = world.attempts.at(-1)!;
  // The number is kept now, because the sitting is the backend's own object and its end will move.
  const end = sitting.endsAt;

  const desk = await openResults(browser, 'চলমান পরীক্ষা');
  await button(desk, 'হাজিরা').click();
  const row = desk.locator(`[data-key="sitting-${sitting.id}"]`);
  await expect(row).toContainText('জমা দেয়নি • ঘড়ি শেষ');
  // The answer is lost, but not the minutes; nor do they come twice.
  faults.next(`POST /admin/exams/${exam.id}/sessions/${sitting.id}/extend`, { cut: 'reply' });
  await row.getByRole('button', { name: 'এই জনকে বাড়তি সময়' }).click();
  await expect(dialog(desk)).toContainText('তানিয়া রহমান — বাড়তি সময়');
  const typed = dialog(desk).getByRole('textbox');
  // Three inputs are tried: nothing, a number written as a word, and Bengali digits. The first two
  // are turned down and the dialog stays open for the third.
  await button(desk, 'বাড়ান').click();
  await expect(message(desk)).toContainText('কত মিনিট');
  await typed.fill('দশ');
  await typed.press('Enter');
  await expect(dialog(desk)).toContainText('পূর্ণসংখ্যায় লিখুন');
  await typed.fill('১০');
  await typed.press('Enter');
  await expect(message(desk)).toContainText('ঘড়ি এখন');
  // Ten minutes are 10 × 60 × 1000 = 600000 ms. Added again when the lost answer is asked for a
  // second time, they would make 1200000.
  expect(sitting.endsAt).toBe(end + 600_000);

  // Shortly before the old end the exam hears of it, and goes on.
  await page.clock.runFor(end - Date.now() - 22_000);
  await expect(message(page)).toHaveText('পরীক্ষার সময় ১০ মিনিট বাড়ানো হয়েছে।');
  // 30 - 22 = 8 seconds past the old end. The exam must still take an answer and must not have
  // been handed in.
  await page.clock.runFor(30_000);
  await choose(page, 2, 1);
  expect(sitting.submittedAt).toBeNull();
});

test('whoever gives minutes reads that a guest’s open exam hears nothing of them', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world, { accessMode: 'PUBLIC' });
  world.guests.push({ id: 900, name: 'সাদিয়া', mobile: '01711111111', token: 'g' });
  // An attempt belongs to a person or to a guest, and the other id is null.
  const guest = startAttempt(world, exam, { personId: null, guestId: 900 });
  const student = startAttempt(world, exam, { personId: 1, guestId: null });
  const desk = await openAs(page, 'administrator', ['admin.sessions', { id: exam.id }]);
  const note = dialog(desk).getByText('গেস্টের খোলা পরীক্ষায় বাড়তি সময় নিজে থেকে পৌঁছায় না');
  const ask = async ({ id }: { id: number }) => {
    const row = desk.locator(`[data-key="sitting-${id}"]`);
    await row.getByRole('button', { name: 'এই জনকে বাড়তি সময়' }).click();
    // Waits until the dialog is there. Without this the check that the note is hidden would pass
    // before anything had opened.
    await expect(button(desk, '+10 মিনিট')).toBeVisible();
  };
  await ask(student);
  await expect(note).toBeHidden();
  await button(desk, 'বাতিল').click();
  await ask(guest);
  await expect(note).toBeVisible();
});

test('a paper is cancelled and given back, and the student and the list behind see it', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'গতকালের পরীক্ষা' });
  // Six right and three wrong answers give 6 - 3 × 0.25 = 5.25 of 10, the result expected in the
  // row.
  const paper = sit(backend, exam, 6, 3);
  // The exam ends after the paper has been written, as it could not be sat once it is over.
  exam.endsAt = world.now();
  const desk = await openResults(page, 'গতকালের পরীক্ষা');
  const row = desk.locator('[data-key="result-1"]');
  await expect(row).toContainText('5.25/10');
  await row.getByText('তানিয়া রহমান').click();
  await expect(desk.getByText('উত্তরপত্র — তানিয়া রহমান')).toBeVisible();

  // A reason that did not arrive is there in the next dialog.
  const cancel = `POST /admin/exams/${exam.id}/attempts/${paper.id}/cancel`;
  faults.next(cancel, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await button(desk, 'খাতা বাতিল করুন').click();
  // The blanks around the reason must be gone in the record below, while the tags must be kept and
  // shown as plain text.
  await dialog(desk).getByRole('textbox').fill(' <b>স্ক্রিনশট</b> ');
  await button(desk, 'বাতিল করুন').click();
  await expect(message(desk)).toHaveText('সার্ভার ব্যস্ত।');
  await message(desk).click();
  await button(desk, 'বাতিল').click();
  await button(desk, 'খাতা বাতিল করুন').click();
  // Nothing is typed this time, so the reason that arrives is the one kept from the failed try.
  await button(desk, 'বাতিল করুন').click();
  await expect(desk.getByText('বাতিল — <b>স্ক্রিনশট</b>')).toBeVisible();
  expect(paper.cancelledFor).toBe('<b>স্ক্রিনশট</b>');

  // Going back does not load the page by hand, so the list must have learned of the change.
  await desk.goBack();
  await expect(row).toContainText('বাতিল');
  const student = await openAs(browser, 'student', ['result', { id: exam.id }]);
  await expect(student.getByText('খাতা বাতিল — <b>স্ক্রিনশট</b>')).toBeVisible();

  await row.getByText('তানিয়া রহমান').click();
  // After the first press the button to cancel the paper comes into this place. The second press
  // must not set that off.
  await button(desk, 'বাতিল প্রত্যাহার').dblclick();
  await expect(button(desk, 'খাতা বাতিল করুন')).toBeVisible();
  expect(paper.cancelledFor).toBeNull();
  await desk.goBack();
  await expect(row).not.toContainText('বাতিল');
});

test('a permission lets a student sit again, is used up by that, and can be taken back', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'এক বারের পরীক্ষা' });
  const paper = sit(backend, exam, 1, 0);
  const desk = await openAs(page, 'administrator', ['admin.sessions', { id: exam.id }]);
  const row = desk.locator(`[data-key="sitting-${paper.id}"]`);
  await row.getByRole('button', { name: 'আবার দেওয়ার অনুমতি' }).click();
  await dialog(desk).getByRole('textbox').fill('নেট ছিল না');
  faults.next(`POST /admin/exams/${exam.id}/retakes`, { cut: 'reply' });
  // The answer is lost and the button pressed twice, yet one permission and one notification may
  // come of it.
  await button(desk, 'অনুমতি দিন').dblclick();
  await expect(message(desk)).toContainText('তাঁকে নোটিফিকেশনও পাঠানো হয়েছে');
  // Comparing with an array also compares its length, so a second permission would fail here.
  expect(world.retakes).toMatchObject([{ personId: 1, reason: 'নেট ছিল না', isUsed: false }]);
  expect(world.notices.filter(({ title }) => title === 'আবার পরীক্ষা দিতে পারবেন')).toHaveLength(1);

  const student = await browser.newPage();
  // This sitting uses up the permission, as the list below then says.
  await sitExam(student, exam.id);
  await choose(student, 1, 1);
  await student.close();
  // It opens in the same page, so `desk` now shows the list of permissions.
  await openAs(page, 'administrator', ['admin.feedback', { id: exam.id, title: null }]);
  const grant = desk.locator('[data-key="retake-1"]');
  await expect(grant).toContainText('ব্যবহার হয়ে গেছে');
  await grant.getByRole('button', { name: 'অনুমতি তুলে নিন' }).dblclick();
  await expect(grant).toBeHidden();
  expect(world.retakes).toEqual([]);
});

test('a paper that is changed again at once, over a slow line, is the new one', async ({
  page,
  backend,
}) => {
  const exam = addExam(backend.world, { title: 'এক বারের পরীক্ষা' });
  const paper = sit(backend, exam, 1, 0);
  const desk = await openAs(page, 'administrator', ['admin.sessions', { id: exam.id }]);
  const row = desk.locator(`[data-key="sitting-${paper.id}"]`);
  await expect(row).toBeVisible();
  const cancel = button(desk, 'খাতা বাতিল করুন');
  await row.getByRole('button', { name: 'উত্তরপত্র দেখুন' }).click();
  await cancel.click();
  const path = `/admin/exams/${exam.id}/attempts/${paper.id}`;
  const send = await holdBack(desk, `${path}/cancel`);
  // Waiting begins before the click, as the request could otherwise be gone before anyone looks
  // for it.
  const sent = desk.waitForRequest((request) => request.url().endsWith('/cancel'));
  await dialog(desk).getByRole('textbox').fill('নকল');
  await button(desk, 'বাতিল করুন').click();
  await sent;
  // Set up while the cancelling is still held. Let go first, the page could fetch the paper anew
  // before this is in place, and the old button would be gone too soon.
  const renew = await holdBack(desk, `${path}/answers`);
  send();
  await expect(dialog(desk)).toBeHidden();
  // A press on the old button does nothing: the paper is cancelled by now.
  await cancel.click({ force: true });
  renew();
  await button(desk, 'বাতিল প্রত্যাহার').click();
  await expect(cancel).toBeVisible();
  // A dialog here would mean that the early press had been kept and carried out late.
  await expect(dialog(desk)).toHaveCount(0);
  expect(paper.cancelledFor).toBeNull();
});

test('a script that nobody has marked has no percent yet', async ({ page, backend: { world } }) => {
  const exam = addWrittenExam(world, { title: 'না-দেখা খাতা' });
  const submittedAt = world.now();
  addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt });
  const desk = await openResults(page, 'না-দেখা খাতা');
  const row = desk.locator('[data-key="result-1"]');
  // The name shows that the row is filled. The missing percent sign proves something only after
  // that.
  await expect(row).toContainText('তানিয়া রহমান');
  await expect(row).not.toContainText('%');
});

test('what a colleague has decided meanwhile about a paper or a permission stands', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const exam = addExam(world, { title: 'এক বারের পরীক্ষা' });
  const paper = sit(backend, exam, 1, 0);
  const args = { event: exam.id, attempt: paper.id, name: 'তানিয়া রহমান' };
  const desk = await openAs(page, 'administrator', ['admin.attempt', args]);
  const head = desk.locator('[data-key="paper-head"]');
  await button(desk, 'খাতা বাতিল করুন').click();
  // A colleague cancels first, while this dialog is open on a paper that was not cancelled. The
  // later reason must not replace the earlier one.
  paper.cancelledFor = 'নকল ধরা পড়েছে';
  await dialog(desk).getByRole('textbox').fill('ভুলে');
  await button(desk, 'বাতিল করুন').click();
  await expect(head).toContainText('তথ্য বদলে গেছে');
  await expect(head).toContainText('বাতিল — নকল ধরা পড়েছে');
  // The page still shows the previous reason. Restoring is turned down because the cancellation is
  // no longer the one that was read.
  paper.cancelledFor = 'আবার ধরা পড়েছে';
  await button(desk, 'বাতিল প্রত্যাহার').click();
  await expect(head).toContainText('বাতিল — আবার ধরা পড়েছে');
  expect(paper.cancelledFor).toBe('আবার ধরা পড়েছে');
  // The same press goes through now, as the page has caught up with the record.
  await button(desk, 'বাতিল প্রত্যাহার').click();
  await expect(message(desk)).toHaveText('বাতিল প্রত্যাহার হলো');
  expect(paper.cancelledFor).toBeNull();

  const retake = { id: 1, examId: exam.id, personId: 1, reason: 'নেট ছিল না', isUsed: false };
  world.retakes.push(retake);
  await openAs(page, 'administrator', ['admin.feedback', { id: exam.id, title: null }]);
  const grant = desk.locator('[data-key="retake-1"]');
  await expect(grant).toContainText('এখনো ব্যবহার হয়নি');
  // The array holds this very object, so the permission counts as used while the page still says
  // it is not.
  retake.isUsed = true;
  await grant.getByRole('button', { name: 'অনুমতি তুলে নিন' }).click();
  await expect(grant).toContainText('তথ্য বদলে গেছে');
  // The permission stays, because the administrator was asking for the removal of an unused one.
  expect(world.retakes).toHaveLength(1);
});

test('a list of exams that failed says so, and thousands of rows are searched without a wait', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world, { title: 'বড় পরীক্ষা', botCount: 3000 });
  const [first] = world.attempts;
  // A copy with its own id and exam, so the attempt it is taken from stays as it was. With the
  // 3000 bots it makes the 3001 expected below.
  world.attempts.push({ ...first!, id: 9000, examId: exam.id, personId: 1 });
  faults.next('GET /admin/exams', { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await openDesk(page, 'ফলাফল');
  await expect(page.getByText('সার্ভার ব্যস্ত।')).toBeVisible();
  // A failed list must not read as an exam that nobody has taken.
  await expect(page.getByText('এখনো কেউ এই পরীক্ষা দেয়নি')).toBeHidden();
  await expect(button(page, 'হাজিরা')).toBeDisabled();
  await button(page, 'রিফ্রেশ').click();
  await page.getByRole('button', { name: 'পরীক্ষা বাছাই' }).click();
  await page.getByRole('menuitemradio', { name: 'বড় পরীক্ষা' }).click();

  const rows = page.locator('[data-key^="result-"]');
  await expect(rows.first()).toContainText('তানিয়া রহমান');
  // Of 3001 results fewer than 200 may be in the page at a time. The search still has to cover
  // them all.
  expect(await rows.count()).toBeLessThan(200);
  const search = page.getByPlaceholder('নাম, মোবাইল বা আইডি দিয়ে খুঁজুন');
  // Typed in Bengali digits, it must find the one result that has the number in other digits.
  await search.fill('২৯৯৯');
  await expect(page.getByText('3001 জনের মধ্যে 1 জন মিলেছে')).toBeVisible();
  await search.fill('নেই এমন কেউ');
  await expect(page.getByText('এই নাম/মোবাইল/আইডিতে কাউকে পাওয়া যায়নি')).toBeVisible();

  // What is asked about one exam never lands under another.
  await page.getByRole('button', { name: 'পরীক্ষা বাছাই' }).click();
  // While the answer for the other exam is held, the old rows and the old search text must already
  // be gone.
  const letGo = await holdBack(page, '/admin/exams/10/attempts');
  await page.getByRole('menuitemradio', { name: '#10 •' }).click();
  await expect(rows).toHaveCount(0);
  await expect(search).toHaveValue('');
  letGo();
  // A second row shows that the search text no longer narrows the new list.
  await expect(rows.nth(1)).toBeVisible();
});
