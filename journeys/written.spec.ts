/*
 * Takes a student through written exams: starting, running out of time, handing in, and reaching
 * them from a result or the sidebar. The timed tests move two clocks, `world.now` for the backend
 * and the installed clock for the browser, and these have to agree for the client to show the
 * right state. Photos and extra minutes are put straight into `world`, as if they had come from
 * elsewhere while the page was open.
 */
import {
  addExam,
  addPages,
  addPaperFile,
  addWrittenExam,
  addWrittenPart,
  expect,
  handIn,
  message,
  openAs,
  printedPage,
  startAttempt,
  test,
} from './kelvano';

const MINUTE = 60_000;

test('a student writes against the clock and hands the script in @core', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'বাংলা রচনা', durationMins: 30 }, { graceMins: 10 });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  // Installed before the app opens, so that its timers and dates run on this clock from the start.
  await page.clock.install();
  /** For the backend and the device alike. */
  const pass = async (minutes: number) => {
    // Wraps the clock as it stands, so the calls add up: 31 minutes and later 71 leave the backend
    // 102 minutes ahead.
    const before = world.now;
    world.now = () => before() + minutes * MINUTE;
    await page.clock.fastForward(minutes * MINUTE);
  };
  await openAs(page, 'student', ['writtenlist']);
  await page.getByRole('button', { name: 'বাংলা রচনা' }).click();
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  await expect(page.getByText('পরীক্ষা চলছে — শেষ হতে বাকি').last()).toBeAttached();
  // The newest script is the one that pressing the start button has just made.
  const script = world.scripts.at(-1)!;
  expect(script).toMatchObject({ examId: exam.id, status: 'DRAFT' });

  addPages(world, script, 2);
  // Writing ends after 30 minutes and the grace after 40. At 31 the paper is closed, but photos
  // can still be handed in.
  await pass(31);
  await expect(message(page)).toContainText('লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে।');
  await expect(page.locator('[data-key=written-paper-gone]')).toBeVisible();
  await expect(page.locator('[data-key=written-clock]')).toContainText('খাতার ছবি জমা দিন');

  await page.getByRole('button', { name: 'খাতা জমা দিন (2 টি ছবি)' }).click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  await expect(page.getByText('জমা হয়েছে', { exact: true })).toBeVisible();
  await expect(page.locator('[data-key=written-submit], [data-key=written-clock]')).toHaveCount(0);
  expect(script.status).toBe('SUBMITTED');

  // Somebody without a photo hears that the time is over.
  const other = addWrittenExam(world, {}, { graceMins: 10 });
  await openAs(page, 'student', ['written', { id: other.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  await expect(page.locator('[data-key=written-submit]')).toBeVisible();
  await pass(71);
  await expect(page.locator('[data-key=written-closed-note]')).toBeVisible();
  await expect(page.locator('[data-key=written-submit]')).toHaveCount(0);
});

test('minutes given to who writes count, though the line breaks at the old end', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, { durationMins: 30 }, { graceMins: 10 });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  await page.clock.install();
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const clock = page.locator('[data-key=written-clock]').last();
  await expect(clock).toContainText('পরীক্ষা চলছে');
  const script = world.scripts.at(-1)!;
  // The end moves from 30 to 45 minutes in the backend alone. The open page still counts towards
  // the old one and has to find out by asking.
  script.endsAt = script.startedAt + 45 * MINUTE;
  const before = world.now;
  // The backend goes first, because the timers that fire during the fast forward may ask it for
  // the time left.
  world.now = () => before() + 31 * MINUTE;
  // The first request for the exam is cut off, so a client that gave up after one failure would
  // end the exam at minute 30. The message names the difference, 45 less 30.
  faults.next(`GET /written/${exam.id}`, { cut: true });
  await page.clock.fastForward(31 * MINUTE);
  await expect(message(page)).toHaveText('পরীক্ষার সময় ১৫ মিনিট বাড়ানো হয়েছে।');
  await expect(clock).toContainText('পরীক্ষা চলছে');
});

test('the result of an exam with a written part leads there', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world);
  addWrittenPart(world, exam);
  const taker = { personId: 1, guestId: null };
  startAttempt(world, exam, taker);
  // An empty set of answers is enough here, as the test needs an attempt that is over and not a
  // score.
  handIn(world, exam, taker, {});
  await openAs(page, 'student', ['result', { id: exam.id }]);
  await page.getByRole('button', { name: 'লিখিত অংশে যান' }).click();
  await expect(page.getByRole('heading', { name: 'পরীক্ষা শুরু করুন' })).toBeVisible();

  // One that is only written has no other page.
  const written = addWrittenExam(world, { title: 'শুধু লিখিত' });
  await openAs(page, 'student', ['result', { id: written.id }]);
  await expect(page.getByRole('heading', { name: 'শুধু লিখিত' })).toBeVisible();
});

test('beside the sidebar an exam still takes the whole window, and opens again after a restart', async ({
  page,
  backend: { world },
}) => {
  addWrittenExam(world, { title: 'বাংলা রচনা' });
  await page.setViewportSize({ width: 1280, height: 800 });
  await openAs(page, 'student');
  const place = page.getByRole('navigation').getByRole('button', { name: 'লিখিত পরীক্ষা' });
  await place.click();
  await page.getByRole('button', { name: 'বাংলা রচনা' }).click();
  const start = page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' });
  await expect(start).toBeVisible();
  // The sidebar's entry is hidden while the exam has the window. It is looked for again at the
  // end, when going back must restore it even after the reload.
  await expect(place).toBeHidden();
  await page.reload();
  await expect(start).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(place).toBeVisible();
});
