/*
 * Checks the tutor's chat from a wrong answer onward, its absence while locked, and the road map's
 * links to other pages. The tests arrange and inspect the backend through `world`, make a request
 * fail with `faults`, and use `holdBack` to keep an answer waiting until the returned function is
 * called. That makes states visible that would otherwise pass too quickly to check.
 */
import type { Page } from '@playwright/test';
import { expect, holdBack, home, message, openAs, test } from './kelvano';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test('who got a question wrong asks the tutor why, and goes on asking', async ({
  page,
  backend,
}) => {
  const { world, faults } = backend;
  const topic = world.topics.find(({ name }) => name === 'সমাস')!.id;
  const [question] = world.questions.filter(({ topicId }) => topicId === topic);
  // One question of the topic stays, so the practice can show no other, and its explanation can be
  // looked for in the tutor's answer later.
  world.questions = world.questions.filter((one) => one.topicId !== topic || one === question);
  const locks = await holdBack(page, '/app-locks');
  await openAs(page, 'student', ['practice', { title: 'সমাস', topic }]);
  await button(page, /^জমা দিন/).click();
  await expect(button(page, 'বুকমার্ক')).toBeVisible();
  // The bookmark button is awaited first, since a hidden tutor button would prove nothing before
  // the result is shown.
  await expect(button(page, 'AI টিউটর')).toBeHidden();
  locks();
  await button(page, 'AI টিউটর').click();

  const box = page.getByLabel('আপনার প্রশ্ন লিখুন…');
  const said = page.getByRole('log').locator('> *');
  await expect(box).toHaveValue('এই প্রশ্নটির সঠিক উত্তর কেন — বুঝিয়ে দিন।');
  // The first question is only filled in. Nothing is sent until the student presses the button.
  await expect(said).toHaveCount(0);
  faults.next('/tutor/ask', { status: 503, reply: { message: 'একটু পরে আসুন।' } });
  await button(page, 'পাঠান').click();
  await expect(said.last()).toHaveText('⚠️ টিউটর এখন উত্তর দিতে পারছে না।\n(একটু পরে আসুন।)');

  const answer = await holdBack(page, '/tutor/ask');
  await box.fill('কেন?');
  await box.press('Enter');
  await expect(box).toHaveValue('');
  await expect(page.getByText('টিউটর ভাবছে…')).toBeVisible();
  // The first answer is still held back, so Enter must neither send this text nor clear it.
  await box.fill('আরও বলুন');
  await box.press('Enter');
  await expect(box, 'one question at a time').toHaveValue('আরও বলুন');
  answer();
  await expect(said.last()).toContainText(question!.explanation);
  await expect(page.getByText('টিউটর ভাবছে…')).toBeHidden();

  // The phone's keyboard leaves little room, and the newest words stay in it.
  await page.setViewportSize({ width: 360, height: 300 });
  await box.press('Enter');
  // Three questions with a reply each make six: the one that failed and its notice, then two that
  // were answered.
  await expect(said).toHaveCount(6);
  const foot = page.getByText('কোথাও আটকে গেলে').or(page.getByText('আরেকটু খুলে লিখুন')).last();
  await expect(foot).toBeInViewport();
  await expect(box).toBeInViewport({ ratio: 1 });
  // The failed question and its notice are not kept by the backend, so four of the six entries
  // remain.
  expect(world.tutorThreads).toMatchObject([{ personId: 1, said: { length: 4 } }]);
});

test('the tutor is nowhere while it is locked', async ({ page, backend }) => {
  backend.world.featureLocks.ai_tutor = true;
  // Listening starts before the app opens, as the response could otherwise be over before anyone
  // waits for it.
  const known = page.waitForResponse('**/api/app-locks');
  await openAs(page, 'student');
  await known;
  await expect(home(page)).toBeVisible();
  await page.getByLabel('মেনু').click();
  // Another entry of the menu has to be visible first, or the count of zero could hold merely
  // because the menu was not open yet.
  await expect(page.getByRole('dialog').getByRole('button', { name: 'রোডম্যাপ' })).toBeVisible();
  await expect(page.getByText('AI টিউটর')).toHaveCount(0);
});

test('the road map leads to where each step is done, and back', async ({ page, backend }) => {
  await openAs(page, 'student', ['guide']);
  // Maps the button of a step to the title of the page it opens. The last title is a pattern
  // because more text may follow it.
  const steps = {
    'কোর্স দেখুন': 'কোর্স',
    'অগ্রগতি দেখুন': 'আমার অগ্রগতি',
    'বিষয়ভিত্তিক অনুশীলন': 'বিষয়ভিত্তিক অনুশীলন',
    'আর্কাইভে যান': 'আর্কাইভ',
    'মডেল টেস্ট': 'পরীক্ষা সেকশন',
    'ভুল খাতা': /^ভুল খাতা/,
  };
  for (const [action, title] of Object.entries(steps)) {
    await button(page, action).click();
    await expect(page.getByRole('heading', { name: title, level: 1 })).toBeVisible();
    await page.goBack();
    await expect(heading(page, 'রোডম্যাপ')).toBeVisible();
  }
  backend.world.featureLocks.subjects = true;
  // The reload lets the client learn of the lock. The step keeps its button, which now answers
  // with a message.
  await page.reload();
  await expect(heading(page, 'রোডম্যাপ')).toBeVisible();
  await button(page, 'বিষয়ভিত্তিক অনুশীলন').click();
  await expect(message(page)).toContainText('শীঘ্রই খুলে দেওয়া হবে');
});
