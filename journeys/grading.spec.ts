/*
 * Lets a teacher mark handed-in scripts in the browser and compares the page with what reaches the
 * backend's world. `openAnswers` prepares two students with two questions each and hands back the
 * first script, whose record the tests later inspect directly. `draw` leaves one pen stroke on
 * whichever page is uncovered. One test follows the keys and the order of requests, the other the
 * full window and the return of a script.
 */
import type { Page } from '@playwright/test';
import {
  addChecking,
  addScript,
  addWrittenExam,
  type Backend,
  expect,
  holdBack,
  message,
  openAs,
  staysOpen,
  test,
} from './kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

/** Two students have handed in, and each answer is marked by itself. Opens the exam for its teacher. */
async function openAnswers(page: Page, { world }: Backend) {
  const prompts = ['পদ্মা সেতু', 'নদী'].map((prompt) => ({ prompt, marks: 10 }));
  const exam = addWrittenExam(world, { title: 'রচনা' }, { questions: prompts });
  addChecking(world, exam, { by: 'ANSWER' });
  // The later student gets the later time, now + 2 against now + 1, so the queue has a definite
  // order and `first` is the script that is marked first.
  const [first] = [1, 2].map((student) =>
    addScript(world, exam, student, {
      pages: 2,
      status: 'SUBMITTED',
      submittedAt: world.now() + student,
    }),
  );
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: 'কোর্সের বাইরের পরীক্ষা' }).click();
  await page.getByRole('button', { name: 'রচনা জমা 2' }).click();
  return first!;
}

/** A short line on the page that is seen. */
async function draw(page: Page) {
  // Other pages can lie covered in the document, so the selector leaves out areas inside a covered
  // part.
  const area = page.locator('.marker-area:not([data-covered] *)');
  // A trial click presses nothing but waits until the area is steady and can be reached; measured
  // sooner, its box might still be moving.
  await area.click({ trial: true });
  await page.keyboard.press('p');
  const room = (await area.boundingBox())!;
  const [x, y] = [room.x + 60, room.y + room.height * 0.6];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // The steps put moves in between, so the stroke is a line and not a jump from one point to
  // another.
  await page.mouse.move(x + 60, y + 10, { steps: 5 });
  await page.mouse.up();
}

test('a teacher marks one answer after the other, with pen and keys @core', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const first = await openAnswers(page, backend);

  // Photos of the second script are on their way before it is asked for.
  const photos = new Set<string>();
  page.on('requestfinished', (request) => {
    if (request.url().includes('/kept-files/')) photos.add(request.url());
  });
  // Paths are kept in the order of sending, which is what later proves that the ink left before
  // the marks.
  const sent: string[] = [];
  page.on('request', (request) => {
    if (request.method() !== 'GET') sent.push(new URL(request.url()).pathname);
  });
  await page.getByRole('button', { name: /প্রশ্ন 1 · 10 নম্বর/ }).click();
  const photo = page.locator('.page-photo');
  await expect(photo).toBeVisible();
  // Two photos belong to the two pages of the open script, so a third must have been fetched
  // ahead.
  await expect.poll(() => photos.size).toBe(3);
  // From here on a photo that is asked for never gets a reply. Whatever the next script shows must
  // have been loaded by now.
  await page.route('**/kept-files/**', () => {});

  await page.keyboard.press('Enter');
  await expect(message(page)).toHaveText('আগে নম্বর বেছে নিন।');
  // A digit key is not the mark itself: 4 picks the choice of 6 here.
  await page.keyboard.press('4');
  const marks = at(page, 'mark-choice');
  await expect(marks.locator('[aria-pressed=true]')).toHaveText('6');

  // In a field keys are letters.
  await page.getByLabel('মন্তব্য (ঐচ্ছিক)').click();
  // The 1 must land in the comment without changing the chosen mark, and Enter in the field must
  // not send the marks.
  await page.keyboard.type('1 ভালো');
  await page.keyboard.press('Enter');
  await expect(marks.locator('[aria-pressed=true]')).toHaveText('6');
  await page.getByRole('button', { name: 'তথ্যে ভুল' }).click();

  // Whoever turns the pages by their numbers has the keys for the page still. Ink that is still wet goes
  // before the marks.
  await at(page, 'page-chip-1').click();
  await at(page, 'page-chip-0').click();
  await draw(page);
  // Pressed straight after the stroke, before its ink can be counted on to have been saved.
  await page.keyboard.press('Enter');

  await expect(page.locator('.grading').getByText('রাকিব হাসান')).toBeVisible();
  await expect(photo, 'it was there already').toBeVisible();
  await expect(marks.locator('[aria-pressed=true]')).toHaveCount(0);
  // The first two writes to the checker are taken by position, so a mark sent ahead of the ink
  // would fail the next line.
  const [ink, mark] = sent.filter((path) => path.includes('/checker/'));
  expect(ink).toContain('/annotations');
  expect(mark).toMatch(/answers\/\d+\/mark$/);
  // Only one of the script's two answers has marks so far, which is why this finds the right piece
  // without naming a question.
  const piece = world.pieces.find(({ scriptId, marks }) => scriptId === first.id && marks !== null);
  expect(piece).toMatchObject({ marks: 6, comment: '1 ভালো', chips: ['তথ্যে ভুল'] });
  const drawn = world.scriptPages.find(({ scriptId }) => scriptId === first.id);
  expect(drawn?.annotations?.strokes).toHaveLength(1);

  // A mark of nothing is a mark, also with the hand on the page.
  await expect(at(page, 'ink-tool-pen')).toHaveAttribute('aria-pressed', 'true');
  // Zero must count as chosen and not as missing; otherwise Enter would ask for a mark again.
  await page.keyboard.press('0');
  await page.keyboard.press('Enter');
  await expect(page.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
  // Both students' answers to question 1 are marked now, so there is nothing left to start.
  await expect(page.getByRole('button', { name: /প্রশ্ন 1 · 10 নম্বর/ })).toBeDisabled();
});

test('a page is drawn on over the whole window, and a bad scan goes back to its student', async ({
  page,
  backend,
}) => {
  const first = await openAnswers(page, backend);
  await page.getByRole('button', { name: 'যেকোনো প্রশ্ন থেকে শুরু করুন' }).click();
  await at(page, 'page-fullscreen').click();
  await expect(page.getByText('খাতা — পাতা ১ / ২')).toBeVisible();
  await draw(page);
  await page.getByRole('button', { name: 'পরের পাতায় যান' }).click();
  await page.getByRole('button', { name: 'বন্ধ করুন' }).click();
  // The page turned to in the full window is the one shown after closing it.
  await expect(at(page, 'page-label')).toHaveText('পাতা ২ / ২');
  await expect(at(page, 'pages-seen')).toHaveText('১/২ দেখা');
  await at(page, 'page-chip-0').click();
  // The stroke was drawn in the full window and must belong to the first page, once.
  await expect(page.locator('.page-ink-pens path')).toHaveCount(1);

  // What was typed stays for another try.
  await page.getByRole('button', { name: 'খাতা ফেরত দিন' }).click();
  await page.getByLabel('কারণ').fill('নিচের অংশ কাটা');
  const paths = '**/checker/submissions/*/return';
  await page.route(paths, (route) => route.abort());
  await page.getByRole('button', { name: 'ফেরত পাঠান' }).click();
  await expect(message(page)).toContainText('সংযোগ');
  await page.unroute(paths);
  // The request is held so that there is a moment in which the dialog can be tried while the
  // return is under way; `goOn` lets it through.
  const goOn = await holdBack(page, `/checker/submissions/${first.id}/return`);
  await page.getByRole('button', { name: 'ফেরত পাঠান' }).click();
  await staysOpen(page);
  goOn();
  await expect(message(page)).toHaveText('খাতাটি ফেরত পাঠানো হয়েছে।');
  await expect(page.locator('.grading').getByText('রাকিব হাসান')).toBeVisible();
  expect(first).toMatchObject({ status: 'RETURNED', returnedReason: 'নিচের অংশ কাটা' });

  await message(page).click();
  await page.getByRole('button', { name: 'তালিকায় ফিরুন' }).click();
  // Two students with two answers each made four; the returned script takes its two out of the
  // list.
  await expect(page.getByText('মোট 2 টি উত্তর')).toBeVisible();
});
