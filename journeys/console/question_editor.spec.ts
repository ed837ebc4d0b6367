/*
 * Existing questions are edited, deleted, given a topic and moved between exams. The tests work on
 * the page and compare with the records of the shared world, where the ids show whether a thing
 * was changed in place or made anew. Requests are held, cut or left without a reply at the moments
 * when a second click or a second try could do harm.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { addExam, attach, DEMO_COURSES, expect, holdBack, message, openAs, test } from '../kelvano';

/**
 * Locators look for their element only when used, so they can be made before the form is open.
 */
const stemOn = (page: Page) => page.getByRole('textbox', { name: 'প্রশ্ন', exact: true });
const saveOn = (page: Page) => page.getByRole('button', { name: 'সংরক্ষণ করুন' });

test('a form that is refused leads to the field that it is about', async ({ page }) => {
  // In a window this low the question and the save button don't fit together. The check before the
  // click makes sure that the field really has to be scrolled back.
  await page.setViewportSize({ width: 390, height: 800 });
  await openDesk(page, 'প্রশ্নব্যাংক');
  await page.getByRole('listitem').first().click();
  const [stem, save] = [stemOn(page), saveOn(page)];
  await stem.fill(' ');
  await save.scrollIntoViewIfNeeded();
  await expect(stem).not.toBeInViewport({ ratio: 1 });
  await save.click();
  await expect(message(page)).toHaveText('প্রশ্ন লিখুন');
  await expect(stem).toBeFocused();
  await expect(stem).toBeInViewport({ ratio: 1 });
  await expect(stem).toHaveAttribute('aria-invalid', 'true');
  // The keys go to whatever has the focus, and the mark must vanish with the typing, not with the
  // next save.
  await page.keyboard.type('নতুন');
  await expect(stem).not.toHaveAttribute('aria-invalid');
});

test('a question is mended, and deleted once, whatever becomes of the answers', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const card = page.getByRole('listitem').nth(1);
  const title = page.getByRole('heading', { name: /^প্রশ্ন #/ });
  const [stem, save] = [stemOn(page), saveOn(page)];
  const back = page.getByRole('button', { name: 'ফিরে যান' });
  await openDesk(page, 'প্রশ্নব্যাংক');
  await card.click();
  // The heading gives the id. In JavaScript \d matches only the digits 0 to 9, so Bengali digits
  // in the heading would give NaN and no question would be found.
  const id = Number(/\d+/.exec((await title.textContent()) ?? '')?.[0]);
  const question = world.questions.find((question) => question.id === id)!;
  // Taken before the edit: saving must change the options in place, and options made anew would
  // have other ids.
  const ids = question.options.map(({ id }) => id);
  const { subject } = world.topics.find(({ id }) => id === question.topicId)!;
  await expect(page.getByRole('button', { name: `বিষয় ${subject}` })).toBeVisible();
  // Where nothing was changed nobody is asked.
  await back.click();
  await expect(title).toBeHidden();
  await card.click();

  await stem.fill(' ');
  await save.click();
  await expect(message(page)).toHaveText('প্রশ্ন লিখুন');
  await stem.fill('নতুন');
  await page.getByLabel('অপশন ক').fill('');
  await save.click();
  await expect(message(page)).toHaveText('সব অপশন পূরণ করুন');
  await page.getByLabel('অপশন ক').fill('১');
  await page.getByRole('radio', { name: 'ঘ সঠিক' }).check();
  // Now there are changes, so going back asks first, and staying keeps them for the save.
  await back.click();
  await page.getByRole('button', { name: 'পাতায় থাকুন' }).click();
  const letGo = await holdBack(page, `PUT /admin/questions/${id}`);
  // The request is held, so the second click falls into the time of saving, when deleting must be
  // barred as well.
  await save.dblclick();
  await expect(page.getByLabel('মুছে দিন')).toBeDisabled();
  letGo();
  await expect(message(page)).toHaveText('প্রশ্ন সংরক্ষণ হয়েছে ✓');
  await expect(card).toContainText('নতুন');
  expect(question.options.map(({ id }) => id)).toEqual(ids);
  expect(question.options).toMatchObject([{ text: '১' }, {}, {}, { isCorrect: true }]);

  await card.click();
  const remove = async () => {
    await page.getByLabel('মুছে দিন').click();
    await page.getByRole('dialog').getByRole('button', { name: 'মুছে দিন' }).click();
  };
  // The first deletion is done but its reply is lost, so the page reports no connection. The
  // second meets a question that is already gone and must still end well.
  backend.faults.next(`DELETE /admin/questions/${id}`, { cut: 'reply' });
  await remove();
  await expect(message(page)).toHaveText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await remove();
  await expect(title).toBeHidden();
  // The card is found by its place in the list, so after the deletion this is the question that
  // moved up.
  await expect(card).not.toContainText('নতুন');
  // The comparison is by identity: this very record must have left the list.
  expect(world.questions).not.toContain(question);
});

test('selected questions are given a topic, or go to another exam', async ({ page, backend }) => {
  const { world } = backend;
  // Both exams start empty and come back in the order of their titles; the first two questions are
  // then attached to the source alone.
  const [source, target] = ['উৎস পরীক্ষা', 'লক্ষ্য পরীক্ষা'].map((title) =>
    addExam(world, { courseId: DEMO_COURSES.bcs, title, parts: [], questionIds: [] }),
  );
  const [first, second] = world.questions;
  for (const question of [first!, second!]) attach(world, source!, question);
  const choose = async (field: RegExp, entry: string | RegExp) => {
    await page.getByRole('dialog').getByRole('button', { name: field }).first().click();
    await page.getByRole('menuitemradio', { name: entry }).first().click();
  };
  const card = page.getByRole('listitem').first();
  const select = () => card.getByRole('button', { name: /^প্রশ্ন #/ }).click();
  // Neither the page nor the sheet gets the list of topics.
  backend.faults.next('GET /admin/topics', { cut: true, times: 6 });
  const spot = { course: DEMO_COURSES.bcs, title: 'বিসিএস', event: source!.id };
  await openAs(page, 'administrator', ['admin.cq', spot]);
  await select();
  await page.getByRole('button', { name: 'বিষয়/অধ্যায় বসাও' }).click();
  const sheet = page.getByRole('dialog');
  // Where the list did not come, a press asks for it.
  await sheet.getByRole('button', { name: 'বিষয় বাছুন' }).click();
  await choose(/^বিষয় /, 'বাংলা');
  await choose(/^অধ্যায় /, /^সন্ধি/);
  await expect(sheet.getByRole('button', { name: '"সন্ধি"-এ বসিয়ে দিন' })).toBeEnabled();
  // The subject that is chosen already keeps its topic, another one doesn't.
  await choose(/^বিষয় /, 'বাংলা');
  await expect(sheet.getByRole('button', { name: '"সন্ধি"-এ বসিয়ে দিন' })).toBeEnabled();
  // Another subject drops the chosen topic, and the button for applying is barred until a new one
  // is picked.
  await choose(/^বিষয় /, 'গণিত');
  await expect(sheet.getByRole('button', { name: 'অধ্যায় বাছুন' }).last()).toBeDisabled();

  // One that is named anew and moved is found where it went.
  await choose(/^অধ্যায় /, /^জ্যামিতি/);
  await sheet.getByLabel('অধ্যায়ের নাম বদলাও').click();
  await page.getByLabel('অধ্যায়ের নাম', { exact: true }).fill('চিত্র');
  // Two dialogs are open, one over the other, and both have a subject button; the last is the one
  // for renaming.
  await page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: /^বিষয় / })
    .click();
  await page.getByRole('menuitemradio', { name: 'ইংরেজি' }).click();
  await page.getByRole('button', { name: 'সংরক্ষণ' }).click();
  // The topic is not chosen again after it was renamed and moved to another subject. The sheet
  // must follow it by itself and show the new name on this button.
  await sheet.getByRole('button', { name: '"চিত্র"-এ বসিয়ে দিন' }).click();
  await expect(card).toContainText('চিত্র');
  const topic = world.topics.find(({ name }) => name === 'চিত্র');
  expect(topic).toMatchObject({ subject: 'ইংরেজি' });
  // The question points to the renamed topic by its id, so no second topic was needed.
  expect(first!.topicId).toBe(topic!.id);

  await select();
  await page.getByRole('button', { name: 'সরান/কপি' }).click();
  await choose(/^লক্ষ্য কোর্স/, /বিসিএস/);
  await choose(/^লক্ষ্য পরীক্ষা/, /^লক্ষ্য পরীক্ষা/);
  // After the switch is clicked the button offers a move, and the question has to leave the source
  // as well as enter the target.
  await sheet.getByRole('switch').click();
  await sheet.getByRole('button', { name: 'সরিয়ে দিন', exact: true }).click();
  await expect(message(page)).toHaveText('1 টি যোগ, 1 টি উৎস থেকে সরানো হয়েছে');
  // Only the selected question goes; the second one, attached to the same exam, stays behind.
  expect(source!.questionIds).toEqual([second!.id]);
  expect(target!.questionIds).toEqual([first!.id]);
});
