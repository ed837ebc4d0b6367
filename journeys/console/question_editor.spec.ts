import { expect, test } from '../gallery';
import { message } from '../kelvano';

test.beforeEach(({ page }) => page.getByRole('button', { name: 'প্রশ্নের ডেস্ক' }).click());

test('a question is mended, and deleted once, whatever becomes of the answers', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const open = page.getByRole('button', { name: 'প্রশ্ন সম্পাদনা' });
  const title = page.getByRole('heading', { name: /^প্রশ্ন #/ });
  const save = page.getByRole('button', { name: 'সংরক্ষণ করুন' });
  const stem = page.getByRole('textbox', { name: 'প্রশ্ন', exact: true });
  const answer = page.locator('[data-key="answer"]');
  const back = page.getByRole('button', { name: 'ফিরে যান' });
  await open.click();
  await expect(page.getByRole('button', { name: /^বিষয় গণিত/ })).toBeVisible();
  const id = Number(/\d+/.exec((await title.textContent()) ?? '')?.[0]);
  const question = world.questions.find((question) => question.id === id)!;
  const ids = question.options.map(({ id }) => id);
  // Where nothing was changed nobody is asked.
  await back.click();
  await expect(title).toBeHidden();
  await open.click();

  await stem.fill(' ');
  await save.click();
  await expect(message(page)).toHaveText('প্রশ্ন লিখুন');
  await stem.fill('নতুন');
  await page.getByLabel('অপশন ক').fill('');
  await save.click();
  await expect(message(page)).toHaveText('সব অপশন পূরণ করুন');
  await page.getByLabel('অপশন ক').fill('১');
  await page.getByRole('radio', { name: 'ঘ সঠিক' }).check();
  await back.click();
  await page.getByRole('button', { name: 'পাতায় থাকুন' }).click();
  backend.faults.next(`PUT /admin/questions/${id}`, { stallMs: 400 });
  await save.dblclick();
  await expect(page.getByLabel('মুছে দিন')).toBeDisabled();
  await expect(message(page)).toHaveText('প্রশ্ন সংরক্ষণ হয়েছে ✓');
  await expect(answer).toContainText('"stem":"নতুন"');
  expect(question.options.map(({ id }) => id)).toEqual(ids);
  expect(question.options).toMatchObject([{ text: '১' }, {}, {}, { isCorrect: true }]);

  await open.click();
  const remove = async () => {
    await page.getByLabel('মুছে দিন').click();
    await page.getByRole('dialog').getByRole('button', { name: 'মুছে দিন' }).click();
  };
  backend.faults.next(`DELETE /admin/questions/${id}`, { cut: 'reply' });
  await remove();
  await expect(message(page)).toHaveText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await remove();
  await expect(answer).toHaveText('{"_deleted":true}');
  expect(world.questions).not.toContain(question);
});

test('selected questions are given a topic, or go to another exam', async ({ page, backend }) => {
  const answer = page.locator('[data-key="answer"]');
  const choose = async (field: RegExp, entry: string | RegExp) => {
    await page.getByRole('dialog').getByRole('button', { name: field }).first().click();
    await page.getByRole('menuitemradio', { name: entry }).first().click();
  };
  backend.faults.next('GET /admin/topics', { cut: true });
  await page.getByRole('button', { name: 'অধ্যায় বসাও' }).click();
  const sheet = page.getByRole('dialog');
  // Where the list did not come, a press asks for it.
  await sheet.getByRole('button', { name: 'বিষয় বাছুন' }).click();
  await choose(/^বিষয় /, 'বাংলা');
  await choose(/^অধ্যায় /, /^সন্ধি/);
  await expect(sheet.getByRole('button', { name: '"সন্ধি"-এ বসিয়ে দিন' })).toBeEnabled();
  // The subject that is chosen already keeps its topic, another one doesn't.
  await choose(/^বিষয় /, 'বাংলা');
  await expect(sheet.getByRole('button', { name: '"সন্ধি"-এ বসিয়ে দিন' })).toBeEnabled();
  await choose(/^বিষয় /, 'গণিত');
  await expect(sheet.getByRole('button', { name: 'অধ্যায় বাছুন' }).last()).toBeDisabled();

  // One that is named anew and moved is found where it went.
  await choose(/^অধ্যায় /, /^জ্যামিতি/);
  await sheet.getByLabel('অধ্যায়ের নাম বদলাও').click();
  await page.getByLabel('অধ্যায়ের নাম', { exact: true }).fill('চিত্র');
  await page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: /^বিষয় / })
    .click();
  await page.getByRole('menuitemradio', { name: 'ইংরেজি' }).click();
  await page.getByRole('button', { name: 'সংরক্ষণ' }).click();
  await sheet.getByRole('button', { name: '"চিত্র"-এ বসিয়ে দিন' }).click();
  await expect(answer).toContainText('"subject":"ইংরেজি"');
  expect(backend.world.topics).toContainEqual(
    expect.objectContaining({ subject: 'ইংরেজি', name: 'চিত্র' }),
  );

  await page.getByRole('button', { name: 'সরান/কপি' }).click();
  await choose(/^লক্ষ্য কোর্স/, /./);
  await choose(/^লক্ষ্য পরীক্ষা/, /./);
  await sheet.getByRole('switch').click();
  await sheet.getByRole('button', { name: 'সরিয়ে দিন', exact: true }).click();
  await expect(answer).toContainText('"isMove":true');
});
