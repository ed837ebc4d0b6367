/*
 * Follows a student through the result page of an exam: the mark and its breakdown, a result still
 * to come, the rating of the paper and the comments on it. The tests set up the backend's `world`
 * first, with `sit` handing in a paper where one is needed, and then open the page with
 * `openResult`. Replies that the backend would not give by itself are queued with `faults.next`
 * before the request that is to meet them. Several tests end by looking into `world`, since the
 * screen alone does not show what was stored.
 */
import { addExam, expect, message, test, upToDate } from './kelvano';
import { openResult, sit } from './result';

test('a student sees how it went, topic by topic, and takes the exam again @core', async ({
  page,
  backend,
}) => {
  const exam = addExam(backend.world, { maxAttempts: 4, cutMark: 5, negativeMark: 0.5 });
  // Six right and three wrong answers give 6 − 3 × 0.5 = 4.5, which is under the cut mark of 5 and
  // so a fail. This attempt is the first of four, hence the three that the button offers below.
  // `sit` also moves the start back by 125 seconds, the 2 minutes 5 seconds on the page.
  sit(backend, exam, 6, 3);
  await openResult(page, exam.id);
  await expect(page.getByText('4.5 / 10')).toBeVisible();
  await expect(page.getByText('ফেল')).toBeVisible();
  await expect(page.getByText('২ মিনিট ৫ সেকেন্ড')).toBeVisible();
  await expect(page.getByText(/^পরীক্ষা এখনো চলছে — .* এর পর দেখা যাবে।$/)).toBeVisible();
  await expect(page.getByText('ফল প্রকাশের পর আলোচনা খুলবে।')).toBeVisible();

  await page.getByRole('button', { name: 'টপিকভিত্তিক বিস্তারিত বিশ্লেষণ' }).click();
  await expect(page.getByRole('row', { name: 'গণিত' }).first()).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();

  await page.getByRole('button', { name: 'আবার পরীক্ষা দিন (আর ৩ বার)' }).click();
  await page.getByRole('button', { name: 'বুঝেছি, পরীক্ষা শুরু করুন' }).click();
  await expect(page.getByRole('article', { name: 'প্রশ্ন 1', exact: true })).toBeVisible();
  await expect(page.getByRole('heading', { name: 'ফলাফল' })).toHaveCount(0);
});

test('what the reply leaves out is told as such, or not at all', async ({ page, backend }) => {
  // Reloads the open result with a reply made up by the test. The network has to be quiet first,
  // or a request still under way from the page before could use up the queued reply. The path
  // names exam 1, so that exam's result has to be open already.
  const show = async (reply: object) => {
    await page.waitForLoadState('networkidle');
    backend.faults.next('/exam-events/1/analysis', { reply });
    await page.reload();
  };
  const cancelled = { cancelled: true, cancelled_reason: 'স্ক্রিনশট' };
  await openResult(page, 1);

  await show({ event: { can_retake: true }, attempt: cancelled, stats: { i_passed: true } });
  await expect(page.getByText('উপরের 10% পাশ')).toBeVisible();
  await expect(page.getByText('আবার পরীক্ষা দিন', { exact: true })).toBeVisible();
  // The match is exact because 'পাশ' also occurs in the line about the top 10%, which is meant to
  // be there. `i_passed` is true in this reply, yet a cancelled attempt must not be shown as
  // passed.
  for (const absent of ['পাশ', 'খাতা বাতিল — স্ক্রিনশট', /^পরীক্ষা এখনো চলছে/]) {
    await expect(page.getByText(absent, { exact: true })).toBeHidden();
  }
  await page.getByRole('button', { name: 'টপিকভিত্তিক বিস্তারিত বিশ্লেষণ' }).click();
  await expect(page.getByText('বিশ্লেষণের তথ্য নেই')).toBeVisible();

  // The attempt is the same cancelled one, now with a `submitted_label`, and this time the
  // cancellation is told with its reason. The percentage comes from `pass_percent`; the reply
  // before had none, and the page said 10.
  await show({
    event: { can_retake: true, is_archived: true, attempts_left: 3, answers_ready: false },
    attempt: { ...cancelled, submitted_label: 'আজ' },
    stats: { cut_mark: 0, pass_percent: 25, is_final: true },
    topics: [70, '৪০', 39.9, null].map((accuracy) => ({ accuracy })),
  });
  await expect(page.getByText('ফেল')).toBeVisible();
  await expect(page.getByText('খাতা বাতিল — স্ক্রিনশট')).toBeVisible();
  await expect(page.getByText('চূড়ান্ত ফল — উপরের 25% পাশ')).toBeVisible();
  await expect(page.getByText('উত্তরপত্র ও মেধাতালিকা এর পর দেখা যাবে।')).toBeVisible();
  await expect(page.getByRole('button', { name: 'আবার অনুশীলন করুন' })).toBeVisible();
  await page.getByRole('button', { name: 'টপিকভিত্তিক বিস্তারিত বিশ্লেষণ' }).click();
  const bars = page.getByRole('progressbar');
  const [teal, brown, red] = ['rgb(12, 140, 128)', 'rgb(138, 100, 24)', 'rgb(179, 38, 30)'];
  // An accuracy of 70 is teal, and '৪০', a string in Bengali digits, is read as 40 and is brown.
  // 39.9 falls just under that step and is red, and so is a topic without a value.
  for (const [at, color] of [teal, brown, red, red].entries()) {
    await expect(bars.nth(at!)).toHaveCSS('color', color!);
  }
});

test('a result that is not out yet says when it will be', async ({ page }) => {
  await openResult(page, 13);
  await expect(page.getByText('ফল প্রকাশ হবে').filter({ visible: true })).toBeVisible();
  await expect(page.getByRole('heading', { name: 'খাদ্য অধিদপ্তর মডেল টেস্ট' })).toBeVisible();
  await expect(page.getByText('ফল প্রকাশের পর মেধাতালিকায়')).toBeVisible();
  // A result still to come is no failure to load, so there is nothing to try again.
  await expect(page.getByRole('button', { name: 'আবার চেষ্টা' })).toBeHidden();
});

test('a student rates the paper, and changes their mind', async ({ page, backend }) => {
  const { world, faults } = backend;
  const exam = addExam(world);
  sit(backend, exam, 5, 0);
  await openResult(page, exam.id);
  const star = (stars: number) => page.getByRole('button', { name: `${stars} তারা` });
  const note = page.getByLabel('কিছু বলতে চাইলে লিখুন (ঐচ্ছিক)');
  const send = page.getByRole('button', { name: 'মতামত পাঠান' });
  const given = page.getByText('✓ দেওয়া হয়েছে');
  await expect(star(1)).toBeVisible();
  // Neither the field nor the button is in the page until a star has been chosen.
  await expect(note.or(send)).toHaveCount(0);

  await star(4).click();
  await note.fill('  ');
  // Only the first attempt to send is refused. The stars and the note have to stay, because the
  // second click sends them without anything being entered again.
  faults.next(`POST /exam-events/${exam.id}/rating`, {
    status: 500,
    reply: { message: 'পরে পাঠান।' },
  });
  await send.click();
  await expect(message(page)).toHaveText('পরে পাঠান।');
  await message(page).click();
  await expect(given).toBeHidden();
  // The wait starts before the click, or the request could be gone before anybody listens. Its
  // body holds the stars alone: a note of two spaces is left out.
  const sent = page.waitForRequest(/rating/);
  await send.click();
  expect((await sent).postDataJSON()).toEqual({ stars: 4 });
  await expect(message(page)).toHaveText('ধন্যবাদ — আপনার মতামত পৌঁছেছে।');
  await expect(given).toBeVisible();
  await expect(page.getByText('গড় 4.0 ★  (1 জন)')).toBeVisible();

  // Another star makes the rating unsent again, so the mark for a given one goes away until the
  // change has been sent too.
  await star(5).click();
  await expect(given).toBeHidden();
  await note.fill(' বেশ ভালো ');
  await page.getByRole('button', { name: 'মতামত বদলান' }).click();
  await expect(given).toBeVisible();
  await page.reload();
  await expect(star(5)).toHaveAttribute('aria-pressed', 'true');
  await expect(note).toHaveValue('বেশ ভালো');
  // One rating is left for this exam: the second took the place of the first, and its note lost
  // the spaces around it.
  expect(world.examRatings.filter(({ examId }) => examId === exam.id)).toMatchObject([
    { stars: 5, note: 'বেশ ভালো' },
  ]);
});

test('students talk about an exam; what is not approved yet only its author sees', async ({
  page,
  backend,
}) => {
  const { world, faults } = backend;
  const [first] = world.examComments;
  // An answer to comment 899, which does not exist. The rest is copied from an existing comment,
  // so that only the absent parent sets it apart.
  world.examComments.push({ ...first!, id: 900, parentId: 899, body: 'উত্তর, যার মন্তব্য আর নেই' });
  await openResult(page, 10);
  const field = page.getByLabel('পরীক্ষা নিয়ে আপনার কথা লিখুন…');
  const send = page.getByRole('button', { name: 'পাঠান', exact: true });
  const comment = (text: string) => page.getByRole('article').filter({ hasText: text });
  const answer = (text: string) => comment(text).getByRole('button', { name: 'জবাব' });
  const remove = (text: string) => comment(text).getByRole('button', { name: 'মুছুন' });
  await expect(page.getByRole('heading', { name: 'আলোচনা (5)' })).toBeVisible();
  await expect(comment('যার মন্তব্য আর নেই')).toBeHidden();
  await expect(comment('PDF করে')).toContainText('অনুমোদনের অপেক্ষায়');
  await expect(answer('PDF করে')).toBeHidden();
  await expect(answer('আগে সহজ প্রশ্নগুলো')).toBeHidden();
  await expect(comment('একসঙ্গে পড়ব')).toContainText('কারণ: মন্তব্যে ব্যক্তিগত তথ্য');

  await answer('গণিতের প্রশ্নগুলো').click();
  await expect(page.getByText('“নুসরাত জাহান”-কে জবাব দিচ্ছেন')).toBeVisible();
  await expect(field).toBeFocused();
  await field.fill(' ঠিক বলেছেন ');
  // The connection breaks, and the text and the person being answered have to survive it: the next
  // click sends both without their being entered again.
  faults.next('POST /exam-events/10/comments', { cut: true });
  await send.click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  await message(page).click();
  // This time it arrives, unheard.
  faults.next('POST /exam-events/10/comments', { cut: 'reply' });
  await send.click();
  await expect(message(page)).toContainText('মন্তব্য পাঠানো হয়েছে');
  await message(page).click();
  await expect(comment('ঠিক বলেছেন')).toBeVisible();
  await expect(page.getByText('জবাব দিচ্ছেন')).toBeHidden();
  await expect(field).toHaveValue('');
  // The backend did store the comment whose reply was lost, under the right parent and without the
  // outer spaces.
  expect(world.examComments.at(-1)).toMatchObject({ parentId: first!.id, body: 'ঠিক বলেছেন' });

  const many = world.examComments.length;
  // Without its spaces this is a single character, and it is not sent. 'কি' is one letter to the
  // eye but two characters in the string, and goes through. So the two clicks add one comment.
  await field.fill(' ক ');
  await send.click();
  await field.fill('কি');
  await send.click();
  await expect(page.getByRole('heading', { name: 'আলোচনা (6)' })).toBeVisible();
  expect(world.examComments).toHaveLength(many + 1);

  await message(page).click();
  await upToDate(page);
  // The failure is meant for the reload of the list after the removal. `upToDate` lets earlier
  // requests finish first, as one of them could otherwise take it.
  faults.next('/exam-events/10/comments', { status: 500 });
  await remove('ঠিক বলেছেন').click();
  await expect.poll(() => world.examComments.length).toBe(many);
  await expect(comment('ঠিক বলেছেন'), 'the reload failed').toBeVisible();
  // The comment is gone from the backend but still on screen, so it can be removed a second time.
  // The page then has to say that it no longer exists.
  await remove('ঠিক বলেছেন').click();
  await expect(message(page)).toHaveText('মন্তব্যটি আর নেই।');
});

test('who did not take part reads along', async ({ page, backend }) => {
  const { world } = backend;
  // Takes away only what person 1 did in exam 10. Attempts of others in that exam, and this
  // person's in other exams, stay.
  world.attempts = world.attempts.filter(({ examId, personId }) => examId !== 10 || personId !== 1);
  backend.faults.next('/exam-events/10/analysis', { reply: {} });
  await openResult(page, 10);
  await expect(page.getByText('তাঁরাই মন্তব্য করতে পারেন।')).toBeVisible();
  await expect(page.getByRole('article').getByRole('button')).toHaveCount(0);
  await expect(page.getByText('প্রশ্নপত্র কেমন হয়েছে?')).toBeHidden();
});
