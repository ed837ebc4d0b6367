/*
 * Plays through the practice screen as it is reached from the notebook of wrong answers, from a
 * topic and directly. shortExam first cuts the world down to one exam of two questions with known
 * words, so that cards, counts and scores can be named exactly. The tests then change the
 * backend's state or let a request fail between two presses, and check both the screen and the
 * world afterwards. The digits in a submit button are the questions answered and the questions
 * asked.
 */
import type { Page } from '@playwright/test';
import { choose, sitExam } from './exam';
import {
  addExam,
  type Backend,
  expect,
  home,
  message,
  openAs,
  signIn,
  test,
  upToDate,
} from './kelvano';
import { sit } from './result';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const card = (page: Page, stem: string) => page.getByRole('article').filter({ hasText: stem });

/** An exam of two questions, the only one that was ever taken. */
function shortExam({ world }: Backend) {
  world.attempts = [];
  const parts = [{ subject: 'বাংলা' as const, count: 2 }];
  const exam = addExam(world, { title: 'ছোট পরীক্ষা', parts, solutionsPublic: true });
  const questions = exam.questionIds.map((id) => world.questions.find((one) => one.id === id)!);
  // The questions are changed in place, so the world itself holds the new words. There are as many
  // letters as questions, and a higher count above would need more of them. The second option is
  // the right one: question 7 gets the options 70 and 71, of which 71 is correct.
  for (const [at, question] of questions.entries()) {
    question.stem = `প্রশ্ন নম্বর ${'কখ'[at]}`;
    question.options = ['ভুল', 'ঠিক'].map((text, place) => ({
      id: question.id * 10 + place,
      text,
      isCorrect: place === 1,
    }));
  }
  return exam;
}

test('a wrong answer is asked again until it is right', async ({ page, backend }) => {
  const exam = shortExam(backend);
  // The second question is kept from the start, so that after the practice one card shows a
  // bookmark and the other does not.
  backend.world.bookmarks = [{ id: 1, personId: 1, questionId: exam.questionIds[1]! }];
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  await choose(page, 2, 1);
  await button(page, /^জমা দিন/).click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন', exact: true }).click();
  await expect(heading(page, 'ফলাফল')).toBeVisible();
  await page.goBack();
  await expect(home(page)).toBeVisible();

  await page.getByLabel('মেনু').click();
  await page.getByRole('dialog').getByRole('button', { name: 'ভুল খাতা' }).click();
  await expect(heading(page, 'ভুল খাতা (২)')).toBeVisible();
  await page.getByRole('button', { name: 'ছোট পরীক্ষা' }).click();
  await expect(card(page, 'প্রশ্ন নম্বর ক').getByText('আপনার উত্তর')).toBeVisible();
  await button(page, 'ভুল দাগানো ২').click();
  await button(page, 'ভুলের উপর আবার পরীক্ষা দিন').click();

  // Named after the answers they are about to get, as both were answered wrongly in the exam.
  const [right, wrong] = [card(page, 'প্রশ্ন নম্বর ক'), card(page, 'প্রশ্ন নম্বর খ')];
  await right.getByRole('button', { name: 'ভুল' }).click();
  // The second choice replaces the first, so the card counts as right and the score becomes 1 of
  // 2.
  await right.getByRole('button', { name: 'ঠিক' }).click();
  await wrong.getByRole('button', { name: 'ভুল' }).click();
  // The first submit fails, and the answers must survive it: the button still reads 2/2 and the
  // second press sends them.
  backend.faults.next('/attempt', { status: 500, reply: { message: 'একটু পরে।' } });
  await button(page, 'জমা দিন (2/2)').click();
  await expect(message(page)).toHaveText('একটু পরে।');
  await button(page, 'জমা দিন (2/2)').click();
  await expect(page.getByText('স্কোর 1 / 2')).toBeInViewport();
  await expect(button(page, /^জমা দিন/)).toBeHidden();
  await expect(right.getByRole('button', { name: 'বুকমার্ক', exact: true })).toBeVisible();
  await expect(wrong.getByRole('button', { name: 'বুকমার্কড' })).toBeVisible();
  await page.goBack();

  // Going back must show the notebook without the question now answered rightly, with the chosen
  // filter still pressed.
  await expect(heading(page, 'ভুল খাতা (১)')).toBeVisible();
  await expect(button(page, 'ভুল দাগানো ১')).toHaveAttribute('aria-pressed', 'true');
  await expect(card(page, 'প্রশ্ন নম্বর ক')).toHaveCount(0);
});

test('a kept question is not lost by keeping it again, and goes when it is taken out', async ({
  page,
  backend,
}) => {
  const exam = shortExam(backend);
  sit(backend, exam, 2, 0);
  const { world, faults } = backend;
  world.bookmarks = [{ id: 1, personId: 1, questionId: exam.questionIds[0]! }];
  const topic = world.questions.find(({ id }) => id === exam.questionIds[0])!.topicId;
  // The other questions of the topic go, so that those left in it all belong to the exam.
  world.questions = world.questions.filter(
    ({ id, topicId }) => topicId !== topic || exam.questionIds.includes(id),
  );
  // Two screens are opened, the practice above the bookmarks, which is why going back leads to the
  // list.
  await openAs(page, 'student', ['bookmarks'], ['practice', { title: 'ঝালাই', topic }]);
  await expect(card(page, 'প্রশ্ন নম্বর ক')).toBeVisible();
  // Without the ids the card cannot know that the question is kept and offers to keep it. That
  // press must neither add a second entry nor take out the first, so the world still holds exactly
  // one.
  faults.next('/bookmarks/ids', { status: 500, reply: {} });
  await button(page, /^জমা দিন/).click();
  await card(page, 'প্রশ্ন নম্বর ক').getByRole('button', { name: 'বুকমার্ক', exact: true }).click();
  await expect(message(page)).toHaveText('বুকমার্কে যোগ হয়েছে');
  expect(world.bookmarks).toHaveLength(1);

  await page.goBack();
  await expect(heading(page, 'বুকমার্ক (1)')).toBeVisible();
  await button(page, 'বুকমার্কড').click();
  await expect(page.getByText('কোনো বুকমার্ক নেই।')).toBeVisible();
  expect(world.bookmarks).toEqual([]);
});

test('the answers of a practice outlive the end of the session', async ({ page, backend }) => {
  const exam = shortExam(backend);
  sit(backend, exam, 0, 2);
  await openAs(page, 'student', ['practice', { title: 'ভুল', mq: true }]);
  const right = card(page, 'প্রশ্ন নম্বর ক').getByRole('button', { name: 'ঠিক' });
  await right.click();
  await upToDate(page);
  // Emptied in place, which ends the session on the backend while the page still shows the
  // practice. The next submit is what runs into it.
  backend.world.sessions.length = 0;
  await button(page, 'জমা দিন (1/2)').click();
  await expect(button(page, 'লগইন করুন')).toBeVisible();
  await signIn(page, 'student');
  // The choice made before the login is still pressed, and the submit counts it. The question left
  // open earns nothing, hence 1 of 2.
  await expect(right).toHaveAttribute('aria-pressed', 'true');
  await button(page, 'জমা দিন (1/2)').click();
  await expect(page.getByText('স্কোর 1 / 2')).toBeVisible();
});
