/*
 * Checks the question editor while other things happen to the same question: a colleague corrects
 * it, it leaves its list or is deleted, a request fails or the line is slow. `edit` opens a card
 * and hands back the very object in `world`, so a test can change it as a colleague would and then
 * see what a save made of it. `PLACES` gives the way into each list, and two loops make one test
 * for each place they go through. Where two people change different things, both changes have to
 * survive.
 */
import type { Locator, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { type Backend, DEMO_COURSES, expect, holdBack, message, openAs, test } from '../kelvano';

type World = Backend['world'];
type Question = World['questions'][number];

const titleOn = (page: Page) => page.getByRole('heading', { name: /^প্রশ্ন #/ });
/**
 * Role names match in part by default, and other fields have `প্রশ্ন` in their names, such as the
 * bank's search.
 */
const stemOn = (page: Page) => page.getByRole('textbox', { name: 'প্রশ্ন', exact: true });
const saveOn = (page: Page) => page.getByRole('button', { name: 'সংরক্ষণ করুন' });
const rightOn = (page: Page, place: number) =>
  page.getByRole('radio', { name: / সঠিক$/ }).nth(place);

/** Opens the editor from a list, and finds its question in the world. */
async function edit(card: Locator, { questions }: World): Promise<Question> {
  await card.click();
  // The id is read from the editor's heading: `প্রশ্ন #16` gives 16. Reading the text also waits
  // until the editor is there.
  const id = Number(/\d+/.exec((await titleOn(card.page()).textContent()) ?? '')?.[0]);
  return questions.find((question) => question.id === id)!;
}

const rightIn = ({ options }: Question) => options.findIndex(({ isCorrect }) => isCorrect);

/** A colleague corrects the right answer: it is the next option. */
function correctNext(question: Question): void {
  const { options } = question;
  // The last option is followed by the first: with four options, 3 becomes (3 + 1) % 4 = 0. Each
  // flag is set anew, so just one option is right afterwards.
  const right = (rightIn(question) + 1) % options.length;
  for (const [place, option] of options.entries()) option.isCorrect = place === right;
}

const IN_COURSE = { course: DEMO_COURSES.bcs, title: 'বিসিএস', event: null };

/** Each list that questions are mended from, with the request that reads them anew. */
const PLACES = {
  'the bank': {
    open: async (page: Page) => {
      await openDesk(page, 'প্রশ্নব্যাংক');
      return page.getByRole('listitem').first();
    },
    read: 'GET /admin/questions',
  },
  'an exam': {
    open: async (page: Page) => {
      await openAs(page, 'administrator', [
        'admin.examedit',
        ({ exams }) => ({ id: exams[0]!.id }),
      ]);
      return page.locator('[data-key^="question-"]').first();
    },
    read: /^GET .admin.exams.\d+.preview/,
  },
  'a course': {
    open: async (page: Page) => {
      await openAs(page, 'administrator', ['admin.cq', IN_COURSE]);
      return page.getByRole('button', { name: 'প্রশ্ন সম্পাদনা' }).first();
    },
    read: /^GET .admin.courses.\d+.questions/,
  },
  'a report': {
    open: async (page: Page) => {
      await openDesk(page, 'রিপোর্ট');
      return page.getByRole('button', { name: 'প্রশ্ন সংশোধন' }).first();
    },
    read: 'GET /admin/reports',
  },
  'the complaints': {
    open: async (page: Page) => {
      await openDesk(page, 'রিপোর্ট');
      await page.getByRole('tab', { name: 'প্রশ্নের নালিশ' }).click();
      return page.locator('[data-key^="feedback-"]').getByText('প্রশ্ন সংশোধন').first();
    },
    read: 'GET /admin/question-feedback',
  },
};

for (const [place, { open, read }] of Object.entries(PLACES)) {
  test(`who explains a question from ${place} keeps the answer that a colleague corrects`, async ({
    page,
    backend: { world, faults },
  }) => {
    const card = await open(page);
    // Which question that is, only its editor tells.
    for (const question of world.questions) correctNext(question);
    const question = await edit(card, world);
    // The list was read before the answers moved on, so a form filled from it would have the wrong
    // option checked.
    await expect(rightOn(page, rightIn(question))).toBeChecked();

    correctNext(question);
    const explanation = page.getByRole('textbox', { name: 'ব্যাখ্যা (ঐচ্ছিক)' });
    await explanation.fill('নতুন ব্যাখ্যা');
    // A copy, because `question` is the live object and would otherwise be compared with itself.
    const before = structuredClone(question);
    // The reading fails here, not the writing: saving has to read the question anew first, and
    // must write nothing when it can't.
    faults.next(read, { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
    await saveOn(page).click();
    await expect(message(page)).toHaveText('সার্ভার ব্যস্ত।');
    await expect(page.getByRole('main').getByText('সার্ভার ব্যস্ত।')).toBeVisible();
    expect(question).toEqual(before);

    await saveOn(page).click();
    await expect(titleOn(page)).toBeHidden();
    // `before` already has the colleague's answer, so the save may add the explanation and nothing
    // else.
    expect(question).toEqual({ ...before, explanation: 'নতুন ব্যাখ্যা' });
  });
}

test('a question that has left its list is found in the bank, also where it asks otherwise by now', async ({
  page,
  backend: { world },
}) => {
  const card = await PLACES['the bank'].open(page);
  const field = page.getByRole('button', { name: /^অধ্যায় / });
  await page.getByRole('button', { name: /^বিষয় / }).click();
  await page.getByRole('menuitemradio', { name: 'গণিত' }).click();
  await field.click();
  await page.getByRole('menuitemradio').nth(1).click();
  await expect(card).toContainText('গণিত');
  const question = await edit(card, world);
  const elsewhere = world.topics.find(({ subject }) => subject === 'বাংলা')!.id;
  // Neither the filters that stand on the bank nor the old wording lead to the question any more.
  Object.assign(question, { topicId: elsewhere, stem: 'অন্যভাবে লেখা' });
  await page
    .getByRole('combobox')
    .or(page.getByRole('button', { name: /^মান / }))
    .last()
    .click();
  await page.getByRole('menuitemradio', { name: 'কঠিন' }).click();
  await saveOn(page).click();
  await expect(titleOn(page)).toBeHidden();
  // Topic and wording are the colleague's, only the difficulty comes from the form.
  expect(question).toMatchObject({
    topicId: elsewhere,
    stem: 'অন্যভাবে লেখা',
    difficulty: 'HARD',
  });

  // One that is really gone is not made again.
  const next = await edit(card, world);
  await stemOn(page).fill('নতুন কথা');
  // Taken out while its editor is open, so that the save finds nothing to change.
  world.questions.splice(world.questions.indexOf(next), 1);
  await saveOn(page).click();
  await expect(message(page)).toContainText('এটি আর নেই');
});

test('a topic that is moved keeps the name that a colleague gives it', async ({
  page,
  backend: { world, faults },
}) => {
  const choose = async (field: RegExp, entry: RegExp | string) => {
    await page.getByRole('button', { name: field }).last().click();
    await page.getByRole('menuitemradio', { name: entry }).click();
  };
  await edit(await PLACES['the bank'].open(page), world);
  await choose(/^বিষয় /, 'বাংলা');
  await choose(/^অধ্যায় /, /^সন্ধি/);
  await page.getByLabel('অধ্যায়ের নাম বদলাও').click();
  const dialog = page.getByRole('dialog', { name: 'অধ্যায় সম্পাদনা' });
  const topic = world.topics.find(({ name }) => name === 'সন্ধি')!;
  // Renamed after the dialog was opened, so the dialog still goes by the old name when it is
  // saved.
  topic.name = 'সন্ধি ও সমাস';
  await choose(/^বিষয় /, 'ইংরেজি');
  faults.next('GET /admin/topics', { status: 503, reply: { message: 'সার্ভার ব্যস্ত।' } });
  const save = dialog.getByRole('button', { name: 'সংরক্ষণ' });
  await save.click();
  await expect(dialog).toContainText('সার্ভার ব্যস্ত।');
  expect(topic).toMatchObject({ subject: 'বাংলা' });
  await save.click();
  await expect(dialog).toBeHidden();
  expect(topic).toMatchObject({ name: 'সন্ধি ও সমাস', subject: 'ইংরেজি' });
});

test('what is typed while a question is being saved stays there to be saved', async ({
  page,
  backend: { world },
}) => {
  const question = await edit(await PLACES['the bank'].open(page), world);
  await stemOn(page).fill('নতুন কথা');
  const letGo = await holdBack(page, `PUT /admin/questions/${question.id}`);
  await saveOn(page).click();
  // Typed while the first save is held back, so it isn't part of it and the editor has to stay
  // open for a second one.
  await page.getByLabel('অপশন ক').fill('নতুন উত্তর');
  letGo();
  await expect(message(page)).toHaveText('প্রশ্ন সংরক্ষণ হয়েছে ✓');
  expect(question).toMatchObject({ stem: 'নতুন কথা' });
  await saveOn(page).click();
  await expect(titleOn(page)).toBeHidden();
  // An empty object matches any option, but the array has to have just these four.
  expect(question).toMatchObject({ stem: 'নতুন কথা', options: [{ text: 'নতুন উত্তর' }, {}, {}, {}] });
});

test('who mends a word of an option hears of the right answer that a colleague has corrected', async ({
  page,
  backend: { world },
}) => {
  const question = await edit(await PLACES['the bank'].open(page), world);
  await page.getByLabel('অপশন ক').fill('ঠিক বানান');
  const before = rightIn(question);
  // Wording and right answer both belong to the options, so this change meets the one in the form.
  correctNext(question);
  const right = rightIn(question);
  await saveOn(page).click();
  await expect(message(page)).toContainText(`এখন সঠিক: ${'কখগঘ'[right]}`);
  expect(rightIn(question)).toBe(right);
  // The form keeps its own mark until the user decides; only after the colleague's is chosen does
  // the save go through.
  await expect(rightOn(page, before)).toBeChecked();
  await rightOn(page, right).check();
  await saveOn(page).click();
  await expect(titleOn(page)).toBeHidden();
  expect(question.options[0]).toMatchObject({ text: 'ঠিক বানান' });
  expect(rightIn(question)).toBe(right);
});

// The reports offer to mark papers again in between, and have a journey of their own for this.
for (const place of ['the bank', 'an exam', 'a course'] as const) {
  test(`a right answer, corrected over a slow line and opened again at once in ${place}, stays`, async ({
    page,
    backend: { world, faults },
  }) => {
    const card = await PLACES[place].open(page);
    const question = await edit(card, world);
    const right = (rightIn(question) + 1) % question.options.length;
    // What is asked meanwhile is answered sooner, and as it was.
    faults.next(/^PUT/, { stallMs: 3000, times: 2 });
    faults.next(/^GET \/admin/, { stallMs: 500, times: 100 });
    await rightOn(page, right).check();
    await saveOn(page).click();
    // The first press asks to leave and the second confirms it, while the save is still under way.
    await page.getByRole('button', { name: 'ফিরে যান' }).last().click();
    await page.getByRole('button', { name: 'বের হয়ে যান' }).click();
    await expect(titleOn(page)).toBeHidden();

    await card.click();
    // The form has to show the answer that was just sent, even if a reading that still has the old
    // one has come in since.
    await expect(rightOn(page, right)).toBeChecked();
    await stemOn(page).fill('নতুন কথা');
    await saveOn(page).click();
    // In a course `card` is the edit button and not the question's row, so the stem can't be
    // expected in it.
    await expect(card).toContainText(place === 'a course' ? '' : 'নতুন কথা');
    expect(question.stem).toBe('নতুন কথা');
    expect(rightIn(question)).toBe(right);
  });
}
