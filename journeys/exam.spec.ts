/*
 * Takes a student through an exam on the page, and then reads in backend.world what really arrived
 * there. The world is live: tests add exams to it, move an attempt's end or empty its sessions,
 * and the page meets the change at its next request. backend.faults spoils coming requests to one
 * path, so it has to be set before the step that sends them. The count in the button that hands
 * in, such as 2/10, shows how many answers the page holds; an exam made without options has ten
 * questions here.
 */
import type { Page } from '@playwright/test';
import { choose, question, reopen, sitExam } from './exam';
import {
  addExam,
  comeBack,
  expect,
  holdBack,
  home,
  message,
  open,
  openAs,
  signIn,
  test,
} from './kelvano';

const HAND_IN = 'জমা দিন';
const GO_BACK = 'ফিরে যান';

/**
 * A plain string matches any part of a name, in contrast to inDialog below.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Exact, because “ফিরে যান” is also the end of “পরীক্ষায় ফিরে যান”, the button that does the
 * opposite.
 */
const inDialog = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true });
const arrived = (page: Page) => page.getByRole('heading', { name: 'ফলাফল', exact: true });

test('answers survive a restart and a dead line, and arrive @core', async ({ page, backend }) => {
  const exam = addExam(backend.world);
  await sitExam(page, exam.id);
  await choose(page, 1, 2);
  await choose(page, 2, 1);
  // A question that is set aside has no answer, so the count stays at 2 and the dialog below
  // counts it among the 8 empty ones.
  await question(page, 3).getByRole('button', { name: 'বাকি রাখুন' }).click();
  await expect(button(page, `${HAND_IN} (2/10)`)).toBeVisible();
  await reopen(page);
  await expect(message(page)).toContainText('আগের বসার 2টি উত্তর ফিরিয়ে আনা হয়েছে');
  await expect(question(page, 3).getByRole('button', { name: 'বাকি রাখা হয়েছে' })).toBeVisible();

  // Only the next submission is cut. The paper stays open after it, takes a third answer, and goes
  // out with all three at the second try.
  backend.faults.next(`/exam-events/${exam.id}/submit`, { cut: true });
  await button(page, `${HAND_IN} (2/10)`).click();
  await expect(page.getByRole('dialog')).toContainText(
    'উত্তর দিয়েছেন 2/10। 8 টি খালি। ভুল উত্তরে 0.25 নেগেটিভ মার্ক।',
  );
  await inDialog(page, HAND_IN).click();
  await expect(message(page)).toContainText('আপনার উত্তরগুলো সংরক্ষিত আছে');
  await choose(page, 3, 1);
  await button(page, `${HAND_IN} (3/10)`).click();
  await inDialog(page, HAND_IN).click();
  await expect(arrived(page)).toBeVisible();
  // The notice about kept answers must not outlive the arrival.
  await expect(message(page).getByText('সংরক্ষিত আছে')).toHaveCount(0);
  const [attempt] = backend.world.attempts.slice(-1);
  expect(Object.keys(attempt!.answers)).toHaveLength(3);
  expect(attempt).toMatchObject({ submittedBy: 'HAND' });
});

test('when the time is over the paper goes out by itself', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world).id);
  await choose(page, 1, 1);
  const attempt = backend.world.attempts.at(-1)!;
  // This is the world's own attempt, not a copy, so the exam now ends in three seconds. The page
  // is opened again to learn of it, and the same object shows below how the paper came in.
  attempt.endsAt = Date.now() + 3000;
  await reopen(page);
  await expect(arrived(page)).toBeVisible();
  expect(attempt).toMatchObject({ submittedBy: 'TIME' });
  expect(Object.keys(attempt.answers)).toHaveLength(1);
});

test('the way back asks first, and hands the paper in', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world).id);
  await choose(page, 1, 1);
  // The first step back opens the question, the second only closes it again. The button on the
  // page then asks the same, once to stay and once to leave.
  await page.goBack();
  await expect(page.getByRole('dialog')).toContainText('উত্তর দিয়েছেন 1/10। এখনো 9 টি খালি।');
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByLabel(GO_BACK).click();
  await inDialog(page, 'পরীক্ষা চালিয়ে যান').click();
  await choose(page, 2, 1);
  await page.getByLabel(GO_BACK).click();
  await inDialog(page, 'খাতা জমা দিয়ে বের হন').click();
  await expect(arrived(page)).toBeVisible();
  expect(backend.world.attempts.at(-1)).toMatchObject({ submittedBy: 'EXIT' });
  // The page below has such a button too, and the last one belongs to the page on top.
  await button(page, GO_BACK).last().click();
  await expect(home(page)).toBeVisible();
});

test('who does not accept the rules leaves, and no attempt begins', async ({ page, backend }) => {
  // The world may hold attempts from the start, so the number is compared and not expected to be
  // 0.
  const before = backend.world.attempts.length;
  await openAs(page, 'student', ['exam', { id: addExam(backend.world).id }]);
  await inDialog(page, GO_BACK).click();
  await expect(page.getByRole('dialog')).toContainText('প্রশ্ন লোড হয়নি');
  await inDialog(page, 'পর্দায় থাকুন').click();
  await expect(page.getByText('পরীক্ষার নিয়মে সম্মতি দেওয়া হয়নি।')).toBeVisible();
  // No questions were loaded, so the count in the label is left open.
  await expect(button(page, /^জমা দিন/)).toBeDisabled();
  await button(page, GO_BACK).last().click();
  await expect(home(page)).toBeVisible();
  expect(backend.world.attempts).toHaveLength(before);
});

test('what fails in one question takes nothing else along, and is drawn anew', async ({
  page,
  backend,
}) => {
  await sitExam(page, addExam(backend.world).id);
  await choose(page, 1, 1);
  // A browser that translates the page or an extension takes pieces away, which the next change misses.
  await question(page, 2)
    .locator('[aria-pressed]')
    .first()
    .evaluate((option) => option.remove());
  // The change of view makes the page draw question 2 again, where an element is now missing. Only
  // this card may fail: question 3 still takes an answer, the way back still asks, and after the
  // retry the count is 3 with the answer from before.
  await button(page, 'OMR ভিউ').click();
  const again = question(page, 2).getByRole('button', { name: 'আবার চেষ্টা করুন' });
  await expect(again).toBeVisible();
  await choose(page, 3, 1);
  await page.goBack();
  await inDialog(page, 'পরীক্ষা চালিয়ে যান').click();
  await again.click();
  await choose(page, 2, 1);
  await expect(button(page, `${HAND_IN} (3/10)`)).toBeVisible();
});

test('who declines the rules of an exam that runs finds back into it', async ({
  page,
  backend,
}) => {
  await sitExam(page, addExam(backend.world).id);
  await choose(page, 1, 1);
  // Opens the page anew without accepting the rules, unlike reopen.
  await open(page);
  await inDialog(page, GO_BACK).click();
  await expect(page.getByRole('dialog')).toContainText('আর 10 মিনিট বাকি। এই ডিভাইসে আপনার 1 টি উত্তর');
  await inDialog(page, 'পরীক্ষায় ফিরে যান').click();
  // The earlier answer and this one make 2/10, so the way back led into the same attempt.
  await choose(page, 2, 1);
  await expect(button(page, `${HAND_IN} (2/10)`)).toBeVisible();
});

test('an exam comes back in a few seconds, though nobody says who is signed in, nor its rules', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world);
  // Has to come before the page loads, or its timers would run on the real clock.
  await page.clock.install();
  // The replies are never let go in this test, so the rules have to appear without them.
  await holdBack(page, '/me', `/exam-events/${exam.id}/rules`);
  await comeBack(page, 'student', { spots: [['exam', { id: exam.id }]] });
  const rules = page.getByRole('dialog', { name: 'পরীক্ষার নিয়ম' });
  // Up to 15 seconds pass on the page's clock, one at a time, so that replies and drawing get
  // their turn in between. isVisible does not wait, so the loop ends as soon as the dialog is
  // there.
  for (let second = 0; second < 15 && !(await rules.isVisible()); second++) {
    await page.clock.runFor(1000);
  }
  await expect(rules).toBeVisible();
});

test('two people who share a phone each find their own answers in an exam', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world);
  // Only the phone has them.
  faults.next(`/exam-events/${exam.id}/autosave`, { cut: true, times: 20 });
  // The counts tell whose answers come back: the student leaves 2, the second student starts at 0
  // and leaves 1, then each finds 2 and 1 again. A shared store would show 3.
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  await choose(page, 2, 1);
  await sitExam(page, exam.id, 'second student');
  await expect(button(page, `${HAND_IN} (0/10)`)).toBeVisible();
  await choose(page, 3, 1);
  await sitExam(page, exam.id);
  await expect(button(page, `${HAND_IN} (2/10)`)).toBeVisible();
  await sitExam(page, exam.id, 'second student');
  await expect(button(page, `${HAND_IN} (1/10)`)).toBeVisible();
});

test('a paper that arrived unheard is in, and its student reads so on a dead line', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world, { maxAttempts: 3 });
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  // Here the paper gets through and only the reply is lost, twice. The page has to find out that
  // it is in, and the single attempt at the end shows that sending again made no second one.
  faults.next(`/exam-events/${exam.id}/submit`, { cut: 'reply', times: 2 });
  // Keeps the result page from its analysis, so that it can say no more than that the paper is in.
  // Once the route is gone, the retry loads the rest.
  await page.route('**/analysis', (route) => route.abort());
  await button(page, `${HAND_IN} (1/10)`).click();
  await inDialog(page, HAND_IN).click();
  await expect(arrived(page)).toBeVisible();
  await expect(page.getByText('আপনার খাতা জমা হয়েছে।')).toBeVisible();
  await page.unroute('**/analysis');
  await button(page, 'আবার চেষ্টা').click();
  await expect(page.getByText('টপিকভিত্তিক বিস্তারিত বিশ্লেষণ')).toBeVisible();
  expect(world.attempts.filter(({ examId }) => examId === exam.id)).toHaveLength(1);
});

test('a capture that the phone notices cancels the paper', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world).id);
  await choose(page, 1, 1);
  // No browser sends this event by itself. An Event takes no fields of its own, so method is put
  // onto it afterwards.
  await page.evaluate(() =>
    dispatchEvent(Object.assign(new Event('kelvano/exam_guard'), { method: 'onScreenCapture' })),
  );
  await expect(page.getByRole('dialog')).toContainText('খাতা বাতিল');
  // The answer given before the capture is still in the attempt.
  expect(Object.keys(backend.world.attempts.at(-1)!.answers)).toHaveLength(1);
  await inDialog(page, 'বুঝেছি').click();
  await expect(home(page)).toBeVisible();
});

test('an expired session leads back to the exam, but nobody else into it', async ({
  page,
  backend,
}) => {
  const exam = addExam(backend.world);
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  const expire = async () => {
    // Empties the array in place, so everyone who holds it sees no session. The page notices only
    // at its next request, which is the submission.
    backend.world.sessions.length = 0;
    await button(page, /^জমা দিন/).click();
    await inDialog(page, HAND_IN).click();
    await expect(button(page, 'লগইন করুন')).toBeVisible();
  };
  await expire();
  await signIn(page, 'student');
  await expect(question(page, 1).locator('[aria-pressed=true]')).toBeVisible();

  await expire();
  // Somebody else signs in where the student was sent out, and must neither see the exam nor hand
  // in the open attempt.
  await signIn(page, 'second student');
  await expect(page.getByRole('heading', { name: 'রাকিব হাসান' })).toBeVisible();
  expect(backend.world.attempts.at(-1)).toMatchObject({ submittedAt: null });
  await expect(question(page, 1)).toBeHidden();
});

test('sections come one after the other', async ({ page, backend }) => {
  // Questions are numbered through all sections: 1 and 2 are in the first, 3 and 4 in the second.
  const exam = addExam(backend.world, {
    isSectional: true,
    parts: [
      { subject: 'বাংলা', count: 2, durationMins: 3 },
      { subject: 'গণিত', count: 2, durationMins: 5 },
    ],
  });
  await sitExam(page, exam.id);
  await expect(page.getByRole('heading', { name: 'বাংলা (1/2)' })).toBeVisible();
  // The timer may have left 03:00 by the time it is read, so 02 is right as well. In the second
  // section the same goes for 05 and 04.
  await expect(page.getByRole('timer')).toHaveText(/^0[23]:/);
  await button(page, 'পরবর্তী সেকশন').click();
  await inDialog(page, 'হ্যাঁ').click();
  await expect(page.getByRole('heading', { name: 'গণিত (2/2)' })).toBeVisible();
  await expect(page.getByRole('timer')).toHaveText(/^0[45]:/);
  await expect(question(page, 1)).toContainText('এই সেকশন এখন বন্ধ');
  await choose(page, 3, 1);
  await expect(question(page, 3)).toContainText('উত্তর চূড়ান্ত হয়েছে');
  await expect(button(page, 'পরবর্তী সেকশন')).toBeHidden();
});
