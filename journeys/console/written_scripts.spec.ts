/*
 * Follows handed-in scripts of a written exam between administrators, two teachers and a student,
 * each on a page of their own. `handedIn` sets up the exam, its checkers and the scripts in the
 * backend's world; the tests then act on several pages in turn, and the order of these steps
 * decides who is early and who is late. The script objects are the backend's own records, so a
 * test can read a mark from them or change one behind a page's back.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  addChecking,
  addScript,
  addWrittenExam,
  type Backend,
  expect,
  holdBack,
  message,
  openAs,
  test,
} from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const back = (page: Page) => press(page, 'ফিরে যান');

/** An exam of two teachers, with a script of each of these students. */
function handedIn(
  { world }: Backend,
  students: number[],
  own: Parameters<typeof addChecking>[2] = {},
) {
  // The first two checkers in the world's order. The tests count on these being the people who
  // sign in as 'teacher' and 'second teacher'.
  const [ill, well] = world.people.filter(({ isChecker }) => isChecker);
  const exam = addWrittenExam(world, { title: 'মডেল টেস্ট ০৯' });
  // `own` is spread last, so a test can replace the checkers as well as add settings such as
  // isShared.
  addChecking(world, exam, { checkerIds: [ill!.id, well!.id], ...own });
  // The student's id doubles as the time of handing in, so for [1, 2] the first student's script
  // is the earlier one. The result keeps the order of `students`.
  const scripts = students.map((id) =>
    addScript(world, exam, id, { pages: 2, status: 'SUBMITTED', submittedAt: id }),
  );
  return { world, exam, ill: ill!, well: well!, scripts };
}

/** The list of the exam's scripts, as an administrator finds it. */
async function openList(page: Page, examId: number) {
  await openAs(page, 'administrator', ['admin.written', { id: examId, title: null }]);
  await press(page, 'কোন খাতা কার কাছে');
}

test('a teacher falls ill: the scripts go to another one, and all marks come together', async ({
  page,
  browser,
  backend,
}) => {
  const { world, exam, ill, well, scripts } = handedIn(backend, [1, 2], { isShared: false });
  // Both are the one teacher's, who has begun the first.
  const checking = world.checkings.at(-1)!;
  // With one checker in the list, both scripts fall to the teacher who begins now. The second is
  // put back below, before the administrator has to pick that name.
  checking.checkerIds = [ill.id];
  const away = await openAs(browser, 'teacher', ['checker', { id: exam.id }]);
  await press(away, 'খাতা দেখা শুরু করুন');
  // Filled in but not sent: this 11 is the late mark that must not count.
  await at(away, 'total-field').fill('11');
  checking.checkerIds = [ill.id, well.id];

  await openDesk(page, 'সব খাতা');
  await page.getByRole('button', { name: /^কোর্স ছাড়া পরীক্ষা/ }).click();
  const card = page.locator('.k-press-card', { hasText: exam.title });
  await expect(card).toContainText('জমা 2 · দেখা শেষ 0 · বাকি 2');
  await card.getByRole('button', { name: 'খাতার তালিকা' }).click();
  for (const script of scripts) {
    const row = at(page, `script-row-${script.id}`);
    await row.getByRole('button', { name: 'অন্য শিক্ষককে দিন' }).click();
    await page.getByRole('dialog').getByRole('button', { name: well.name }).click();
    // Waits for the row to name the new teacher before the next script is handed over.
    await expect(row).toContainText(`শিক্ষক: ${well.name}`);
  }

  // The other one has them at once; what comes late from the first counts no more.
  const teacher = await openAs(browser, 'second teacher', ['checker', { id: exam.id }]);
  await press(teacher, 'খাতা দেখা শুরু করুন');
  // The second teacher must have the script open before the first one presses Enter, because the
  // refusal says that someone else is looking at it now.
  await expect(at(teacher, 'total-field')).toBeVisible();
  await at(away, 'total-field').press('Enter');
  await expect(away.getByText('এখন এই খাতা দেখছেন')).toBeVisible();
  await at(teacher, 'total-field').fill('62');
  await at(teacher, 'total-field').press('Enter');
  // The next script uses the same total field. Without this wait, 70 could be typed while the
  // first script is still shown.
  await expect(teacher.getByText('62 নম্বর সংরক্ষিত')).toBeVisible();
  await at(teacher, 'total-field').fill('70');
  await at(teacher, 'total-field').press('Enter');
  await expect(teacher.getByText('আপনার ভাগের সব খাতা দেখা শেষ।')).toBeVisible();
  // 62 and 70 in the order of handing in, and no trace of the 11.
  expect(scripts.map(({ awardedMarks }) => awardedMarks)).toEqual([62, 70]);

  await back(page);
  await expect(card).toContainText('জমা 2 · দেখা শেষ 2 · বাকি 0 · ফল প্রকাশ 2');
});

test('a second examiner changes a result that its student sees until then', async ({
  page,
  browser,
  backend,
}) => {
  const { exam, ill, well, scripts } = handedIn(backend, [1]);
  const [script] = scripts;
  const first = await openAs(browser, 'teacher', ['checker', { id: exam.id }]);
  await press(first, 'খাতা দেখা শুরু করুন');
  await at(first, 'total-field').fill('62');
  await at(first, 'total-field').press('Enter');
  // Polled, as the press returns before the backend has dealt with the mark. With a single script
  // the exam is finished at once, so the result is published and the student can see it.
  await expect.poll(() => script!.status).toBe('PUBLISHED');

  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await press(page, 'কে কোন খাতা দেখেছেন');
  const menu = at(page, `script-actions-${script!.id}`);
  await menu.click();
  await page.getByRole('menuitemradio', { name: '২য় পরীক্ষকের কাছে পাঠান' }).click();
  await expect(at(page, 'recheck-send')).toBeDisabled();
  await at(page, 'recheck-all').click();
  // An array asks for exactly these entries in this order: not sending, the first examiner marked
  // as such, then the other teacher.
  await expect(page.getByRole('menuitemradio')).toHaveText([
    'পাঠাবেন না',
    `${ill.name} (১ম পরীক্ষক)`,
    well.name,
  ]);
  await page.getByRole('menuitemradio', { name: well.name }).click();
  // It goes there once, though nobody hears of it.
  backend.faults.next(`/admin/written/submissions/${script!.id}/parts`, { cut: 'reply' });
  await at(page, 'recheck-send').click();
  await expect(message(page)).toHaveText('খাতাটি ২য় পরীক্ষকের কাছে গেছে।');
  // Opened before the second examiner marks anything, so that this list is out of date when it is
  // used at the end.
  const colleague = await openAs(browser, 'administrator', ['admin.written', { id: exam.id }]);
  await press(colleague, 'কে কোন খাতা দেখেছেন');
  await expect(at(colleague, `script-actions-${script!.id}`)).toBeVisible();

  const student = await openAs(browser, 'student', ['written', { id: exam.id }]);
  // The first mark stays visible while the script is with the second examiner.
  await expect(student.getByText('62 / 100')).toBeVisible();
  const second = await openAs(browser, 'second teacher', ['checker', { id: exam.id }]);
  await press(second, 'খাতা দেখা শুরু করুন');
  // The second examiner starts from the first mark, not from an empty field.
  await expect(at(second, 'total-field')).toHaveValue('62');
  await at(second, 'total-field').fill('66.5');
  await at(second, 'total-field').press('Enter');
  await expect(second.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
  await student.reload();
  await expect(student.getByText('66.5 / 100')).toBeVisible();

  // Both lists are from before: it is too late to take that back, whoever says so.
  const path = `/admin/written/submissions/${script!.id}/parts`;
  // Holds for one request, so the order of the loop matters: the colleague, who comes first, gets
  // the 503, and the other page gets the backend's own refusal. Swapping the two would swap the
  // messages.
  backend.faults.next(path, { status: 503, reply: { message: 'পরে চেষ্টা করুন।' } });
  for (const [desk, told] of [
    [colleague, 'পরে চেষ্টা করুন।'],
    [page, 'এই খাতা এখন ২য় পরীক্ষকের কাছে নেই।'],
  ] as const) {
    await at(desk, `script-actions-${script!.id}`).click();
    await desk.getByRole('menuitemradio', { name: '২য় পরীক্ষা বাতিল' }).click();
    await expect(message(desk)).toHaveText(told);
  }
  // Neither attempt to cancel has brought back the 62.
  await expect(at(page, `script-row-${script!.id}`)).toContainText('66.5/100');
});

test('who opens a script is back in the list, and only looks at one that its student has', async ({
  page,
  backend,
}) => {
  const { world, exam, scripts } = handedIn(backend, [1, 2], { isShared: false });
  const [waiting, returned] = scripts;
  // Given back to the student, with a deadline 1e7 past the world's clock, so it is still open to
  // the student during the test.
  Object.assign(returned!, { status: 'RETURNED', reopenedUntil: world.now() + 1e7 });
  await openList(page, exam.id);
  const title = (id: number) => at(page, `script-row-${id}`).getByRole('button').first();
  await title(returned!.id).click();
  await expect(page.getByText('ছবি 2 টি · নম্বর এখনো দেওয়া হয়নি')).toBeVisible();
  // The view of the script has to survive a reload, not just the step from the list.
  await page.reload();
  await page.getByText('পাতা 2').click({ position: { x: 150, y: 300 } });
  await expect(page.getByRole('img', { name: 'পাতা 2/2' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'পরের পাতা' })).toBeDisabled();
  await press(page, 'আগের পাতা');
  await expect(page.getByRole('img', { name: 'পাতা 1/2' })).toBeVisible();
  // Looking at a script that is with its student must leave no hold, or it would seem to be taken
  // for marking.
  expect(world.holds, 'nobody has taken it').toEqual([]);

  await openList(page, exam.id);
  await title(waiting!.id).click();
  await expect(at(page, 'total-field')).toBeVisible();
  await back(page);
  const row = at(page, `script-row-${waiting!.id}`);
  // This text comes first on purpose: it shows that the row has been refreshed. The check that
  // follows would also pass on an old row.
  await expect(row).toContainText('খাতা খুলেছেন');
  await expect(row, 'nobody has it any more').not.toContainText('এখন দেখছেন');
  await title(waiting!.id).click();
  await at(page, 'total-field').fill('50');
  await at(page, 'total-field').press('Enter');
  // Saving the mark leads back to the list without a press on the back button.
  await expect(row).toContainText('50/100');
  await expect(page.getByRole('heading', { name: 'খাতার তালিকা' })).toBeVisible();
});

test('two administrators at one script: who is late reads why, and sees what there is', async ({
  page,
  backend,
}) => {
  const { exam, well, scripts } = handedIn(backend, [1], { isShared: false });
  const [script] = scripts;
  await openList(page, exam.id);
  const row = at(page, `script-row-${script!.id}`);
  await row.getByRole('button', { name: 'অন্য শিক্ষককে দিন' }).click();
  const letGo = await holdBack(page, `/admin/written/submissions/${script!.id}/checker`);
  // A double click, as an impatient hand might do it, while the request is held back.
  await page.getByRole('dialog').getByRole('button', { name: well.name }).dblclick();
  // Stands in for the other administrator: the script gets published while the request is on its
  // way. Its pieces get 71 too, so that script and pieces agree.
  Object.assign(script!, { status: 'PUBLISHED', awardedMarks: 71 });
  for (const piece of backend.world.pieces) if (piece.scriptId === script!.id) piece.marks = 71;
  letGo();
  await expect(message(page)).toContainText('আর অন্য শিক্ষককে দেওয়া যাবে না');
  await expect(row).toContainText('71/100');
  // The refusal also refreshes the row, so the button that has just failed is no longer offered.
  await expect(row.getByRole('button', { name: 'অন্য শিক্ষককে দিন' })).toHaveCount(0);
});
