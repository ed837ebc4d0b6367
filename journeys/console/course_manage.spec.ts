/*
 * Walks an administrator through the page of one course: exams are taken in, published, hidden and
 * removed, and files are put into folders, copied and loosened from them. Actions go through the
 * page, while `world` is read to see what the server holds. A fault is set ahead of the action it
 * is meant for: with `cut: 'reply'` the server does the work and the answer is lost, so the page
 * has to find out by itself, whereas `cut: true` stops the request altogether. In the second test
 * the administrator and the student have a page each.
 */
import type { Page } from '@playwright/test';
import { addExam, attach, DEMO_COURSES, expect, message, openAs, test, upToDate } from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');
const entry = (page: Page, name: string) => page.getByRole('menuitemradio', { name, exact: true });

const OFFLINE = 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';

test('an exam is taken into a course, published, hidden, taken out and deleted', async ({
  page,
  backend: { world, faults },
}) => {
  const courseId = DEMO_COURSES.primary;
  const draft = addExam(world, { title: 'নতুন খসড়া', isDraft: true });
  await openAs(page, 'administrator', ['admin.course', { id: courseId }]);
  // Finds nothing yet: a locator looks anew at each use, so it can be made before the exam is in
  // the course.
  const row = at(page, `course-exam-${draft.id}`);
  const choose = async (name: string) => {
    await row.getByRole('button', { name: 'ব্যবস্থাপনা' }).click();
    await entry(page, name).click();
  };

  await expect(button(page, 'শাহানা পারভীন')).toBeVisible();
  await button(page, 'বিদ্যমান যোগ').click();
  await dialog(page).getByLabel('পরীক্ষার নাম খুঁজুন').fill('নতুন খ');
  await dialog(page)
    .getByRole('button', { name: /নতুন খসড়া/ })
    .click();
  await expect(message(page)).toHaveText('পরীক্ষা কোর্সে যোগ হয়েছে');
  expect(draft.courseId).toBe(courseId);

  await expect(row).toContainText('শিক্ষার্থীরা এখনো দেখছে না');
  faults.next(`POST /admin/exams/${draft.id}/publish`, { cut: 'reply' });
  await row.getByRole('button', { name: /^প্রকাশ করুন/ }).click();
  await expect(message(page)).toHaveText('পরীক্ষা প্রকাশ হয়েছে');
  const shelf = row.getByRole('switch');
  await expect(shelf).toBeChecked();

  faults.next(`POST /admin/exams/${draft.id}/visibility`, { cut: true });
  await shelf.click();
  await expect(message(page)).toHaveText(OFFLINE);
  // The click that was lost must not leave the switch off; the next click then hides the exam for
  // real.
  await expect(shelf).toBeChecked();
  await shelf.click();
  await expect(row).toContainText('লুকানো');
  // Polled, since the row may say it is hidden before the server has stored it.
  await expect.poll(() => draft.isVisible).toBe(false);

  await choose('কোর্স থেকে সরাও');
  await dialog(page).getByRole('button', { name: 'সরিয়ে দিন' }).click();
  await expect(message(page)).toHaveText('কোর্স থেকে সরানো হয়েছে');
  await expect(row).toBeHidden();

  // Somebody has sat this one.
  const sat = world.exams.find((exam) =>
    world.attempts.some(({ examId }) => examId === exam.id && exam.courseId === courseId),
  )!;
  const archive = page.getByRole('button', { name: /^আর্কাইভ/ });
  await archive.click();
  await at(page, `course-exam-${sat.id}`).getByRole('button', { name: 'ব্যবস্থাপনা' }).click();
  await entry(page, 'পরীক্ষা মুছে দিন').click();
  // The refusal comes straight from the menu entry, with no question to confirm, because the exam
  // has attempts.
  await expect(message(page)).toContainText('মোছা যাবে না');

  attach(world, draft, world.questions.at(-1)!);
  // The exam was taken out above, so it is put back behind the page, with a question in it; only
  // the reload brings its row back.
  draft.courseId = courseId;
  await page.reload();
  await choose('পরীক্ষা মুছে দিন');
  await dialog(page).getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(message(page)).toContainText('মুছে ফেলা হয়েছে');
  expect(world.exams).not.toContain(draft);
});

test('files lie in folders, for those who bought their part of the package', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  const { bank, bankMcq, bankWritten, primary } = DEMO_COURSES;
  const desk = await openAs(browser, 'administrator', ['admin.course', { id: bank }]);
  await expect(at(desk, 'plan-source-banner')).toBeVisible();
  await button(desk, 'ফোল্ডার').click();
  await button(desk, 'বানান').click();
  await expect(message(desk)).toHaveText('ফোল্ডারের একটি নাম দিন');
  await dialog(desk)
    .getByLabel(/^ফোল্ডারের নাম/)
    .fill('অনুবাদ');
  await at(desk, 'folder-part-WRITTEN').click();
  faults.next(`POST /admin/courses/${bank}/material-folders`, { cut: 'reply' });
  await button(desk, 'বানান').click();
  await expect(message(desk)).toHaveText('ফোল্ডার বানানো হলো');
  const folders = world.materialFolders.filter(({ courseId }) => courseId === bank);
  // Matching against an array checks its length as well: a second folder, made by sending again
  // after the lost answer, would fail here.
  expect(folders).toMatchObject([{ name: 'অনুবাদ', planPart: 'WRITTEN' }]);

  await button(desk, 'এই ফোল্ডারে ফাইল যোগ করুন').click();
  await dialog(desk).getByRole('radio', { name: 'লিংক' }).check();
  await desk.getByLabel(/^নাম/).fill('শব্দভান্ডার');
  await desk.getByLabel(/^লিংক \(/).fill('www.example.com');
  await button(desk, 'যোগ করুন').click();
  // A link without its scheme is refused as if none were given; with https in front it is taken.
  await expect(message(desk)).toHaveText('লিংক দিন');
  await desk.getByLabel(/^লিংক \(/).fill('https://www.example.com/words');
  await button(desk, 'যোগ করুন').click();
  await expect(dialog(desk)).toBeHidden();
  const file = world.materials.at(-1)!;
  expect(file).toMatchObject({ courseId: bank, folderId: folders[0]!.id });

  for (const [id, count] of [
    [bankWritten, 1],
    [bankMcq, 0],
  ] as const) {
    await openAs(page, 'student', ['course', { id }]);
    // Waited for first, because a count of 0 would also hold on a page that hasn't loaded. The
    // folder is for the written part, hence 1 there and 0 for the MCQ course.
    await expect(page.getByText('কোর্সের ফোল্ডার')).toBeVisible();
    await expect(page.getByRole('button', { name: /পিডিএফ ও নোট/ })).toHaveCount(count);
  }

  // Copied once, though its answer is lost; the folders are those of the course that is chosen.
  await at(desk, `material-${file.id}`).getByRole('button', { name: 'আরও' }).click();
  await entry(desk, 'অন্য ফোল্ডারে কপি').click();
  await dialog(desk)
    .getByRole('button', { name: /^কোন কোর্সে/ })
    .click();
  await entry(desk, 'প্রাথমিক শিক্ষক নিয়োগ — মডেল টেস্ট').click();
  await dialog(desk)
    .getByRole('button', { name: /^কোন ফোল্ডারে/ })
    .click();
  await entry(desk, 'লেকচার-শিট').click();
  faults.next(`POST /admin/courses/${bank}/materials/${file.id}/move`, { cut: 'reply' });
  await button(desk, 'কপি করুন').click();
  await expect(dialog(desk)).toBeHidden();
  const copies = world.materials.filter(({ title }) => title === file.title);
  // The original comes first and one copy follows; copying twice would give three entries.
  expect(copies.map(({ courseId }) => courseId)).toEqual([bank, primary]);

  await at(desk, `folder-${folders[0]!.id}`)
    .getByRole('button', { name: 'ফোল্ডার', exact: true })
    .click();
  await entry(desk, 'ফোল্ডার মুছুন').click();
  await expect(dialog(desk)).toContainText('১টি ফাইল মুছবে না');
  await dialog(desk).getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(message(desk)).toHaveText('ফোল্ডার মুছে ফেলা হয়েছে');
  // Deleting the folder leaves the file in the course, with no folder.
  expect(file.folderId).toBeNull();
  // The fault below takes the next matching request, so the refresh after the deletion has to be
  // over by now.
  await upToDate(desk);

  // What could not be had is not taken for empty.
  faults.next(`GET /admin/courses/${bank}/materials`, {
    status: 503,
    reply: { message: 'পরে আসুন।' },
  });
  await desk.reload();
  await expect(desk.getByText('পরে আসুন।')).toBeVisible();
  await button(desk, 'আবার চেষ্টা').click();
  await expect(at(desk, `material-${file.id}`)).toBeVisible();
  await expect(button(desk, 'নতুন পরীক্ষা')).toBeVisible();

  // Without the exams the rest stays usable.
  faults.next('GET /admin/courses', { status: 503, reply: { message: 'পরে আসুন।' } });
  await desk.reload();
  await expect(desk.getByText('পরে আসুন।')).toBeVisible();
  await expect(button(desk, 'নতুন পরীক্ষা')).toBeHidden();
  // The files come by a request of their own, so their switch works while the exams are missing;
  // using it also brings the exams back.
  await at(desk, `material-${file.id}`).getByRole('switch').click();
  await expect.poll(() => file.isVisible).toBe(false);
  await expect(button(desk, 'নতুন পরীক্ষা')).toBeVisible();
});
