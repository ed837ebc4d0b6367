/*
 * Goes through the solutions of an exam: filtering the own paper, saving questions, voting on them
 * and searching. The tests open a result first and reach the solutions by a button there, as a
 * student would. Saving and voting show on the screen before the backend has answered, so
 * `holdBack` is used to look at the state in between, and the function it returns lets the answer
 * go. What counts in the end is what the backend says, and `world` or a reload shows whether the
 * page agrees with it.
 */
import type { Page } from '@playwright/test';
import { bn } from '../src/util/digits';
import { addExam, expect, holdBack, message, test } from './kelvano';
import { openResult, sit } from './result';

/**
 * The card's name carries Bengali digits, so 7 is looked up as 'প্রশ্ন ৭'. Without an exact match,
 * question 1 would also find question 10.
 */
const card = (page: Page, number: number) =>
  page.getByRole('article', { name: `প্রশ্ন ${bn(number)}`, exact: true });
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

test('a student goes through the own paper, keeps a question and votes on it @core', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const exam = addExam(world, { title: 'গতকালের পরীক্ষা' });
  sit(backend, exam, 6, 3);
  // The exam ends only after the paper has been handed in. While it runs, the result page says
  // that the answers come later.
  exam.endsAt = world.now();
  await openResult(page, exam.id);
  await button(page, 'উত্তরপত্র').click();
  await expect(card(page, 1).getByText('আমার')).toBeVisible();
  // `sit` answers in order: questions 1 to 6 are right, 7 to 9 wrong, and 10 is left empty. So
  // question 7 is the first under the filter for wrong ones.
  for (const label of ['সব ১০', 'সঠিক ৬', 'খালি ১']) await expect(button(page, label)).toBeVisible();
  await button(page, 'ভুল ৩').click();
  await expect(page.getByRole('article')).toHaveCount(3);

  const seventh = card(page, 7);
  await seventh.getByRole('button', { name: 'ব্যাখ্যা' }).click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText('প্রশ্ন ৭')).toBeVisible();
  await expect(sheet.getByText(/^সঠিক উত্তর: /)).toBeVisible();
  await page.keyboard.press('Escape');

  // The backend carries out the toggle, but its reply is lost. Were the client simply to toggle
  // again, the bookmark would be gone; the check of `world.bookmarks` further down expects exactly
  // one.
  backend.faults.next(/^POST .*toggle$/, { cut: 'reply' });
  await seventh.getByRole('button', { name: 'সেভ' }).click();
  await seventh.getByRole('button', { name: 'ভালো' }).click();
  const ownVotes = () => world.questionVotes.filter(({ personId }) => personId === 1);
  await expect.poll(() => ownVotes().length).toBe(1);
  // Question 7 was answered, so this filter takes its card away. When the card comes back, it has
  // to show the bookmark and the vote as they were left.
  await button(page, 'খালি ১').click();
  await expect(seventh).toBeHidden();
  await button(page, 'সব ১০').click();
  await expect(seventh.getByRole('button', { name: 'সেভড' })).toBeVisible();
  await expect(seventh.getByRole('button', { name: 'ভালো 1' })).toHaveText('1');

  const questionId = exam.questionIds[6];
  expect(world.bookmarks).toMatchObject([{ questionId, personId: 1 }]);
  expect(ownVotes()).toMatchObject([{ questionId, vote: 1 }]);
  await page.reload();
  await expect(seventh.getByRole('button', { name: 'সেভড' })).toBeVisible();
  await expect(seventh.getByRole('button', { name: 'ভালো 1' })).toBeVisible();
});

test('what the backend refuses or decides otherwise is put right', async ({ page, backend }) => {
  const { faults } = backend;
  const [questionId] = backend.world.exams.find(({ id }) => id === 10)!.questionIds;
  const refused = { status: 500, reply: { message: 'একটু পরে।' } } as const;
  // The votes begin at 3 up and 1 down, with the student's own among the three.
  faults.next('/questions/votes', {
    reply: { data: { [questionId!]: { up: 3, down: 1, my_vote: 1 } } },
  });
  await openResult(page, 10);
  await button(page, 'উত্তরপত্র').click();
  const first = card(page, 1);
  const act = (name: string) => first.getByRole('button', { name, exact: true });

  faults.next(`POST /questions/${questionId}/rate`, refused);
  const sent = page.waitForRequest(/rate$/);
  // The reply is held so that the state before it can be seen. The own vote moves from up to down,
  // which makes 2 and 2, and reporting is blocked meanwhile. The refusal then has to bring back 3
  // and 1.
  let answer = await holdBack(page, `/questions/${questionId}/rate`);
  await act('খারাপ 1').click();
  expect((await sent).postDataJSON()).toEqual({ vote: -1, exam_event_id: 10 });
  await expect(act('ভালো 2')).toHaveAttribute('aria-pressed', 'false');
  await expect(act('খারাপ 2')).toHaveAttribute('aria-pressed', 'true');
  await expect(act('রিপোর্ট')).toBeDisabled();
  answer();
  await expect(message(page)).toHaveText('একটু পরে।');
  await message(page).click();
  await expect(act('ভালো 3')).toHaveAttribute('aria-pressed', 'true');
  await expect(act('খারাপ 1')).toBeEnabled();

  // This reply gives only the new number of votes in favour. At zero the button shows no number,
  // so its name is the bare word.
  faults.next(`POST /questions/${questionId}/rate`, { reply: { up: 0 } });
  await act('ভালো 3').click();
  await expect(act('ভালো'), 'no votes left, and the own one withdrawn').toBeEnabled();
  await expect(act('ভালো')).toHaveAttribute('aria-pressed', 'false');

  // The second refusal leaves the button looking as it did before the click. Counting the refused
  // replies is the only way here to know that it has arrived.
  let refusals = 0;
  page.on('response', (response) => {
    if (response.url().endsWith('/toggle') && !response.ok()) refusals += 1;
  });
  const toggle = `/bookmarks/${questionId}/toggle`;
  faults.next(toggle, { ...refused, times: 2 });
  answer = await holdBack(page, toggle);
  await act('সেভ').click();
  await expect(act('সেভড')).toBeVisible();
  answer();
  await expect(message(page)).toHaveText('একটু পরে।');
  await expect(act('সেভ')).toBeVisible();
  await act('সেভ').click();
  await expect.poll(() => refusals).toBe(2);
  await expect(act('সেভ'), 'it did not count again').toBeVisible();
  // This time the request succeeds, but the backend says the question is not bookmarked. That has
  // to win over what the page showed in advance.
  faults.next(toggle, { reply: { bookmarked: false } });
  answer = await holdBack(page, toggle);
  await act('সেভ').click();
  await expect(act('সেভড')).toBeVisible();
  answer();
  await expect(act('সেভ')).toBeVisible();

  await act('রিপোর্ট').click();
  await expect(page.getByRole('dialog')).toContainText('সমস্যা রিপোর্ট');
});

test('solutions are found by a word of the question or of its explanation', async ({
  page,
  backend,
}) => {
  const options = Array.from({ length: 7 }, (_, at) => ({ text: `৳${at}`, is_correct: at === 6 }));
  // The second id is a Bengali digit in a string and does not serve as an id: votes are asked for
  // question 1 alone, and question 2 cannot be reported. The first explanation is blank and gets
  // no button.
  const items = [
    { id: 1, index: 1, stem: 'আয়তন কত?', options, explanation: ' \n' },
    { id: '২', index: 2, stem: 'Water boils at', options: [], explanation: ' At **100** degrees ' },
  ];
  backend.faults.next('/exam-events/10/solutions', { reply: { title: 'পুরোনো পরীক্ষা', items } });
  await openResult(page, 10);
  const asked = page.waitForRequest(/votes/);
  await button(page, 'ব্যাখ্যাসহ উত্তর দেখুন').click();
  expect(new URL((await asked).url()).search).toBe('?ids=1');
  await expect(page.getByRole('heading', { name: / — সমাধান$/ })).toBeVisible();
  await expect(page.getByText(/^২ টি প্রশ্নের সঠিক উত্তর ও ব্যাখ্যা/)).toBeVisible();
  await expect(card(page, 1).getByText('ক)')).toHaveCount(2);
  await expect(card(page, 1).getByText('ব্যাখ্যা')).toBeHidden();
  await expect(card(page, 2).getByText('রিপোর্ট')).toBeHidden();

  const search = page.getByLabel('প্রশ্ন বা ব্যাখ্যায় খোঁজো');
  // The search goes through the explanation as written, with its asterisks, and takes no notice of
  // capitals. The sheet below shows the same words without the asterisks.
  await search.fill('100** DEG');
  await expect(card(page, 1)).toBeHidden();
  await card(page, 2).getByRole('button', { name: 'ব্যাখ্যা' }).click();
  await expect(card(page, 2).getByText('At 100 degrees')).toBeVisible();
  // The same letter typed as one character, as many keyboards do.
  await search.fill('আ\u09DFতন');
  await expect(card(page, 1)).toBeVisible();
  await expect(card(page, 2)).toBeHidden();
  await search.fill('নেই এমন');
  await expect(page.getByText('কিছু পাওয়া যায়নি')).toBeVisible();
  // Spaces alone are no search, so both questions come back.
  await search.fill('  ');
  await expect(page.getByRole('article')).toHaveCount(2);
});

test('solutions name their exam once, and can be searched from anywhere in them', async ({
  page,
}) => {
  await openResult(page, 10);
  await button(page, 'ব্যাখ্যাসহ উত্তর দেখুন').click();
  await expect(card(page, 1)).toBeVisible();
  const name = page.getByText('শিক্ষক নিবন্ধন স্কুল পর্যায়: মডেল টেস্ট ০৮');
  await expect(name.filter({ visible: true })).toHaveCount(1);
  // Scrolling to question 30 puts the top of the list far out of sight. The search field has to
  // stay fully visible there, and what it finds has to come into view without scrolling by hand.
  await card(page, 30).scrollIntoViewIfNeeded();
  const search = page.getByLabel('প্রশ্ন বা ব্যাখ্যায় খোঁজো');
  await expect(search).toBeInViewport({ ratio: 1 });
  // The field's place is noted before the first search and compared after the last, as the list
  // beneath it shrinks and grows in between.
  const { y } = (await search.boundingBox())!;
  await search.fill('গোঁফ-খেজুরে');
  await expect(card(page, 2)).toBeInViewport();
  await search.fill('');
  await expect(card(page, 1)).toBeInViewport();
  expect((await search.boundingBox())!.y, 'it stays under the finger').toBe(y);
});
