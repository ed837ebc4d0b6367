import type { Browser, Page } from '@playwright/test';
import { acceptRules, choose, sitExam } from '../exam';
import { addExam, expect, message, openAs, signIn, test, trySignIn } from '../kelvano';
import { openResult, sit } from '../result';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });

/** The reports page of an administrator on a device of their own. */
async function openDesk(browser: Browser): Promise<Page> {
  const desk = await openAs(browser, 'administrator');
  await desk.locator('[data-key="admin-menu-1"]').click();
  await desk.getByRole('button', { name: /^রিপোর্ট/ }).click();
  await expect(tab(desk, /^ব্যবহারকারীর রিপোর্ট/)).toBeVisible();
  return desk;
}

test('a student reports a question, which is mended, and the papers are marked again @core', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'গতকালের পরীক্ষা' });
  const paper = sit(backend, exam, 6, 3);
  exam.endsAt = world.now();
  const question = world.questions.find(({ id }) => id === exam.questionIds[6])!;
  question.difficulty = 'HARD';
  const own = question.options.findIndex(({ id }) => id === paper.answers[question.id]);
  const score = page.locator('.score');

  await openResult(page, exam.id);
  await expect(score).toHaveText('5.25 / 10');
  await button(page, 'উত্তরপত্র').click();
  const seventh = page.getByRole('article', { name: 'প্রশ্ন ৭', exact: true });
  await seventh.getByRole('button', { name: 'রিপোর্ট' }).click();
  const words = '<b>আমার</b> উত্তরটাই ঠিক';
  await page.getByLabel('কী সমস্যা হচ্ছে?').fill(words);
  await page.getByRole('dialog').getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('ধন্যবাদ, আমরা দেখছি।');

  const desk = await openDesk(browser);
  const report = desk.locator('[data-key^="report-"]').first();
  await expect(report).toContainText(words);
  await report.getByRole('button', { name: 'প্রশ্ন সংশোধন' }).click();
  const mark = desk.getByRole('radio', { name: `${'কখগঘ'[own]} সঠিক` });
  await mark.check();
  // Neither the count nor the marks are lost with an answer.
  const regrade = `POST /admin/question-feedback/${question.id}/regrade`;
  faults.next(regrade, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await button(desk, 'সংরক্ষণ করুন').click();
  const dialog = desk.getByRole('dialog');
  await expect(dialog).toContainText('সার্ভার ব্যস্ত।');
  await dialog.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(dialog).toContainText('খাতাগুলো আবার দেখব?');
  await expect(dialog).toContainText('গতকালের পরীক্ষা');
  expect(paper.markedBy).toHaveProperty(String(question.id));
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
  await page.goBack();
  await expect(score).toHaveText('6.5 / 10');
});

test('who broke the rules is shut out, let in again here, and sits again', async ({
  page,
  browser,
  backend,
}) => {
  const { world } = backend;
  world.integrityLimits.blockAfter = 1;
  await sitExam(page, addExam(world).id);
  await choose(page, 1, 1);
  await page.evaluate(() =>
    dispatchEvent(Object.assign(new Event('kelvano/exam_guard'), { method: 'onScreenCapture' })),
  );
  await expect(page.getByRole('dialog')).toContainText('আপনার আইডি ব্লক করা হয়েছে');
  await button(page, 'বুঝেছি').click();
  await trySignIn(page, 'student');
  await expect(message(page)).toContainText('আপনার আইডি ব্লক করা');

  const desk = await openDesk(browser);
  await tab(desk, 'পরীক্ষার সততা').click();
  const event = desk.locator('[data-key^="violation-"]').first();
  await expect(event).toContainText('তানিয়া রহমান');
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
  await expect(event).not.toContainText('তানিয়া রহমান');

  await signIn(page, 'student');
  await openAs(page, 'student', ['exam', { id: addExam(world).id }]);
  await acceptRules(page);
  await choose(page, 1, 1);
});
