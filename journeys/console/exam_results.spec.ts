import type { Browser, Page } from '@playwright/test';
import { acceptRules, choose, sitExam } from '../exam';
import { addExam, aMoment, expect, holdBack, message, openAs, test } from '../kelvano';
import { openResult, sit } from '../result';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');

/** The results page, as an administrator finds it, with this exam chosen. */
async function openDesk(where: Page | Browser, title: string): Promise<Page> {
  const desk = await openAs(where, 'administrator');
  await desk.locator('[data-key="admin-menu-2"]').click();
  await button(desk, 'ফলাফল').click();
  await desk.getByRole('button', { name: /পরীক্ষা বাছাই/ }).click();
  await desk.getByRole('menuitemradio', { name: title }).or(desk.getByRole('option', { name: title })).or(desk.getByRole('menuitem', { name: title })).click();
  return desk;
}

test('ten more minutes, given while a student writes, reach the open exam @core', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'চলমান পরীক্ষা' });
  await page.clock.install();
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  const sitting = world.attempts.at(-1)!;
  const end = sitting.endsAt;

  const desk = await openDesk(browser, 'চলমান পরীক্ষা');
  await button(desk, 'হাজিরা').click();
  const row = desk.locator(`[data-key="sitting-${sitting.id}"]`);
  await expect(row).toContainText('জমা দেয়নি • ঘড়ি শেষ');
  // The answer is lost, but not the minutes; nor do they come twice.
  faults.next(`POST /admin/exams/${exam.id}/sessions/${sitting.id}/extend`, { cut: 'reply' });
  await row.getByRole('button', { name: 'এই জনকে বাড়তি সময়' }).click();
  await expect(dialog(desk)).toContainText('তানিয়া রহমান — বাড়তি সময়');
  await button(desk, '+10 মিনিট').dblclick();
  await expect(message(desk)).toContainText('ঘড়ি এখন');
  expect(sitting.endsAt).toBe(end + 600_000);

  // Just before the old end the exam goes on.
  await page.clock.runFor(595_000);
  await expect(message(page)).toHaveText('পরীক্ষার সময় ১০ মিনিট বাড়ানো হয়েছে।');
  await page.clock.runFor(10_000);
  await choose(page, 2, 1);
  expect(sitting.submittedAt).toBeNull();
});

test('a paper is cancelled and given back, and the student and the list behind see it', async ({
  page,
  browser,
  backend,
}) => {
  const { world, faults } = backend;
  const exam = addExam(world, { title: 'গতকালের পরীক্ষা' });
  const paper = sit(backend, exam, 6, 3);
  exam.endsAt = world.now();
  const desk = await openDesk(page, 'গতকালের পরীক্ষা');
  const row = desk.locator('[data-key="result-1"]');
  await expect(row).toContainText('5.25/10');
  await row.getByText('তানিয়া রহমান').click();
  await expect(desk.getByText('উত্তরপত্র — তানিয়া রহমান')).toBeVisible();

  // A reason that did not arrive is there in the next dialog.
  const cancel = `POST /admin/exams/${exam.id}/attempts/${paper.id}/cancel`;
  faults.next(cancel, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await button(desk, 'খাতা বাতিল করুন').click();
  await dialog(desk).getByRole('textbox').fill(' <b>স্ক্রিনশট</b> ');
  await button(desk, 'বাতিল করুন').click();
  await expect(message(desk)).toHaveText('সার্ভার ব্যস্ত।');
  await message(desk).click();
  await button(desk, 'বাতিল').click();
  await button(desk, 'খাতা বাতিল করুন').click();
  await button(desk, 'বাতিল করুন').click();
  await expect(desk.getByText('বাতিল — <b>স্ক্রিনশট</b>')).toBeVisible();
  expect(paper.cancelledFor).toBe('<b>স্ক্রিনশট</b>');

  await desk.goBack();
  await expect(row).toContainText('বাতিল');
  const student = await openAs(browser, 'student', ['result', { id: exam.id }]);
  await expect(student.getByText('—').first()).toBeVisible();

  await row.getByText('তানিয়া রহমান').click();
  await button(desk, 'বাতিল প্রত্যাহার').dblclick();
  await expect(button(desk, 'খাতা বাতিল করুন')).toBeVisible();
  expect(paper.cancelledFor).toBeNull();
  await desk.goBack();
  await expect(row).not.toContainText('বাতিল');
});
