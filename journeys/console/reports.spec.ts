/*
 * Checks what administrators do on the reports page: mending questions and marking papers again,
 * waiving broken rules and lifting blocks, moderating comments, and going through long lists. The
 * first two journeys run in two sessions, the student in `page` and the administrator in one
 * opened from `browser`, and follow a case through both. Mending goes in steps: the question is
 * saved, the papers concerned are counted, the administrator is asked, and only on a yes are marks
 * changed. Requests fail at single steps, to show that typed words are kept and that trying again
 * does nothing twice.
 */
import type { Browser, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { acceptRules, choose, sitExam } from '../exam';
import {
  addExam,
  addManyReports,
  expect,
  holdBack,
  message,
  openAs,
  signIn,
  slowLine,
  test,
  trySignIn,
  upToDate,
} from '../kelvano';
import { openResult, sit } from '../result';

/**
 * `exact` keeps a short name from matching a longer one, as `বাতিল` would match `বাতিল করুন`; with
 * a pattern it has no effect.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });

/** The reports page, as an administrator finds it. */
async function openReports(where: Page | Browser): Promise<Page> {
  // Given a browser, the desk is in a page of its own, which callers reach only through what is
  // returned.
  const desk = await openDesk(where, 'রিপোর্ট');
  await expect(tab(desk, /^ব্যবহারকারীর রিপোর্ট/)).toBeVisible();
  return desk;
}

test('a student reports a question, which is mended, and the papers are marked again', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'গতকালের পরীক্ষা' });
  // Six right and three wrong out of ten make 6 − 3 × 0.25 = 5.25.
  const paper = sit(backend, exam, 6, 3);
  exam.endsAt = world.now();
  // Place 6 is the first of the wrong answers. Once the student's choice counts as right, the
  // score is 7 − 2 × 0.25 = 6.5, as the end of the test expects.
  const question = world.questions.find(({ id }) => id === exam.questionIds[6])!;
  // Set to something known, to see at the end that mending the answer left the difficulty alone.
  question.difficulty = 'HARD';
  const own = question.options.findIndex(({ id }) => id === paper.answers[question.id]);
  const score = page.locator('.score');

  await openResult(page, exam.id);
  await expect(score).toHaveText('5.25 / 10');
  await button(page, 'উত্তরপত্র').click();
  const seventh = page.getByRole('article', { name: 'প্রশ্ন ৭', exact: true });
  await seventh.getByRole('button', { name: 'রিপোর্ট' }).click();
  // The tags have to be shown as typed: were they taken as markup, the text on the desk would lack
  // them.
  const words = '<b>আমার</b> উত্তরটাই ঠিক';
  await page.getByLabel('কী সমস্যা হচ্ছে?').fill(words);
  await page.getByRole('dialog').getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('ধন্যবাদ, আমরা দেখছি।');

  const desk = await openReports(browser);
  const report = desk.locator('[data-key^="report-"]').first();
  await expect(report).toContainText(words);
  await report.getByRole('button', { name: 'প্রশ্ন সংশোধন' }).click();
  const mark = desk.getByRole('radio', { name: `${'কখগঘ'[own]} সঠিক` });
  await mark.check();
  // Neither the count nor the marks are lost with an answer.
  const regrade = `POST /admin/question-feedback/${question.id}/regrade`;
  // The first request only counts the papers, and this is the one that fails; the question itself
  // is saved by then.
  faults.next(regrade, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await button(desk, 'সংরক্ষণ করুন').click();
  const dialog = desk.getByRole('dialog');
  await expect(dialog).toContainText('সার্ভার ব্যস্ত।');
  await dialog.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(dialog).toContainText('খাতাগুলো আবার দেখব?');
  await expect(dialog).toContainText('গতকালের পরীক্ষা');
  // Counting changes no marks: the paper still has its entry for this question until the
  // administrator agrees.
  expect(paper.markedBy).toHaveProperty(String(question.id));
  // The marks are changed but the response is lost. Trying again therefore finds nobody whose
  // marks would change.
  faults.next(regrade, { cut: 'reply' });
  await dialog.getByRole('button', { name: 'হ্যাঁ, আবার দেখুন' }).dblclick();
  await expect(dialog).toContainText('সংযোগ করা যায়নি');
  await dialog.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(message(desk)).toContainText('কারো নম্বর বদলাচ্ছে না');
  expect(question).toMatchObject({ difficulty: 'HARD' });

  await message(desk).click();
  await report.getByRole('button', { name: 'সমাধান হয়েছে' }).click();
  await expect(report.getByRole('button', { name: 'আবার খুলুন' })).toBeVisible();
  await page.reload();
  await button(page, 'ফিরে যান').filter({ visible: true }).click();
  await expect(score).toHaveText('6.5 / 10');
});

test('who broke the rules is shut out, let in again here, and sits again', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  world.integrityLimits.blockAfter = 1;
  await sitExam(page, addExam(world).id);
  await choose(page, 1, 1);
  // Raised by hand in the page. An `Event` takes no extra fields in its constructor, so `method`
  // is put on it afterwards.
  await page.evaluate(() =>
    dispatchEvent(Object.assign(new Event('kelvano/exam_guard'), { method: 'onScreenCapture' })),
  );
  await expect(page.getByRole('dialog')).toContainText('আপনার আইডি ব্লক করা হয়েছে');
  await button(page, 'বুঝেছি').click();
  await trySignIn(page, 'student');
  await expect(message(page)).toContainText('আপনার আইডি ব্লক করা');

  const desk = await openReports(browser);
  await tab(desk, 'পরীক্ষার সততা').click();
  const event = desk.locator('[data-key^="violation-"]').first();
  await expect(event).toContainText('তানিয়া রহমান');

  // What did not arrive is there in the next dialog, the tick too.
  const review = `POST /admin/violations/${world.integrityEvents.at(-1)!.id}/review`;
  faults.next(review, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  const waiving = desk.getByRole('dialog', { name: 'মাফ করবেন?' });
  const waive = event.getByRole('button', { name: 'মাফ করুন' });
  await waive.click();
  await waiving.getByRole('checkbox').check();
  await waiving.getByRole('textbox').fill('ভুল ছিল');
  await waiving.getByRole('button', { name: 'নিশ্চিত' }).click();
  await expect(message(desk)).toHaveText('সার্ভার ব্যস্ত।');
  await message(desk).click();
  // Closed on purpose: the tick and the words have to outlive the dialog, not just the failed
  // request.
  await waiving.getByRole('button', { name: 'বাতিল' }).click();
  // A driver that tries again scrolls to the button in other ways, and so to another tab.
  await expect(waive).toBeEnabled();
  await waive.click();
  await expect(waiving.getByRole('checkbox')).toBeChecked();
  await expect(waiving.getByRole('textbox')).toHaveValue('ভুল ছিল');
  // Left without waiving, so that the event still counts when the block is lifted: that dialog
  // speaks of 1.
  await waiving.getByRole('button', { name: 'বাতিল' }).click();

  await desk.getByRole('button', { name: /ব্লক করা আইডি/ }).click();
  const sheet = desk.getByRole('dialog');
  const account = sheet.locator('[data-key="blocked-1"]');
  await account.getByRole('button', { name: 'ব্লক তুলুন' }).click();
  const sure = desk.getByRole('dialog', { name: 'ব্লক তুলে দেবেন?' });
  await expect(sure).toContainText('আগের 1 টি ঘটনা মাফ হয়ে যাবে');
  await sure.getByRole('button', { name: 'ব্লক তুলুন' }).click();
  await expect(message(desk)).toHaveText('ব্লক তোলা হলো — 1 টি ঘটনা মাফ করা হয়েছে');
  await expect(account).toBeHidden();
  await sheet.getByRole('button', { name: 'বন্ধ করুন' }).click();
  // `event` is whichever row comes first, so this holds once the student's is no longer at the
  // top.
  await expect(event).not.toContainText('তানিয়া রহমান');

  await signIn(page, 'student');
  await openAs(page, 'student', ['exam', { id: addExam(world).id }]);
  await acceptRules(page);
  // Being able to answer in a new exam shows that the block is really off.
  await choose(page, 1, 1);
});

test('a mended question whose answer was lost has its papers marked again too', async ({
  page,
  backend: { world, faults },
}) => {
  const report = page.locator('[data-key="report-4"]');
  const question = world.questions.find(({ id }) => id === 16)!;
  await openReports(page);
  await report.getByRole('button', { name: 'প্রশ্ন সংশোধন' }).click();
  await page.getByRole('radio', { name: 'ক সঠিক' }).check();
  faults.next('PUT /admin/questions/16', { cut: 'reply' });
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // The form finds its change stored: who leaves loses nothing, and isn't asked.
  await upToDate(page);
  // Leaving brings up the question about the papers, which the lost response had kept back.
  await page.goBack();
  const dialog = page.getByRole('dialog', { name: 'খাতাগুলো আবার দেখব?' });
  await dialog.getByRole('button', { name: 'থাক' }).click();
  expect(question.options[0]).toMatchObject({ isCorrect: true });
  // Who has declined gets another chance with each save; who agrees is not asked again.
  const saveAgain = async () => {
    await report.getByRole('button', { name: 'প্রশ্ন সংশোধন' }).click();
    // Waiting starts before the click, as the response might otherwise come unseen.
    const counted = page.waitForResponse(/regrade$/);
    await button(page, 'সংরক্ষণ করুন').click();
    await counted;
  };
  await saveAgain();
  await dialog.getByRole('button', { name: 'হ্যাঁ, আবার দেখুন' }).click();
  await expect(message(page)).toContainText('টি খাতার নম্বর ঠিক করা হয়েছে ✓');
  await message(page).click();
  await saveAgain();
  await expect(message(page)).toHaveText('প্রশ্ন সংরক্ষণ হয়েছে ✓');
  // `saveAgain` has waited for the count, so a missing dialog is not merely one whose count is
  // still on its way.
  await expect(dialog).toHaveCount(0);
});

test('papers are marked by the answer that was read, not by one that a colleague has corrected since', async ({
  page,
  backend: { world },
}) => {
  const question = world.questions.find(({ id }) => id === 16)!;
  await openReports(page);
  await page.locator('[data-key="report-4"]').getByRole('button', { name: 'প্রশ্ন সংশোধন' }).click();
  await page.getByRole('radio', { name: 'ক সঠিক' }).check();
  await button(page, 'সংরক্ষণ করুন').click();
  const dialog = page.getByRole('dialog', { name: 'খাতাগুলো আবার দেখব?' });
  await expect(dialog).toContainText(`সঠিক উত্তর এখন: ${question.options[0]!.text}`);
  const marked = world.attempts.map(({ markedBy }) => markedBy);
  // A colleague makes the third option right while the dialog still speaks of the first.
  for (const [place, option] of question.options.entries()) option.isCorrect = place === 2;
  const agree = dialog.getByRole('button', { name: 'হ্যাঁ, আবার দেখুন' });
  await agree.click();
  // Agreeing was for the answer on the screen, so it is turned down and the dialog shows the new
  // one; only a second yes changes marks.
  await expect(dialog).toContainText('এর মধ্যে অন্য কেউ সঠিক উত্তর বদলেছেন');
  await expect(dialog).toContainText(`সঠিক উত্তর এখন: ${question.options[2]!.text}`);
  expect(world.attempts.map(({ markedBy }) => markedBy)).toEqual(marked);
  await agree.click();
  await expect(message(page)).toContainText('টি খাতার নম্বর ঠিক করা হয়েছে ✓');
});

test('a question that is mended again at once, over a slow line, is the new one', async ({
  page,
  backend: { world },
}) => {
  await openReports(page);
  const mend = page.locator('[data-key="report-4"]').getByRole('button', { name: 'প্রশ্ন সংশোধন' });
  const stem = page.locator('[data-key="stem"]');
  await slowLine(page);
  await mend.click();
  await stem.fill('নতুন প্রশ্ন?');
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(stem).toBeHidden();
  // Opened again at once, the editor must not show what the list held before the save.
  await mend.click();
  await expect(stem).toHaveValue('নতুন প্রশ্ন?');
  await page.getByLabel('অপশন ক').fill('নতুন উত্তর');
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(stem).toBeHidden();
  const question = world.questions.find(({ id }) => id === 16)!;
  // The second save changed an option only, and must not have brought back the old stem.
  expect(question).toMatchObject({ stem: 'নতুন প্রশ্ন?' });
  expect(question.options[0]).toMatchObject({ text: 'নতুন উত্তর' });
});

test('comments are answered once and held back with a reason that no failure takes away', async ({
  page,
  backend: { world, faults },
}) => {
  const own = world.examComments.find(({ status }) => status === 'PENDING')!;
  own.body = '<i>PDF</i> করে নামানো যাবে?';
  await openReports(page);
  await tab(page, 'মন্তব্য').click();
  const comment = page.locator(`[data-key="comment-${own.id}"]`);
  await expect(comment).toContainText(own.body);

  await comment.getByRole('button', { name: 'জবাব' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox').fill(' হ্যাঁ, যাবে। ');
  // The answer is stored though its response is lost; the array below has to hold just one, so
  // trying again must not add a second.
  faults.next(`POST /admin/comments/${own.id}/reply`, { cut: 'reply' });
  await dialog.getByRole('button', { name: 'পাঠান' }).click();
  await expect(dialog).toBeHidden();
  const answers = world.examComments.filter(({ parentId }) => parentId === own.id);
  expect(answers).toMatchObject([{ body: 'হ্যাঁ, যাবে।', status: 'APPROVED', personId: 4 }]);

  await comment.getByRole('button', { name: 'প্রকাশ করবেন না' }).click();
  await dialog.getByRole('textbox').fill('ফোন নম্বর আছে');
  faults.next(`POST /admin/comments/${own.id}/moderate`, { status: 500 });
  await dialog.getByRole('button', { name: 'বাতিল করুন' }).click();
  await expect(message(page)).toBeVisible();
  await message(page).click();
  // The reason has to survive both the failed request and the closed dialog.
  await dialog.getByRole('button', { name: 'থাক' }).click();
  await comment.getByRole('button', { name: 'প্রকাশ করবেন না' }).click();
  await expect(dialog.getByRole('textbox')).toHaveValue('ফোন নম্বর আছে');
  await dialog.getByRole('button', { name: 'বাতিল করুন' }).click();
  await expect(comment).toBeHidden();
  expect(own).toMatchObject({ status: 'REJECTED', rejectReason: 'ফোন নম্বর আছে' });

  // The old list stands until the new one is there, and nothing is decided twice on it.
  await button(page, 'বাতিল').click();
  const sent: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/moderate')) sent.push(request.postData());
  });
  // With the new list held back, the decided comment still stands there to be pressed again.
  const letGo = await holdBack(page, '/admin/comments');
  await comment.getByRole('button', { name: 'অনুমোদন' }).dblclick();
  await expect.poll(() => sent).toHaveLength(1);
  // `force` skips Playwright's wait for the button to be usable, which could last as long as the
  // old list stands.
  await comment.getByLabel('মুছে ফেলুন').click({ force: true });
  letGo();
  await expect(comment).toBeHidden();
  expect(sent).toEqual(['{"action":"approve"}']);
});

test('thousands of complaints and requests are looked through without a wait', async ({
  page,
  backend: { world, faults },
}) => {
  addManyReports(world, 3000);
  await openReports(page);
  for (const [name, key] of [
    ['প্রশ্নের নালিশ', 'feedback-'],
    ['পরীক্ষার সততা', 'violation-'],
  ] as const) {
    await tab(page, name).click();
    const rows = page.locator(`[data-key^="${key}"]`);
    await expect(rows.first()).toBeVisible();
    // `count` doesn't wait, hence the check for a first row before it. Fewer than 100 rows for
    // thousands of entries means that only a part is drawn.
    expect(await rows.count()).toBeLessThan(100);
  }

  const [first] = world.activities;
  const paths = ['/exam-events/7/submit', '/me'];
  for (let id = 0; id < 300; id++) {
    // Even numbers get the submit path and odd ones `/me`, so `submit` finds 150 of the 300 added
    // here.
    world.activities.push({ ...first!, id: 1000 + id, path: paths[id % 2]! });
  }
  faults.next('/admin/activity', { status: 500 });
  await tab(page, 'কাজের খাতা').click();
  await button(page, 'আবার চেষ্টা').click();
  await page.getByRole('textbox').fill(' submit ');
  await page.keyboard.press('Enter');
  await expect(page.getByText('পাতা 1 / 3')).toBeVisible();
  // What is typed now is for the next search.
  await page.getByRole('textbox').fill('me');
  await page.getByLabel('পরের পাতা').click();
  // The second page still belongs to the search for `submit`, because `me` was typed but not sent.
  await expect(page.getByText('পাতা 2 / 3')).toBeVisible();
  await page.getByText('exam.submit').first().click();
  await expect(page.getByRole('dialog')).toContainText('"path": "/exam-events/7/submit"');
});
